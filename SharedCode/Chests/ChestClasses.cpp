#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature ChestClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<GachaChestsBlueprintRewardAction>(),
        Coded<GachaChestBluePrintRewardsFreeAction>(),
        Coded<DropTLEGachaChestsRewardAction>(),
        Coded<AddTLEChestKeysAction>(),
        Coded<SetTLEChestWelcomeShownAction>(),
        Coded<SetTLEChestEndSoonPopupLastShowTimeAction>(),
        Coded<ConvertExpiredTLEChestKeysAction>(),
        Coded<SetTLEChestShopTabVisitedAction>(),
        Coded<TLEChestEventContent>(),
        Coded<TLEChestEventModel>(),
        Coded<TLEChestWidgetDataModulesSet>(),
        Coded<TLEChestWidgetDataSingleModule>(),
    };
    return kClasses;
}

} // namespace vettle
