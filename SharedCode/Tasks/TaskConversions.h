// The game's words as tasks count them.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Tasks/TaskEnums.h"

namespace vettle {

TaskModuleType ToTask(ModuleType type);
ModuleRarity ToTask(Rarity rarity);
std::optional<CurrenciesSupportedByTasks> ToTask(CurrenciesType currency); // none: no task counts it

} // namespace vettle
