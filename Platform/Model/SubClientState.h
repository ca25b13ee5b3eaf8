#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/Owned.h"

namespace vettle {

// Features with their own part on the server. The player's model has a slot for each, with the feature's data about the
// player.
VETTLE_CLOSED_ENUM(ClientSlot, "ClientSlotGame", None = -1, TournamentLeague = 101);

struct PlayerSubClientStateBase : Polymorphic {};

} // namespace vettle
