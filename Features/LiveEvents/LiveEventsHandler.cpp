#include "Features/LiveEvents/LiveEventsHandler.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "SharedCode/LiveOps/LiveOpsActions.h"
#include "SharedCode/LiveOps/LiveOpsMessages.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

void LiveEventsHandler::Initialize() {
    subscriptions.push_back(game.hub.Listen<&LiveEventsHandler::OnPhaseChanged>(*this));
    subscriptions.push_back(game.hub.Listen<&LiveEventsHandler::OnParamsUpdated>(*this));
    subscriptions.push_back(game.hub.Listen<&LiveEventsHandler::OnTutorialCompleted>(*this));
    subscriptions.push_back(game.hub.Listen<&LiveEventsHandler::OnEventFinalized>(*this));
    RefillEvents();
}

// Does nothing before the main tutorial is completed. Events that are still being prepared are not cancelled then.
void LiveEventsHandler::RefillEvents() {
    const PlayerModel* const player = game.backend.PlayerUnchecked();
    if (!player || !player->Tutorial().IsLastPhaseCompleted()) return;
    const int refill = ++_refill;
    std::vector<ModelGuid> listed;
    for (const LiveOpsEventModelRoot* event : EventsWithinLimit()) listed.push_back(event->id);
    for (const auto& controller : Controllers(_active))
        if (!HasItem(listed, controller->id)) DeactivateEvent(controller->id);
    for (const ModelGuid id : listed)
        // a banned event still counts towards the limit
        if (!HasItem(_banned, id)) TryActivateEventAsync(id, refill);
}

// Returns the events of this kind, at most `_limit`. Accepted events come first, then those that started last. An event
// without a start time counts as the oldest.
std::vector<const LiveOpsEventModelRoot*> LiveEventsHandler::EventsWithinLimit() const {
    std::vector<const LiveOpsEventModelRoot*> events;
    for (const auto& [id, event] : game.backend.Player().Events()) {
        const LiveOpsEventModelRoot* const own = AsOwnKind(*event);
        if (own && !own->IsFinalized() && own->phase != LiveOpsEventPhase::Concluded) events.push_back(own);
    }
    std::ranges::stable_sort(events, std::greater(), [](const LiveOpsEventModelRoot* event) {
        return std::pair(event->IsAcceptedOnClient(), event->GetEventStartTime().value_or(EpochTime()));
    });
    if (std::ssize(events) > _limit) events.resize(_limit);
    return events;
}

Task<> LiveEventsHandler::TryActivateEventAsync(ModelGuid id, int refill) {
    const auto* const model = game.backend.Player().FindEvent<LiveOpsEventModelRoot>(id);
    // a saved game from another player may give this id to an event of another kind
    if (Find(id) || !model || !AsOwnKind(*model) || !CanActivate(*model)) co_return;
    const std::shared_ptr<LiveEventController> controller = CreateController(id);
    LogInfo("LiveOps Event activation started " + ToText(id));
    bool isReady = false;
    try {
        isReady = co_await controller->PrepareAsync();
    } catch (const std::exception&) { // the next refill tries again
        LogException(std::current_exception(), "preparation of event " + ToText(id));
        controller->Dispose();
        co_return;
    }
    if (refill != _refill) {
        controller->Dispose();
        LogInfo("LiveOps Event activation was cancelled " + ToText(id));
    } else if (isReady) {
        controller->Initialize();
        _active.push_back(controller);
        RaiseActivated(*controller);
        AcceptOnClient(id);
        onEventsChanged.Raise();
    } else {
        _banned.push_back(id);
        controller->Dispose();
        LogError("Was not able to prepare event " + ToText(id));
    }
}

void LiveEventsHandler::AcceptOnClient(ModelGuid id) {
    (void)game.backend.ExecuteAction(SetEventModelAcceptedOnClientAction(id));
}

// A new session may have removed the event from the player before this handler has deactivated it.
LiveEventController* LiveEventsHandler::Find(ModelGuid id) const {
    const auto found = std::ranges::find(_active, id, &LiveEventController::id);
    const PlayerModel* const player = game.backend.PlayerUnchecked();
    const bool isThere = found != _active.end() && player && player->FindEvent<LiveOpsEventModelRoot>(id);
    return isThere ? found->get() : nullptr;
}

void LiveEventsHandler::DeactivateEvent(ModelGuid id) {
    const auto found = std::ranges::find(_active, id, &LiveEventController::id);
    if (found == _active.end()) return;
    const std::shared_ptr<LiveEventController> controller = *found;
    _active.erase(found);
    controller->Dispose();
    onEventDeactivated.Raise(id);
    onEventsChanged.Raise();
}

void LiveEventsHandler::RequestForceEventDeactivation(ModelGuid id) {
    DeactivateEvent(id);
    RefillEvents();
}

void LiveEventsHandler::OnPhaseChanged(const LiveOpsPhaseChangedMessage& message) {
    if (message.phase == LiveOpsEventPhase::Concluded) DeactivateEvent(message.eventId);
    RefillEvents();
    NotifyPhaseChanged(message.eventId, message.phase);
}

void LiveEventsHandler::NotifyPhaseChanged(ModelGuid id, LiveOpsEventPhase phase) {
    const auto found = std::ranges::find(_active, id, &LiveEventController::id);
    if (found == _active.end()) return;
    const std::shared_ptr<LiveEventController> controller = *found; // a listener may deactivate the event
    controller->OnPhaseChanged(phase);
    RaisePhaseChanged(*controller, phase);
    onEventsChanged.Raise();
}

void LiveEventsHandler::OnTutorialCompleted(const TutorialCompletedMessage& message) {
    if (message.tutorialId == Text("Tutorial_Phase_7")) RefillEvents();
}

void LiveEventsHandler::OnEventFinalized(const LiveOpsEventFinalizedMessage& message) {
    if (Find(message.modelId)) RefillEvents();
}

// Restarts the event with its new parameters. A ban is lifted only while another event of this kind is active.
void LiveEventsHandler::OnParamsUpdated(const LiveOpsEventParamsUpdatedMessage& message) {
    if (_active.empty()) return;
    DeactivateEvent(message.modelId);
    std::erase(_banned, message.modelId);
    const auto* const event = game.backend.Player().FindEvent<PlayerLiveOpsEventModel>(message.modelId);
    if (event && AsOwnKind(*event)) RefillEvents();
}

void LiveEventsHandler::OnSessionEstablished() {
    _banned.clear();
    for (const auto& controller : Controllers(_active)) {
        const auto* const event = game.backend.Player().FindEvent<LiveOpsEventModelRoot>(controller->id);
        if (!event)
            DeactivateEvent(controller->id);
        else if (event->eventLifecycle == EventToClientLifecycle::NeverUsed)
            AcceptOnClient(controller->id);
    }
    RefillEvents();
}

void LiveEventsHandler::OnSessionLost() { ++_refill; }

} // namespace vettle
