// What the player can do for a robot right now. Call these again when something has changed.
#pragma once

#include "Services/Robots/RobotContainer.h"

namespace vettle {

// The player has a module for this slot that no robot uses, and the robot has enough energy for it.
bool IsAnyFreeModuleEquippable(const RobotContainer& robot, ModuleType type);
// The player can pay for all levels up to the module's next milestone.
bool IsUpgradeToMilestoneLevelPossible(const ModuleContainer& module);
bool IsRankUpgradePossibleForModule(const ModuleContainer& module);

// true if any of the above is possible
bool IsNotificationNeededForModule(const RobotContainer& robot, const ModuleContainer& module);
bool IsNotificationNeededForRobot(const RobotContainer& robot); // for any module of the robot, including the skeleton
bool IsAnySlotFillable(const RobotContainer& robot);

} // namespace vettle
