#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature BossFightClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<BossFightEventContent>(),
        Coded<BossFightEventModel>(),
        Coded<BossFightPremiumReward>(),
        Coded<BossFightPremiumRewardByKey>(),
        Coded<BossFightPremiumPurchaseContent>(),
        Coded<BossFightSetInfoPopupShownAction>(),
        Coded<BossFightSetDamageCheatAction>(),
        Coded<BossFightUnlockPremiumCheatAction>(),
        Coded<ClaimBossFightCompletedRewardsAction>(),
        Coded<BossFightSetEventVisitedAction>(),
        Coded<ClaimFreeBossTicketAction>(),
        Coded<BossFightAddTicketsCheatAction>(),
        Coded<BossFightSetWelcomePopupShownAction>(),
        Coded<BossFightSetEndPopupShownAction>(),
        Coded<PlayerBuyBossFightPremiumForResourceAction>(),
        Coded<BossFightAddEndlessChestProgressCheatAction>(),
        Coded<BossFightActiveBattle>(),
        Coded<StartBossFightBattleAction>(),
        Coded<FinishBossFightBattleAction>(),
        Coded<SkipBossFightBattleAction>(),
    };
    return kClasses;
}

} // namespace vettle
