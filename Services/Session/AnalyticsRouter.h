#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class ProgressionEventHub;
struct AnalyticsEventMessage;
struct AnalyticsEventRoot;
struct Device;

// Brings the events of the player's model, and those of the screens, to the providers of analytics.
class AnalyticsRouter : public Service {
public:
    AnalyticsRouter(ProgressionEventHub& hub, Device& device);

    void Route(const AnalyticsEventRoot& event);

private:
    void OnAnalyticsEvent(const AnalyticsEventMessage& message);

    Device& _device;
    const Subscription _emitted;
};

} // namespace vettle
