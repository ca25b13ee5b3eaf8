// Adds modules to a test's configuration, with a row in each table that needs one.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

struct ModuleRow {
    ModuleTemplateId id;
    ModuleType type{};
    Rarity rarity{};
    std::vector<int> energyByRank{0, 0, 0};
    std::vector<int> priceByLevel{100, 200, 300};  // in Vettle
    std::vector<std::pair<int, int>> milestones{}; // level and Didivar
    int lastLevel = 9;                             // the last level with characteristics
};

void AddModules(SharedGameConfig& config, std::initializer_list<ModuleRow> rows);
// Adds the modules as if the player had created them.
void Own(PlayerModel& player, std::initializer_list<ModuleTemplateId> modules);

} // namespace vettle
