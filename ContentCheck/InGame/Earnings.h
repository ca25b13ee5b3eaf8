#pragma once

#include "ContentCheck/InGame/Belongings.h"

namespace vettle {

// What a player gets who fetches now all that he has earned, a belonging for each kind of thing: "earned Vuvo" of a
// level, of a season. One without a table tells how much he then has of it in all, since the game may have handed
// something out by itself.
void AddEarnings(const PlayerModel& player, std::vector<Belonging>& all);

} // namespace vettle
