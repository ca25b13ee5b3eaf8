#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

class ITutorialService;
struct PlayerModel;

// Whether the standard chest can be opened for free now. This is possible once a day after the tutorial.
bool IsAvailableFreeDrop(const PlayerModel* player, const ITutorialService& tutorials, EpochTime now);
ModelDuration GetNextFreeDropTime(const PlayerModel& player, EpochTime now); // zero or negative: the time has come

} // namespace vettle
