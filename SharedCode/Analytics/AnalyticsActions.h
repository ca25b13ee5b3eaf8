#pragma once

#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

class SendDeferredAnalyticEventsAction : public PlayerAction {
public:
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SendDeferredAnalyticEventsAction>& record);
};

class EnqueueDeferredAnalyticsEventAction : public PlayerSynchronizedServerAction {
public:
    EnqueueDeferredAnalyticsEventAction() = default;
    explicit EnqueueDeferredAnalyticsEventAction(Poly<PlayerEventBase> event) : _analyticsEvent(std::move(event)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<EnqueueDeferredAnalyticsEventAction>& record);

private:
    Poly<PlayerEventBase> _analyticsEvent;
};

// Adds an event from the client to the player's log.
class PlayerActionSendBackendAnalyticsEvent : public PlayerAction {
public:
    PlayerActionSendBackendAnalyticsEvent() = default;
    explicit PlayerActionSendBackendAnalyticsEvent(Poly<PlayerEventBase> event) : _inEvent(std::move(event)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerActionSendBackendAnalyticsEvent>& record);

private:
    Poly<PlayerEventBase> _inEvent;
};

} // namespace vettle
