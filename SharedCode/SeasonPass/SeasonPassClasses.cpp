#include "Platform/Records/Boxed.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"

namespace vettle {

ClassesOfFeature SeasonPassClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<SeasonPassEventContent>(),
        Coded<SeasonPassEventModel>(),
        CodedInBox<SeasonPassTaskModel>(),
        CodedInBox<SeasonPassTaskContainer>(),
        Coded<SeasonPassPremiumReward>(),
        Coded<ActivateSeasonPassAction>(),
        Coded<ClaimSeasonPassSeasonFinishAction>(),
        Coded<BuySeasonPassPointsAction>(),
        Coded<ClaimSeasonPassStageRewardsAction>(),
        Coded<OnSeasonPassSectionVisitedAction>(),
        Coded<ClaimSeasonPassUnlockTutorialRewardAction>(),
        Coded<AddSeasonPassPointsCheatAction>(),
        Coded<SeasonPassResetMissionsCheatAction>(),
    };
    return kClasses;
}

} // namespace vettle
