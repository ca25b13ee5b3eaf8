#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Merges the reward into the first one that accepts it, or adds it at the end.
void AddAggregated(List<Poly<PlayerReward>>& target, const Poly<PlayerReward>& reward);
// Merges rewards of the same kind. The result takes the place of the first one.
List<Poly<PlayerReward>> AggregateAll(const List<Poly<PlayerReward>>& rewards);

} // namespace vettle
