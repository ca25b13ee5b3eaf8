// Messages that live events publish.
#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"

namespace vettle {

struct LiveOpsPhaseChangedMessage {
    ModelGuid eventId;
    LiveOpsEventPhase phase{};
};

// For events that start at a different time for each player.
struct LiveOpsUserRelativePhaseChangedMessage {
    ModelGuid eventId;
    LiveOpsEventPhase phase{};
};

struct LiveOpsEventParamsUpdatedMessage {
    ModelGuid modelId;
    LiveOpsEventInfo oldInfo, newInfo;
};

// The player has finished the event, whatever its phase is.
struct LiveOpsEventFinalizedMessage {
    ModelGuid modelId;
};

} // namespace vettle
