// Modules of a test's configuration, each with all of its tables.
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
    int lastLevel = 9;                             // with characteristics
};

void AddModules(SharedGameConfig& config, std::initializer_list<ModuleRow> rows);
void Own(PlayerModel& player, std::initializer_list<ModuleTemplateId> modules); // as if they had been created

} // namespace vettle
