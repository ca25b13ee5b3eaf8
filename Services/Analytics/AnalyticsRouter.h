#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class ProgressionEventHub;
struct AnalyticsEventMessage;
struct AnalyticsEventRoot;
struct Device;
struct PlayerIncidentMessage;

// To every provider that shall hear of it.
void SendAnalyticsEvent(Device& device, const AnalyticsEventRoot& event);

// Brings the events of the player's model to the providers of analytics.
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
