#include "Platform/Records/Record.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

ClassesOfFeature RewardClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<CurrencyReward>(),
        Coded<PlayerExperienceReward>(),
        Coded<OneTimeReward>(),
        Coded<BlueprintReward>(),
        Coded<ModuleReward>(),
        Coded<RobotReward>(),
        Coded<SparePartBoxReward>(),
        Coded<ProfileFrameReward>(),
        Coded<ModuleClassUnlockReward>(),
        Coded<ArtifactsFeatureUnlockReward>(),
        Coded<BossFightFeatureUnlockReward>(),
        Coded<IdleIncomeFeatureUnlockReward>(),
        Coded<ProcessingPlantFeatureUnlockReward>(),
        Coded<QuestsFeatureUnlockReward>(),
        Coded<SeasonPassFeatureUnlockReward>(),
        Coded<TournamentFeatureUnlockReward>(),
        Coded<TowerFeatureUnlockReward>(),
        Coded<RandomBlueprintReward>(),
        Coded<PrintTokenCaseReward>(),
        Coded<TLEChestKeyReward>(),
        Coded<TLEChestKeyRewardContainer>(),
        Coded<TLEDayByDayXPReward>(),
        Coded<TLEDayByDayXPRewardContainer>(),
        Coded<BossFightTicketReward>(),
        Coded<BossFightTicketRewardContainer>(),
        Coded<MonthlySubscriptionActivationReward>(),
        Coded<CurrencyMetaResource>(),
        Coded<TLEChestKeyMetaResource>(),
        Coded<BossFightTicketMetaResource>(),
    };
    return kClasses;
}

} // namespace vettle
