#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Adds the reward to the first one that it merges with, or to the end.
void AddAggregated(List<Poly<PlayerReward>>& target, const Poly<PlayerReward>& reward);
// Each kind stands where it came first.
List<Poly<PlayerReward>> AggregateAll(const List<Poly<PlayerReward>>& rewards);

} // namespace vettle
