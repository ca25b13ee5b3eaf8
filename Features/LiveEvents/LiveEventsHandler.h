// Which of the player's events of one kind are live on the client. The kinds differ in a few answers.
#pragma once

#include "Features/LiveEvents/LiveEventController.h"
#include "Services/Session/ILiveEventsService.h"

namespace vettle {

struct LiveOpsEventFinalizedMessage;
struct LiveOpsEventParamsUpdatedMessage;
struct LiveOpsPhaseChangedMessage;
struct TutorialCompletedMessage;

// Only the handler hears of phases; it passes them on when it has done its own part.
class LiveEventsHandler : public Service, public ILiveEventsHandler {
public:
    LiveEventsHandler(int limit, const LiveEventsSurroundings& surroundings) : game(surroundings), _limit(limit) {}

    void Initialize() override;
    void OnSessionEstablished() override;
    void OnSessionLost() override;
    void RequestForceEventDeactivation(ModelGuid id);

    Event<ModelGuid> onEventDeactivated; // after the controller's own

protected:
    using Controllers = std::vector<std::shared_ptr<LiveEventController>>;

    const Controllers& Active() const { return _active; } // in the order in which they came
    LiveEventController* Find(ModelGuid id) const;
    void PassOnPhase(ModelGuid id, LiveOpsEventPhase phase);

    const LiveEventsSurroundings game;
    std::vector<Subscription> subscriptions;

private:
    virtual const LiveOpsEventModelRoot* AsOwnKind(const PlayerLiveOpsEventModel& model) const = 0; // null: another
    virtual bool CanActivate(const LiveOpsEventModelRoot&) const { return true; }
    virtual std::shared_ptr<LiveEventController> CreateController(ModelGuid id) const = 0;
    virtual void RaiseActivated(LiveEventController& controller) = 0;
    virtual void RaisePhaseChanged(LiveEventController& controller, LiveOpsEventPhase phase) = 0;

    void RefillEvents();
    std::vector<const LiveOpsEventModelRoot*> EventsWithinLimit() const;
    Task<> TryActivateEventAsync(ModelGuid id, int refill);
    void DeactivateEvent(ModelGuid id); // nothing, if it isn't active
    void AcceptOnClient(ModelGuid id);

    void OnPhaseChanged(const LiveOpsPhaseChangedMessage& message);
    void OnParamsUpdated(const LiveOpsEventParamsUpdatedMessage& message);
    void OnEventFinalized(const LiveOpsEventFinalizedMessage& message);
    void OnTutorialCompleted(const TutorialCompletedMessage& message);

    const int _limit;
    Controllers _active;
    std::vector<ModelGuid> _banned; // could not be prepared; tried again with the next session
    int _refill = 0;                // what an earlier one has begun to prepare is dropped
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
    TController* TryGetEventById(ModelGuid id) const { return static_cast<TController*>(Find(id)); } // null: it is gone
    // Null if none answers with yes.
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
