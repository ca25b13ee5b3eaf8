#pragma once

#include "Platform/Engine/Core/Files.h"

namespace vettle {

class GameConfigBase;
struct PlayerModel;

// Somebody who has one of each thing that players keep, as the tests hold him. Nothing where the game was delivered
// without them.
MemoryFiles KeptPlayer();

// Rows that he has something of, and that are gone: whoever has them, too, would lose it or could not go on.
std::vector<std::string> FindLostRows(const PlayerModel& player, const std::vector<const GameConfigBase*>& tables);

} // namespace vettle
