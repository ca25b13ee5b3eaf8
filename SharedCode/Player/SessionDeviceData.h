#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

// The device of the player's last session. If a new session does not continue it, the client restarts the game.
struct SessionDeviceData {
    Text lastDeviceIdInitiatedSession;
    bool isSessionContinuityBroken = false;

    void OnSessionStarted(Text deviceId, bool isFirstLogin);

    static void Describe(Record<SessionDeviceData>& record);
};

} // namespace vettle
