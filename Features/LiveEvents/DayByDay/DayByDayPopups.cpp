#include "Features/LiveEvents/DayByDay/DayByDayPopups.h"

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

} // namespace

void ShowDayByDayInfo(ModelGuid eventId) {
    const DayByDayEventController* const event = FindDayByDay(eventId);
    if (!event) return;
    const CurrencyStaticData& points = event->GetRewardStaticData();
    Services().analytics.HandleScreenShow("dbd_info", "dbd_event");
    Services().popups.EnqueueLast<EventInfoPopup>(
        {Translate(event->Content().eventNameLocalized), points.sprite.String(),
         Translate("feature_dbd_htp_step_1", Translate(points.nameLocalizationKey))});
}

Task<> WelcomeToDayByDayAsync(ModelGuid eventId) {
    const DayByDayEventController* const event = FindDayByDay(eventId);
    if (!event) co_return;
    event->TrySetEventStartedForUser();
    if (Services().backend.ExecuteAction(DayByDaySetWelcomePopupShown(eventId)) != ActionResult::Success) co_return;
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
    if (answer.output) OpenDayByDayWindow(eventId, "dbd_start_popup");
}

// Copies the texts before the action, because the action ends the event and deletes its controller.
std::optional<Task<>> TryEndDayByDay(ModelGuid eventId, std::string previousScreen) {
    const DayByDayEventController* const event = FindDayByDay(eventId);
    if (!event) return {};
    EventEndPayload payload{.title = Translate(event->Content().eventNameLocalized),
                            .landmark = event->Bundle().landmark.String()};
    const auto granted =
        ExecuteAndCatch<DayByDayFinalRewardsClaimedMessage>(DayByDayEndEventWithClaimRewardsAction(eventId));
    if (!granted) return {};
    payload.rewards = granted->rewards;
    Services().analytics.HandleScreenShow(payload.rewards.IsEmpty() ? "dbd_end_popup" : "dbd_end_unclaimed_popup",
                                          previousScreen);
    return ShowEventEndAsync(std::move(payload));
}

} // namespace vettle
