#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(ConnectionLostReason, FailedToConnect, NoInternetConnection, ConnectionLost, ServerMaintenance,
            ClientVersionTooOld, DeviceLocalStorageError, PlayerIsBanned, InternalError, CredentialsExpiredOrInvalid,
            TemporarilyUnavailable);

// Details that some screens need in addition to the reason.
VETTLE_ENUM(TechnicalError, None, SessionForceTerminated, AnotherConnectionForThePlayer, GameConfigUpdateRequired,
            SocialAuthenticationForcesReconnect);

// Shown to the player if the game can't be saved.
inline constexpr const char* kCantSave = "This device can't save the game. Is it full?";

// Explains why a session could not start or has ended.
struct ConnectionLost {
    ConnectionLostReason reason = ConnectionLostReason::ConnectionLost;
    std::string text; // in English
    bool isAutoReconnectRecommended = false;
    TechnicalError technicalError = TechnicalError::None;

    static ConnectionLost WithReconnect(ConnectionLostReason reason, std::string text) {
        return {reason, std::move(text), true};
    }
};

} // namespace vettle
