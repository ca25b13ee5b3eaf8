#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature ChestClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<GachaChestsBlueprintRewardAction>(), Coded<GachaChestBluePrintRewardsFreeAction>(),
        Coded<DropTLEGachaChestsRewardAction>(),   Coded<AddTLEChestKeysAction>(),
        Coded<SetTLEChestWelcomeShownAction>(),    Coded<SetTLEChestEndSoonPopupLastShowTimeAction>(),
        Coded<ConvertExpiredTLEChestKeysAction>(), Coded<SetTLEChestShopTabVisitedAction>(),
    };
    return kClasses;
}

} // namespace vettle
