// What the player could do right now for his robots. Nothing is remembered: ask again when something has changed.
#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

// He has a module for that slot which no robot wears, and this one has the energy for it.
bool IsAnyFreeModuleEquippable(const RobotContainer& robot, ModuleType type);
// He can pay for all levels up to the module's next milestone.
bool IsUpgradeToMilestoneLevelPossible(const ModuleContainer& module);
bool IsRankUpgradePossibleForModule(const ModuleContainer& module);

bool IsNotificationNeededForModule(const RobotContainer& robot, const ModuleContainer& module); // any of these
bool IsNotificationNeededForRobot(const RobotContainer& robot); // for one of its modules, or its skeleton
bool IsAnySlotFillable(const RobotContainer& robot);

} // namespace vettle
