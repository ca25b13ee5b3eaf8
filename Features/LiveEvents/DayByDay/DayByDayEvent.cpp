#include "Features/LiveEvents/DayByDay/DayByDayEvent.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/LiveOps/LiveOpsMessages.h"

namespace vettle {

void DayByDayEventController::Initialize() {
    _taskCompleted = game.hub.Listen<DayByDayTaskModelCompletedMessage>([this](const auto& message) {
        if (message.eventId == id) ShowCompletedTask(*message.taskModel, Content().eventNameLocalized);
    });
}

bool DayByDayEventController::IsWelcomePopupRequired() const {
    const DayByDayEventModel& event = Model();
    return event.IsInActivePhase() && !event.isWelcomePopupShown && !event.isUserVisitedEvent;
}

bool DayByDayEventController::IsOverForUser() const {
    const DayByDayEventModel& event = Model();
    return (event.IsUserRelativeEvent() ? event.userRelativeEventPhase : event.phase) == LiveOpsEventPhase::Review;
}

bool DayByDayEventController::IsEndPopupRequired() const {
    const DayByDayEventModel& event = Model();
    return IsOverForUser() && !event.isEndPopupShown && !event.isEventEndedForUser && event.dayByDayXPAmount > 0;
}

void DayByDayEventController::TrySetEventStartedForUser() const {
    if (!Model().startTimeForUser) (void)game.backend.ExecuteAction(SetDayByDayEventStartedForUser(id));
}

void DayByDayEventHandler::Initialize() {
    LiveEventsHandler::Initialize();
    subscriptions.push_back(game.hub.Listen<&DayByDayEventHandler::OnUserRelativePhaseChanged>(*this));
}

// An event with its own schedule for each player does not start a second time.
bool DayByDayEventHandler::CanActivate(const LiveOpsEventModelRoot& model) const {
    return static_cast<const DayByDayEventModel&>(model).AllowControllerActivation();
}

void DayByDayEventHandler::OnUserRelativePhaseChanged(const LiveOpsUserRelativePhaseChangedMessage& message) {
    if (message.phase == LiveOpsEventPhase::Concluded)
        RequestForceEventDeactivation(message.eventId);
    else
        NotifyPhaseChanged(message.eventId, message.phase);
}

DayByDayEventController* DayByDayEventHandler::GetEventByRewardId(const Text& rewardId) const {
    return FindEvent([&](const auto& event) { return event.Content().rewardId == rewardId; });
}
DayByDayEventController* DayByDayEventHandler::FindWelcomePopup() const {
    return FindEvent(&DayByDayEventController::IsWelcomePopupRequired);
}
DayByDayEventController* DayByDayEventHandler::FindEndPopup() const {
    return FindEvent(&DayByDayEventController::IsEndPopupRequired);
}

std::optional<EpochTime> DayByDayEventHandler::GetNextDayByDayChapterUnlockTime() const {
    std::optional<EpochTime> earliest;
    for (const DayByDayEventController* event : GetActiveEvents()) {
        if (!event->Model().IsActiveForPlayer()) continue; // its other chapters stay locked
        const auto next = event->Model().GetNextChapterUnlockTime(game.backend.Player().Log());
        if (next && (!earliest || *next < *earliest)) earliest = next;
    }
    return earliest;
}

std::vector<OfferInGroup> GetOffers(const DayByDayEventController& event, int chapter) {
    if (!event.Model().IsChapterUnlocked(chapter)) return {};
    const OfferPlacementId& placement = event.Content().chapters[chapter]->bundleOffersPlacementId;
    return Services().offers.GetOffersByPlacementIds(std::span(&placement, 1));
}

bool IsFreeOfferAvailable(const DayByDayEventController& event, int chapter) {
    return std::ranges::any_of(GetOffers(event, chapter), [](const OfferInGroup& shown) {
        return IsFreeOffer(*shown.offer) && IsOfferAvailable(shown, Services().backend.Player());
    });
}

} // namespace vettle
