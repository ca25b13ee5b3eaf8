#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class AnalyticsSender;
class BackendClient;
class ICustomAppStateManager;
class ProgressionEventHub;

// How far the player gets in what lies beside the campaign: "start", "progress", "finish".
class EventsInteractionTracker : public Service {
public:
    EventsInteractionTracker(ProgressionEventHub& hub, ICustomAppStateManager& appState, BackendClient& backend,
                             AnalyticsSender& provider);

    void OnDailyStreakStarted(); // of the league
    void OnDailyStreakUpdated();
    void TrySendUnsent(); // the league's fights that nobody has reported yet, each once

private:
    Task<> SendUnsentSoonAsync();
    struct Report;
    template <class Message> void Listen(ProgressionEventHub& hub, std::optional<Report> (*describe)(const Message&));
    void Send(const Report& report);

    BackendClient& _backend;
    AnalyticsSender& _provider;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
