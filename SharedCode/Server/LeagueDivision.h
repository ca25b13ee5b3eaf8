// Creates the data of a division, and the result of a player at its end.
#pragma once

#include "Platform/Model/Schedule.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

class SharedGameConfig;
struct TournamentLeagueConfig;

// How often a client compares its defence squad with the one in the division, which the league's window shows. This is
// not saved with the division.
constexpr ModelDuration kAvatarCheckInterval(std::chrono::seconds(1));

int FindRank(const TournamentLeagueConfig& league, int power); // the last rank for a power above all ranges

// Creates a division for a player of this power, with as many bots as the rank requires and a free place for the
// player.
TournamentDivisionModel MakeDivision(const SharedGameConfig& config, const TournamentLeagueConfig& league, int power,
                                     const ScheduleOccurrence& season, PcgRandom& random);

TournamentDivisionParticipantAvatar MakeAvatar(const PlayerModel& player);
TournamentDivisionClientStateInitParams SeasonParams(const TournamentLeagueConfig& league, int season);
TournamentPlayerDivisionHistoryEntry MakeHistoryEntry(TournamentDivisionModel& division, int participantIndex,
                                                      const TournamentLeagueRewardsInfo* promised); // may be null

} // namespace vettle
