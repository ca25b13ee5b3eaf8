#include "Tests/SharedCode/ModuleRows.h"

#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

static void AddModule(SharedGameConfig& config, const ModuleRow& row) {
    ModuleMilestonesConfig milestones{row.id, Empty};
    for (const auto& [level, price] : row.milestones) milestones.milestoneData.Add(ModuleMilestoneData{level, price});
    ModuleRankConfig ranks{row.id, Empty};
    for (const int energy : row.energyByRank) ranks.rankData.Add(RankData{energy, 0});
    config.moduleMilestones.Add(milestones);
    config.moduleRanks.Add(ranks);
    config.modulePrices.Add({row.id, row.priceByLevel});
    config.moduleCharacteristics.Add(
        {row.id, {LevelCharacteristicsData{0, {}}, LevelCharacteristicsData{row.lastLevel, {}}}});

    ModuleSharedData module;
    module.templateId = row.id;
    module.type = row.type;
    module.rarity = row.rarity;
    module.characteristics = ConfigRef<ModuleCharacteristicsConfig>(row.id);
    module.milestones = ConfigRef<ModuleMilestonesConfig>(row.id);
    module.levelUpPrice = ConfigRef<ModulePriceConfig>(row.id);
    module.ranks = ConfigRef<ModuleRankConfig>(row.id);
    config.modulesConfig.Add(module);
}

void AddModules(SharedGameConfig& config, std::initializer_list<ModuleRow> rows) {
    for (const ModuleRow& row : rows) AddModule(config, row);
}

void Own(PlayerModel& player, std::initializer_list<ModuleTemplateId> modules) {
    for (const ModuleTemplateId& id : modules) player.Inventory().AddModule(player, id, 0, CheatRewardSource);
}

} // namespace vettle
