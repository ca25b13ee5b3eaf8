#pragma once

#include "SharedCode/Battles/SquadSnapshot.h"

namespace vettle {

struct PlayerFullSquadData;

namespace TournamentDivisionOpponentTeamProvider {
// The team that the player fights. What the configuration has lost is left out; a robot goes with its skeleton.
Squad CreateFromTournamentData(const SharedGameConfig& config, const PlayerFullSquadData& enemy);
} // namespace TournamentDivisionOpponentTeamProvider

} // namespace vettle
