#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

class AnalyticsSender;
class BackendClient;
class ICustomAppStateManager;
class ProgressionEventHub;
class UpdateService;

// The player's model gathers analytics events. This sends them on, a batch at a time.
class DeferredAnalyticsHandler : public Service {
public:
    DeferredAnalyticsHandler(UpdateService& update, ICustomAppStateManager& appState, ProgressionEventHub& hub,
                             BackendClient& backend, const AnalyticsSender& provider);

private:
    void Update();
    void ResetCheckTimer() { _lastCheckedTime = EpochTime(); } // the next frame looks at once

    BackendClient& _backend;
    const AnalyticsSender& _provider; // who is to take them
    EpochTime _lastCheckedTime;
    const Subscription _flush;
};

} // namespace vettle
