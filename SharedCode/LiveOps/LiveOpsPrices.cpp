#include "SharedCode/LiveOps/LiveOpsPrices.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void LiveOpsPriceConfig::Describe(Record<LiveOpsPriceConfig>&) {}

void LiveOpsResourcePriceConfig::Describe(Record<LiveOpsResourcePriceConfig>& record) {
    record.Code(2);
    record.Member(1, "Price", &LiveOpsResourcePriceConfig::price);
}

void LiveOpsIapPriceConfig::Describe(Record<LiveOpsIapPriceConfig>& record) {
    record.Code(1);
    record.Member(1, "ProductId", &LiveOpsIapPriceConfig::productId);
}

void LiveEventModelPurchaseContent::Describe(Record<LiveEventModelPurchaseContent>& record) {
    record.Code(1000);
    record.Member(1, "Rewards", &LiveEventModelPurchaseContent::rewards);
}

} // namespace vettle
