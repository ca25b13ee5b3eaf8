#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"

namespace vettle {

ClassesOfFeature ProductionClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<IdleIncomeClaimRewardAction>(),
        Coded<IdleIncomeDropMaximumPassiveIncomePurchasesAction>(),
        Coded<IdleIncomeDropMaximumPassiveIncomeFreeAction>(),
        Coded<IdleIncomeSetLastShownLevelAction>(),
        Coded<ClaimIdleIncomeUnlockRewardAction>(),
        Coded<ConvertBlueprintsToScrapDustAction>(),
        Coded<ResetModuleLevelsAction>(),
        Coded<SetBlueprintAutoConvertAction>(),
        Coded<SetProcessingPlantHowToPlayVisitedAction>(),
        Coded<ClaimProcessingPlantUnlockRewardAction>(),
    };
    return kClasses;
}

} // namespace vettle
