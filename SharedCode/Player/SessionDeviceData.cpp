#include "SharedCode/Player/SessionDeviceData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void SessionDeviceData::OnSessionStarted(Text deviceId, bool isFirstLogin) {
    const bool isAnotherDevice = !lastDeviceIdInitiatedSession.IsEmpty() && lastDeviceIdInitiatedSession != deviceId;
    isSessionContinuityBroken = isFirstLogin || isAnotherDevice;
    lastDeviceIdInitiatedSession = std::move(deviceId);
}

void SessionDeviceData::Describe(Record<SessionDeviceData>& record) {
    record.Member(1, "LastDeviceIdInitiatedSession", &SessionDeviceData::lastDeviceIdInitiatedSession)
        .Flags(ServerOnly);
    record.Member(2, "IsSessionContinuityBroken", &SessionDeviceData::isSessionContinuityBroken)
        .Flags(NoChecksum | Transient);
}

} // namespace vettle
