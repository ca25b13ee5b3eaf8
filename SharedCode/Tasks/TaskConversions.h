// Convert the game's types to those that tasks use.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Tasks/TaskEnums.h"
#include "SharedCode/Towers/TowerEnums.h"

namespace vettle {

TaskModuleType ToTask(ModuleType type);
ModuleRarity ToTask(Rarity rarity);
std::optional<CurrenciesSupportedByTasks> ToTask(CurrenciesType currency); // none: no task counts it
TasksElementType ToTask(ElementType element);                              // throws for `None`
std::optional<TasksEffectType> ToTask(SkillEffectName effect);             // none: no task counts it
GameMode ToTask(TowerRoomsSourceType tower);

} // namespace vettle
