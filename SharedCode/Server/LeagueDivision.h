// How a division begins and how it ends.
#pragma once

#include "Platform/Model/Schedule.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

class SharedGameConfig;
struct TournamentLeagueConfig;

// How often clients compare their defenders with those that the division knows. It is not saved with it.
constexpr ModelDuration kBetweenAvatarChecks(std::chrono::minutes(1));

int RankOf(const TournamentLeagueConfig& league, int power); // the last one for whoever is above all ranges

// With as many bots as the band wants, and a place for the player.
TournamentDivisionModel MakeDivision(const SharedGameConfig& config, const TournamentLeagueConfig& league, int rank,
                                     const ScheduleOccurrence& season, PcgRandom& random);

TournamentDivisionParticipantAvatar MakeAvatar(PlayerModel& player);
TournamentDivisionClientStateInitParams SeasonParams(const TournamentLeagueConfig& league, int season);
TournamentPlayerDivisionHistoryEntry MakeHistoryEntry(TournamentDivisionModel& division, int participantIndex,
                                                      const TournamentLeagueRewardsInfo* promised); // may be null

} // namespace vettle
