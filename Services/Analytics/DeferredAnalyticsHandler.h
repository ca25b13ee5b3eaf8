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

// Sends the analytics events that the player model has queued, one batch at a time.
class DeferredAnalyticsHandler : public Service {
public:
    DeferredAnalyticsHandler(UpdateService& update, ICustomAppStateManager& appState, ProgressionEventHub& hub,
                             BackendClient& backend, const AnalyticsSender& provider);

private:
    void Update();
    void ResetCheckTimer() { _lastCheckedTime = EpochTime(); } // the next frame checks the queue

    BackendClient& _backend;
    const AnalyticsSender& _provider; // the queue waits until this provider has started
    EpochTime _lastCheckedTime;
    const Subscription _flush;
};

} // namespace vettle
