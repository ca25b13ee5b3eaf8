#pragma once

namespace vettle {

struct GameServices;

// Its windows and cards, its steps in the workshop, and who asks for money in place of a store.
void EnterShop(GameServices& game);

} // namespace vettle
