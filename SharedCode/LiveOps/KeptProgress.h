// What players keep when operators change an event in which they are.
#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerReward;

// Progress is counted by places in a list: the first ones are not taken out of it.
template <class T> void KeepPlaces(const List<T>& own, int count, List<T>& planned) {
    for (int i = planned.Size(); i < std::min(count, own.Size()); ++i) planned.Add(own[i]);
}

// What was promised stays, unless the planned rewards bring all that, or more of it.
void KeepPromised(const List<Poly<PlayerReward>>& promised, List<Poly<PlayerReward>>& planned);

} // namespace vettle
