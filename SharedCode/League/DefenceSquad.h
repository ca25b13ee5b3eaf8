#pragma once

#include "SharedCode/League/FullSquadData.h"

namespace vettle {

struct BotSquadConfig;
struct PlayerModel;

struct DefenceSquadSnapshot {
    PlayerGetFullSquadDataResult result{};
    Owned<PlayerFullSquadData> squad; // null unless `result` is `Success`
};

List<Text> GetDefenceSquadRobots(const PlayerModel& player); // ids of the robots; empty without a defence squad

// The squad that defends the player in the league, with all data that an opponent's game needs to fight against it.
DefenceSquadSnapshot GetTournamentDefenceFullSquadData(const PlayerModel& player, bool excludeRobotNames);
PlayerFullSquadData CreateFullSquadData(const BotSquadConfig& bots, bool excludeRobotNames);

} // namespace vettle
