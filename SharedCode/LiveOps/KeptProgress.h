// Preserves the player's progress when operators change a running event.
#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerReward;

// The player's progress refers to positions in the list, so the first `count` entries must stay. If `planned` is
// shorter, the missing ones are copied from `own`.
template <class T> void PreserveFirstEntries(const List<T>& own, int count, List<T>& planned) {
    for (int i = planned.Size(); i < std::min(count, own.Size()); ++i) planned.Add(own[i]);
}

// True if the planned rewards grant at least all of the promised ones.
bool ContainsRewards(const List<Poly<PlayerReward>>& planned, const List<Poly<PlayerReward>>& promised);

// Restores the promised rewards, unless the planned ones contain them.
void PreservePromisedRewards(const List<Poly<PlayerReward>>& promised, List<Poly<PlayerReward>>& planned);

} // namespace vettle
