#pragma once

namespace vettle {

struct GameServices;

// Registers the features that sell something outside the shop's own sections, with their sections and promotions:
// single offers, rolling offers, the subscription, growth funds and the bonus for a first purchase.
void RegisterPaidFeatures(GameServices& game);

} // namespace vettle
