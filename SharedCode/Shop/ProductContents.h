#pragma once

#include "Platform/Model/PurchaseContent.h"

namespace vettle {

struct PlayerModel;

// Finds something that the store sells as this product and that the player can get now. Null if there is nothing.
// Several offers may share a product, so use this only if the ordered offer is unknown.
Poly<BackendPurchaseContent> FindDeliverableContent(const StoreProductId& product, const PlayerModel& player);

// Returns a replacement for a growth fund that the player already owns: all rewards of the fund. Null for any other
// content. A player can order a fund twice by taking over the orders of another account.
Poly<BackendPurchaseContent> FindReplacementContent(const BackendPurchaseContent& content, const PlayerModel& player);

} // namespace vettle
