#include "SharedCode/Rewards/RewardChecks.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

template <class... Kinds> static bool IsOneOf(const PlayerReward& reward) {
    return (dynamic_cast<const Kinds*>(&reward) || ...);
}

std::string NameOfKind(const PlayerReward& reward) { return FamilyOf<PlayerReward>().ClassOf(reward)->table().name; }

bool IsBlueprint(const PlayerReward& reward) { return IsOneOf<BlueprintReward, RandomBlueprintReward>(reward); }

bool MayBeRandom(const PlayerReward& reward) {
    return IsOneOf<CurrencyReward, BlueprintReward, PlayerExperienceReward, TLEChestKeyRewardContainer,
                   TLEDayByDayXPRewardContainer, BossFightTicketRewardContainer, ArtifactReward, ArtifactBoxReward,
                   SparePartBoxReward, RandomBlueprintReward, PrintTokenCaseReward>(reward);
}

void CheckAmount(const PlayerReward& reward, std::string_view table, int level) {
    int amount = 1;
    if (IsOneOf<CurrencyReward, PlayerExperienceReward>(reward))
        amount = dynamic_cast<const ICurrencyStaticDataLinkedReward&>(reward).amount;
    else if (const auto* blueprint = dynamic_cast<const BlueprintReward*>(&reward))
        amount = blueprint->amount;
    if (amount < 1)
        throw std::runtime_error(
            Format("{0}: level {1} {2} amount ({3}) must be > 0", table, level, NameOfKind(reward), amount));
}

} // namespace vettle
