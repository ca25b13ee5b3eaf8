#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/Owned.h"

namespace vettle {

// Features with a server side of their own. Each keeps what belongs to one player under its slot in the player's model.
VETTLE_CLOSED_ENUM(ClientSlot, "ClientSlotGame", None = -1, TournamentLeague = 101);

struct PlayerSubClientStateBase : Polymorphic {};

} // namespace vettle
