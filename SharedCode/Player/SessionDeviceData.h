#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

// Detects a session that does not continue the last one on this device, because the player is new or has used another
// device. A running game then restarts.
struct SessionDeviceData {
    Text lastDeviceIdInitiatedSession;
    bool isSessionContinuityBroken = false;

    void OnSessionStarted(Text deviceId, bool isFirstLogin);

    static void Describe(Record<SessionDeviceData>& record);
};

} // namespace vettle
