#pragma once

namespace vettle {

struct GameServices;

// What is sold beside the shop's own shelves: single offers, chains, the subscription, growth funds and the bonus for a
// first purchase, with their sections in the shop and their promotions.
void EnterPaidFeatures(GameServices& game);

} // namespace vettle
