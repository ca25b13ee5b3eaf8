#include "SharedCode/Rewards/RewardChecks.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

template <class... Kinds> static bool IsOneOf(const PlayerReward& reward) {
    return (dynamic_cast<const Kinds*>(&reward) || ...);
}

std::string GetKindName(const PlayerReward& reward) { return FamilyOf<PlayerReward>().ClassOf(reward)->table().name; }

bool IsBlueprint(const PlayerReward& reward) { return IsOneOf<BlueprintReward, RandomBlueprintReward>(reward); }

bool CanBeRandom(const PlayerReward& reward) {
    return IsOneOf<CurrencyReward, BlueprintReward, PlayerExperienceReward, TLEChestKeyRewardContainer,
                   TLEDayByDayXPRewardContainer, BossFightTicketRewardContainer, ArtifactReward, ArtifactBoxReward,
                   SparePartBoxReward, RandomBlueprintReward, PrintTokenCaseReward>(reward);
}

int AmountOf(const PlayerReward& reward) {
    if (IsOneOf<CurrencyReward, PlayerExperienceReward>(reward))
        return dynamic_cast<const ICurrencyStaticDataLinkedReward&>(reward).amount;
    const auto* const blueprint = dynamic_cast<const BlueprintReward*>(&reward);
    return blueprint ? blueprint->amount : 1;
}

void CheckAmount(const PlayerReward& reward, std::string_view table, int level) {
    const int amount = AmountOf(reward);
    if (amount < 1)
        throw std::runtime_error(
            Format("{0}: level {1} {2} amount ({3}) must be > 0", table, level, GetKindName(reward), amount));
}

namespace {
// Returns an empty text if the table has the id. A null id means a random choice, so it is never missing.
template <class Table, class Key> std::string DescribeMissing(const char* what, const Table& table, const Key& id) {
    bool isChance = false;
    if constexpr (requires { id.IsNull(); }) isChance = id.IsNull();
    return isChance || table.ContainsKey(id) ? "" : Format("{0} {1}", what, id);
}

std::string FindFirstProblem(std::initializer_list<std::string> problems) {
    const auto found = std::ranges::find_if_not(problems, &std::string::empty);
    return found == problems.end() ? "" : *found;
}
} // namespace

std::string FindMissingRow(const SharedGameConfig& config, const PlayerReward& reward) {
    const auto artifact = [&](const ArtifactSetId& set, const ArtifactSlotId& slot, Rarity rarity) {
        return FindFirstProblem({DescribeMissing("artifact set", config.artifactSetsConfig, set),
                                 DescribeMissing("artifact slot", config.artifactSlotsConfig, slot),
                                 DescribeMissing("artifact rarity", config.artifactRaritiesConfig, rarity)});
    };
    if (const auto* blueprint = dynamic_cast<const BlueprintReward*>(&reward))
        return DescribeMissing("module", config.modulesConfig, blueprint->templateId);
    if (const auto* parts = dynamic_cast<const SparePartBoxReward*>(&reward))
        return DescribeMissing("spare-part box", config.sparePartBoxesConfig, parts->boxId);
    if (const auto* one = dynamic_cast<const ArtifactReward*>(&reward))
        return artifact(one->setId, one->slotId, one->rarityId);
    if (const auto* box = dynamic_cast<const ArtifactBoxReward*>(&reward))
        return artifact(box->SetId(), box->SlotId(), box->rarityId);
    return {};
}

bool CanBeGranted(const List<Poly<PlayerReward>>& rewards, const PlayerModel& player) {
    return std::ranges::all_of(rewards, [&](const auto& reward) { return !reward || reward->CanBeGranted(player); });
}

} // namespace vettle
