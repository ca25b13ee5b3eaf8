#include "SharedCode/CodedClasses.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/LiveOpsActions.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"

namespace vettle {

ClassesOfFeature LiveOpsClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<SetEventModelAcceptedOnClientAction>(),
        Coded<ClaimEndlessChestAction>(),
        Coded<LiveOpsIapPriceConfig>(),
        Coded<LiveOpsResourcePriceConfig>(),
        Coded<LiveEventModelPurchaseContent>(),
    };
    return kClasses;
}

} // namespace vettle
