#include "Features/LiveEvents/DayByDay/DayByDayPopups.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/LiveEvents/DayByDay/DayByDayWindow.h"
#include "Features/LiveEvents/EventPopups.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Session/ILiveEventsService.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/WelcomePopup.h"
#include "UI/Rewards/Claim.h"

namespace vettle {
namespace {

DayByDayEventController* FindDayByDay(ModelGuid eventId) {
    return Services().liveEvents.GetEventHandler<DayByDayEventHandler>().TryGetEventById(eventId);
}

Task<> WelcomeToDayByDayAsync(ModelGuid eventId) {
    const DayByDayEventController* const event = FindDayByDay(eventId);
    if (!event) co_return Services().workshopSteps.GoOn();
    event->TrySetEventStartedForUser();
    std::ignore = Services().backend.ExecuteAction(DayByDaySetWelcomePopupShown(eventId));
    Services().analytics.HandleScreenShow("dbd_start_popup", "workshop");
    const DayByDayEventModel& model = event->Model();
    const auto welcome =
        Services().popups.EnqueueLast<WelcomePopup>({.title = Translate(event->Content().eventNameLocalized),
                                                     .sign = Translate("event_welcome_sign"),
                                                     .buttonText = Translate("event_welcome_button"),
                                                     .landmark = event->Bundle().landmark.String(),
                                                     .isHostBeside = true,
                                                     .endingSoonStart = model.GetEventEndSoonTime(),
                                                     .end = model.GetEventEndTime(Services().backend.Player().Log())});
    const PopupCloseResult<bool> answer = co_await welcome.About(SubjectOfEvent(eventId)).AwaitClosed();
    if (answer.output)
        OpenDayByDayWindow(eventId, "dbd_start_popup");
    else
        Services().workshopSteps.GoOn();
}

// What it shows is taken from the event first: the action ends it, and its controller goes.
Task<> EndDayByDayAsync(ModelGuid eventId, std::string previousScreen, std::function<void()> onClosed) {
    const DayByDayEventController* const event = FindDayByDay(eventId);
    if (!event) co_return onClosed();
    EventEndPayload payload{.title = Translate(event->Content().eventNameLocalized),
                            .landmark = event->Bundle().landmark.String()};
    const auto granted = ExecuteAndCatch<DayByDayFinalRewardsClaimedMessage>(
        Services().backend, Services().hub, DayByDayEndEventWithClaimRewardsAction(eventId));
    if (granted) payload.rewards = granted->rewards;
    Services().analytics.HandleScreenShow(payload.rewards.IsEmpty() ? "dbd_end_popup" : "dbd_end_unclaimed_popup",
                                          previousScreen);
    co_await SayFarewellAsync(std::move(payload));
    onClosed();
}

} // namespace

void ShowDayByDayInfo(ModelGuid eventId) {
    const DayByDayEventController* const event = FindDayByDay(eventId);
    if (!event) return;
    const CurrencyStaticData& points = event->GetRewardStaticData();
    Services().analytics.HandleScreenShow("dbd_info", "dbd_event");
    Services().popups.EnqueueLast<EventInfoPopup>(
        {Translate(event->Content().eventNameLocalized), points.sprite.AsText().String(),
         Translate("feature_dbd_htp_step_1", Translate(points.nameLocalizationKey))});
}

void ShowDayByDayEnd(ModelGuid eventId, std::string previousScreen, std::function<void()> onClosed) {
    EndDayByDayAsync(eventId, std::move(previousScreen), std::move(onClosed));
}
void ShowDayByDayWelcome(ModelGuid eventId) { WelcomeToDayByDayAsync(eventId); }

} // namespace vettle
