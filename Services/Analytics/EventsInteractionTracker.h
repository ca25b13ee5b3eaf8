#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class AnalyticsSender;
class BackendClient;
class ICustomAppStateManager;
class ProgressionEventHub;

// Reports the player's progress outside the campaign, with the status "start", "progress" or "finish".
class EventsInteractionTracker : public Service {
public:
    EventsInteractionTracker(ProgressionEventHub& hub, ICustomAppStateManager& appState, BackendClient& backend,
                             AnalyticsSender& provider);

    void OnDailyStreakStarted(); // the league's daily streak
    void OnDailyStreakUpdated();
    void TrySendUnsent(); // reports the new league battles, each once

private:
    struct Report;
    template <class Message> void Listen(ProgressionEventHub& hub, std::optional<Report> (*describe)(const Message&));
    void Send(const Report& report);

    BackendClient& _backend;
    AnalyticsSender& _provider;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
