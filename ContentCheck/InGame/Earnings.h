#pragma once

#include "ContentCheck/InGame/Belongings.h"

namespace vettle {

// Adds everything that the player would get by claiming all earned rewards now, one belonging for each source and kind:
// "earned Vuvo" of a level or a season. A belonging without a table is the total that the player then has: the game may
// have granted some rewards by itself.
void AddEarnings(const PlayerModel& player, std::vector<Belonging>& all);

} // namespace vettle
