#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Rewards/RewardsPurchaseContent.h"

namespace vettle {

struct MetaResourcePrice;

struct LiveOpsPriceConfig : Polymorphic {
    static void Describe(Record<LiveOpsPriceConfig>& record);
};

struct LiveOpsResourcePriceConfig : LiveOpsPriceConfig {
    Owned<MetaResourcePrice> price;

    static void Describe(Record<LiveOpsResourcePriceConfig>& record);
};

struct LiveOpsIapPriceConfig : LiveOpsPriceConfig {
    StoreProductId productId;

    static void Describe(Record<LiveOpsIapPriceConfig>& record);
};

struct LiveEventModelPurchaseContent final : RewardsPurchaseContent {
    static void Describe(Record<LiveEventModelPurchaseContent>& record);
};

} // namespace vettle
