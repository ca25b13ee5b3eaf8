#include "ContentCheck/InGame/Earnings.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {
namespace {

using Possessions = std::map<std::string, std::int64_t>;

// Random artifacts and blueprints are counted by rarity.
Possessions CountPossessions(const PlayerModel& player) {
    const SharedGameConfig& config = player.Config();
    Possessions things;
    for (const auto& currency : player.Currencies().currencies) things[ToName(currency->type)] += currency->amount;
    for (const SparePartBoxConfig& box : config.sparePartBoxesConfig)
        things[box.boxId.String()] += player.SparePartBoxes().GetSparePartBoxCount(box.boxId);
    for (const auto& [artifact, group] : player.Artifacts().ArtifactsGroups())
        if (artifact->rarityConfig) things[ToName(artifact->rarityConfig->rarity) + " artifacts"] += group->count;
    const auto addBlueprints = [&](const ModuleTemplateId& id, int count) {
        if (const ModuleSharedData* const module = config.modulesConfig.Find(id))
            things[ToName(module->rarity) + " blueprints"] += count;
    };
    for (const auto& module : player.Inventory().modules) addBlueprints(module->TemplateId(), 1);
    for (const auto& stack : player.Inventory().blueprints)
        addBlueprints(ModuleTemplateId(stack->templateId), stack->count);
    return things;
}

} // namespace

void AddEarnings(const PlayerModel& player, std::vector<Belonging>& all) {
    PlayerModel claimingPlayer = player; // a copy of the player, which claims the rewards
    const SharedGameConfig& config = claimingPlayer.Config();
    Possessions has = CountPossessions(claimingPlayer);
    const auto add = [&](const char* table, const std::string& row, const std::string& event = {}) {
        Possessions before = std::exchange(has, CountPossessions(claimingPlayer));
        for (const auto& [thing, amount] : has)
            if (const std::int64_t gain = amount - before[thing]; gain > 0)
                all.push_back({table, row, "earned " + thing, gain, event});
    };
    // claims the rewards of all levels again, since other players of this level may not have claimed them yet
    claimingPlayer.TrophyRoad().maxLevelConsumedRewards = 0;
    for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels) {
        (void)ConsumeTrophyRoadItemRewardsAction(level.level, {}).Execute(claimingPlayer, true);
        add("TrophyRoadLevels", std::to_string(level.level));
    }
    for (auto* const season : EventsOf<SeasonPassEventModel>(claimingPlayer)) {
        GrantRecorder grants;
        season->GrantSeasonEnd(claimingPlayer, grants);
        add("SeasonPassTemplates", {}, ToText(season->id));
    }
    for (const auto* const week : EventsOf<DayByDayEventModel>(claimingPlayer)) {
        (void)DayByDayEndEventWithClaimRewardsAction(week->id).Execute(claimingPlayer, true);
        add("DayByDayTemplates", {}, ToText(week->id));
    }
    for (const auto* const boss : EventsOf<BossFightEventModel>(claimingPlayer)) {
        (void)ClaimBossFightCompletedRewardsAction(boss->id).Execute(claimingPlayer, true);
        add("BossFightTemplates", {}, ToText(boss->id));
    }
    for (const auto& [thing, amount] : has) all.push_back({{}, {}, "earned " + thing, amount});
}

} // namespace vettle
