#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

class ITutorialService;
struct PlayerModel;

// Of the standard chest: once a day, after the lessons.
bool IsAvailableFreeDrop(PlayerModel* player, const ITutorialService& tutorials, EpochTime now);
ModelDuration GetNextFreeDropTime(PlayerModel& player, EpochTime now); // below zero once it has come

} // namespace vettle
