#pragma once

#include "Platform/Model/PurchaseContent.h"

namespace vettle {

struct PlayerModel;

// What a product of the store is sold for, and the player can be given now; null if there is nothing. Several offers
// may share a product, so this is for who no longer knows what was ordered.
Poly<BackendPurchaseContent> FindContentOf(const StoreProductId& product, PlayerModel& player);

// What he gets for a fund that he has already, who takes over the order of a player given up for him: all that it would
// have paid. Null for anything else.
Poly<BackendPurchaseContent> FindInsteadOf(const BackendPurchaseContent& content, PlayerModel& player);

} // namespace vettle
