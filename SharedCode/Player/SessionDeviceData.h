#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

// On which device the player plays. A client whose session does not continue the previous one there starts the game
// anew.
struct SessionDeviceData {
    Text lastDeviceIdInitiatedSession;
    bool isSessionContinuityBroken = false;

    void OnSessionStarted(Text deviceId, bool isFirstLogin);

    static void Describe(Record<SessionDeviceData>& record);
};

} // namespace vettle
