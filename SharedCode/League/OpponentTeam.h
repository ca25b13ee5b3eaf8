#pragma once

#include "SharedCode/Battles/SquadSnapshot.h"

namespace vettle {

struct PlayerFullSquadData;

namespace TournamentDivisionOpponentTeamProvider {
// Creates the opposing team. Modules and artifacts that the configuration no longer has are left out, and so is a robot
// without a skeleton.
Squad CreateFromTournamentData(const SharedGameConfig& config, const PlayerFullSquadData& enemy);
} // namespace TournamentDivisionOpponentTeamProvider

} // namespace vettle
