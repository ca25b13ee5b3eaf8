#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Text.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

struct LevelContainer;

// Whatever these robots can be heard with in a battle: blows, what these leave behind, damage and falls.
std::set<Text> GetSoundsOf(const RobotContainers& robots);
std::set<Text> GetSoundsOf(const LevelContainer& level); // of its enemies

// So that nothing waits for its sound in the battle that is being entered: the enemies' by name, and those of all who
// may fight on our side. It begins without those that are missing.
Task<> LoadBattleSoundsAsync(std::set<Text> ofEnemies);

} // namespace vettle
