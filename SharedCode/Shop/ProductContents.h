#pragma once

#include "Platform/Model/PurchaseContent.h"

namespace vettle {

struct PlayerModel;

// What a product of the store is sold for, and the player can be given now; null if there is nothing. Several offers
// may share a product, so this is for who no longer knows what was ordered.
Poly<BackendPurchaseContent> FindContentOf(const StoreProductId& product, PlayerModel& player);

} // namespace vettle
