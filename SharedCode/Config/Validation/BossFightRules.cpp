#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {
namespace {

struct Place {
    const BossFightRewardsConfigId& config;
    int milestone;
};

void CheckRewards(const List<Poly<PlayerReward>>& rewards, const char* field, const Place& place) {
    for (int i = 0; i < rewards.Size(); ++i) {
        const Poly<PlayerReward>& reward = rewards[i];
        if (!reward)
            Fail("BossFightRewardsConfig: {0} milestone {1} contains null reward in {2}[{3}]", place.config,
                 place.milestone, field, i);
        if (IsBlueprint(*reward))
            Fail(Format("BossFightRewardsConfig: {0} milestone {1} {2}[{3}] contains {4}. ", place.config,
                        place.milestone, field, i, GetKindName(*reward)) +
                 "Blueprint rewards are not allowed for BossFight.");
        if (reward.As<BossFightPremiumReward>() || reward.As<BossFightPremiumRewardByKey>())
            Fail(Format("BossFightRewardsConfig: {0} milestone {1} {2}[{3}] contains BossFight premium unlock reward. ",
                        place.config, place.milestone, field, i) +
                 "BossFight premium unlock rewards are not allowed inside BossFight milestone rewards.");
    }
}

} // namespace

void ValidateBossFightRewardsConfigs(const SharedGameConfig& config) {
    CheckEach(config.bossFightRewardsConfigs, [](const BossFightRewardsConfig& row) {
        if (row.milestones.IsEmpty()) Fail("BossFightRewardsConfig: {0} must have at least 1 milestone", row.configId);
        for (int i = 0; i < row.milestones.Size(); ++i) {
            const auto require = [&](bool holds, const char* text) {
                if (!holds) Fail(text, row.configId, i);
            };
            require(!row.milestones[i].IsNull(), "BossFightRewardsConfig: {0} contains null milestone at index {1}");
            const BossFightMilestoneData& milestone = *row.milestones[i];
            require(milestone.damageThreshold >= 1,
                    "BossFightRewardsConfig: {0} milestone {1} must have DamageThreshold > 0");
            require(
                i == 0 || milestone.damageThreshold > row.milestones[i - 1]->damageThreshold,
                "BossFightRewardsConfig: {0} milestone {1} DamageThreshold must be greater than previous milestone");
            require(!milestone.freeRewards.IsEmpty() || !milestone.premiumRewards.IsEmpty(),
                    "BossFightRewardsConfig: {0} milestone {1} must contain free or premium rewards");
            CheckRewards(milestone.freeRewards, "FreeRewards", {row.configId, i});
            CheckRewards(milestone.premiumRewards, "PremiumRewards", {row.configId, i});
        }
    });
}

} // namespace vettle
