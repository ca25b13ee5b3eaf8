// What live events tell the client.
#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"

namespace vettle {

struct LiveOpsPhaseChangedMessage {
    ModelGuid eventId;
    LiveOpsEventPhase phase{};
};

// Of an event that begins for each player at another time.
struct LiveOpsUserRelativePhaseChangedMessage {
    ModelGuid eventId;
    LiveOpsEventPhase phase{};
};

struct LiveOpsEventParamsUpdatedMessage {
    ModelGuid modelId;
    LiveOpsEventInfo oldInfo, newInfo;
};

// The player is done with it, whatever its phase.
struct LiveOpsEventFinalizedMessage {
    ModelGuid modelId;
};

} // namespace vettle
