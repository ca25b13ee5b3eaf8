#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Text.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {

struct LevelContainer;

// Returns all sounds that these robots can make in a battle: abilities, lasting effects, damage and defeat.
std::set<Text> GetSoundsOf(const RobotContainers& robots);
std::set<Text> GetSoundsOf(const LevelContainer& level); // the sounds of its enemies

// Loads the sounds of the next battle, so that none is late: the given sounds of the enemies, and those of the player's
// robots. If some can't be loaded, the battle starts without them.
Task<> LoadBattleSoundsAsync(std::set<Text> enemySounds);

} // namespace vettle
