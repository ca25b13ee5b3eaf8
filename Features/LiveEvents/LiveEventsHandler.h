// Decides which events of one kind are active on the client. Each kind has a subclass.
#pragma once

#include "Features/LiveEvents/LiveEventController.h"
#include "Services/Session/ILiveEventsService.h"

namespace vettle {

struct LiveOpsEventFinalizedMessage;
struct LiveOpsEventParamsUpdatedMessage;
struct LiveOpsPhaseChangedMessage;
struct TutorialCompletedMessage;

// Only the handler listens to phase changes. It updates its events first and then notifies their controllers.
class LiveEventsHandler : public Service, public ILiveEventsHandler {
public:
    LiveEventsHandler(int limit, const LiveEventsDependencies& dependencies) : game(dependencies), _limit(limit) {}

    void Initialize() override;
    void OnSessionEstablished() override;
    void OnSessionLost() override;
    void RequestForceEventDeactivation(ModelGuid id);

    Event<ModelGuid> onEventDeactivated; // raised after the controller's `onDeactivated`

protected:
    using Controllers = std::vector<std::shared_ptr<LiveEventController>>;

    const Controllers& Active() const { return _active; } // oldest activation first
    LiveEventController* Find(ModelGuid id) const;
    void NotifyPhaseChanged(ModelGuid id, LiveOpsEventPhase phase);

    const LiveEventsDependencies game;
    std::vector<Subscription> subscriptions;

private:
    // null: another kind
    virtual const LiveOpsEventModelRoot* AsOwnKind(const PlayerLiveOpsEventModel& model) const = 0;
    virtual bool CanActivate(const LiveOpsEventModelRoot&) const { return true; }
    virtual std::shared_ptr<LiveEventController> CreateController(ModelGuid id) const = 0;
    virtual void RaiseActivated(LiveEventController& controller) = 0;
    virtual void RaisePhaseChanged(LiveEventController& controller, LiveOpsEventPhase phase) = 0;

    void RefillEvents();
    std::vector<const LiveOpsEventModelRoot*> EventsWithinLimit() const;
    Task<> TryActivateEventAsync(ModelGuid id, int refill);
    void DeactivateEvent(ModelGuid id); // does nothing if the event isn't active
    void AcceptOnClient(ModelGuid id);

    void OnPhaseChanged(const LiveOpsPhaseChangedMessage& message);
    void OnParamsUpdated(const LiveOpsEventParamsUpdatedMessage& message);
    void OnEventFinalized(const LiveOpsEventFinalizedMessage& message);
    void OnTutorialCompleted(const TutorialCompletedMessage& message);

    const int _limit;
    Controllers _active;
    std::vector<ModelGuid> _banned; // events that could not be prepared; the next session tries again
    int _refill = 0;                // number of the last refill; preparations from earlier refills are dropped
};

template <class TController> class LiveEventsHandlerBase : public LiveEventsHandler {
public:
    using LiveEventsHandler::LiveEventsHandler;

    std::vector<TController*> GetActiveEvents() const {
        std::vector<TController*> events;
        for (const auto& controller : Active())
            if (TController* const event = TryGetEventById(controller->id)) events.push_back(event);
        return events;
    }
    // null if the event is gone
    TController* TryGetEventById(ModelGuid id) const { return static_cast<TController*>(Find(id)); }
    // Returns the first event for which `question` is true, or null.
    TController* FindEvent(const std::function<bool(const TController&)>& question) const {
        for (TController* const controller : GetActiveEvents())
            if (question(*controller)) return controller;
        return nullptr;
    }

    Event<TController&> onEventActivated;
    Event<TController&, LiveOpsEventPhase> onEventPhaseChanged;

private:
    using Model = TController::EventModel;

    const LiveOpsEventModelRoot* AsOwnKind(const PlayerLiveOpsEventModel& model) const override {
        return dynamic_cast<const Model*>(&model);
    }
    std::shared_ptr<LiveEventController> CreateController(ModelGuid id) const override {
        return std::make_shared<TController>(id, game);
    }
    void RaiseActivated(LiveEventController& controller) override {
        onEventActivated.Raise(static_cast<TController&>(controller));
    }
    void RaisePhaseChanged(LiveEventController& controller, LiveOpsEventPhase phase) override {
        onEventPhaseChanged.Raise(static_cast<TController&>(controller), phase);
    }
};

} // namespace vettle
