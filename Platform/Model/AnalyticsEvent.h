#pragma once

#include "Platform/Values/Owned.h"

namespace vettle {

struct AnalyticsEventRoot : Polymorphic {
    virtual std::string Description() const { return {}; } // for people who read the player's event log
};

struct PlayerEventBase : AnalyticsEventRoot {}; // emitted by the model, on the client and on the server
struct ClientEventRoot : AnalyticsEventRoot {}; // emitted by the client's screens

// The message that a model publishes to emit an event.
struct AnalyticsEventMessage {
    Poly<AnalyticsEventRoot> event;
};

} // namespace vettle
