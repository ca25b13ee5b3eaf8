#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(ConnectionLostReason, FailedToConnect, NoInternetConnection, ConnectionLost, ServerMaintenance,
            ClientVersionTooOld, DeviceLocalStorageError, PlayerIsBanned, InternalError, CredentialsExpiredOrInvalid,
            TemporarilyUnavailable);

// What screens tell apart beyond the reason.
VETTLE_ENUM(TechnicalError, None, SessionForceTerminated, AnotherConnectionForThePlayer, GameConfigUpdateRequired,
            SocialAuthenticationForcesReconnect);

// What the player reads when a full device is the reason.
inline constexpr const char* kCantSave = "This device can't save the game. Is it full?";

// Why a session could not start, or has ended.
struct ConnectionLost {
    ConnectionLostReason reason = ConnectionLostReason::ConnectionLost;
    std::string text; // in English
    bool isAutoReconnectRecommended = false;
    TechnicalError technicalError = TechnicalError::None;
};

} // namespace vettle
