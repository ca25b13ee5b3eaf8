#pragma once

namespace vettle {

class Catalogue;
struct GameServices;

void AddShopWindows(Catalogue& catalogue); // and cards that offers name

// Its section with the machines, its steps in the workshop, and who asks for money in place of a store.
void EnterShop(GameServices& game);

} // namespace vettle
