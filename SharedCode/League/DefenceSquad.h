#pragma once

#include "SharedCode/League/FullSquadData.h"

namespace vettle {

struct BotSquadConfig;
struct PlayerModel;

struct DefenceSquadSnapshot {
    PlayerGetFullSquadDataResult result{};
    Owned<PlayerFullSquadData> squad; // null unless the result is a success
};

List<Text> GetDefenceSquadRobots(PlayerModel& player); // their ids; empty where there is no such squad

// The robots that defend the player while he is away, with all that others need to fight them.
DefenceSquadSnapshot GetTournamentDefenceFullSquadData(PlayerModel& player, bool excludeRobotNames);
PlayerFullSquadData CreateFullSquadData(const BotSquadConfig& bots, bool excludeRobotNames);

} // namespace vettle
