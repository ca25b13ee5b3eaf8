#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class ProgressionEventHub;
struct AnalyticsEventMessage;
struct AnalyticsEventRoot;
struct Device;
struct PlayerIncidentMessage;

// Sends the event to each provider that is meant to receive it.
void SendAnalyticsEvent(Device& device, const AnalyticsEventRoot& event);

// Forwards the analytics events of the player model to the providers.
class AnalyticsRouter : public Service {
public:
    AnalyticsRouter(ProgressionEventHub& hub, Device& device);

private:
    void OnAnalyticsEvent(const AnalyticsEventMessage& message);
    void OnIncident(const PlayerIncidentMessage& incident);

    Device& _device;
    const Subscription _emitted, _incident;
};

} // namespace vettle
