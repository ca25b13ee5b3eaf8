#include "Services/Device/NotificationsService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Values/Format.h"
#include "Services/Device/NotificationChannels.h"
#include "Services/Device/NotificationPlan.h"
#include "Services/Device/PushNotificationStaticData.h"
#include "Services/Texts/LocalizationService.h"
#include "Services/Utils/Chance.h"

namespace vettle {

constexpr const char* kPermission = "android.permission.POST_NOTIFICATIONS";
constexpr const char* kPermissionAsked = "Notifications.PermissionAsked";
constexpr const char* kLastPermissionGranted = "Notifications.LastPermissionGranted";
constexpr const char* kLastActiveTime = "Notifications.LastActiveTime";

NotificationsService::NotificationsService(Device& device, const LocalizationService& localization,
                                           const ILiveEventsService& liveEvents, const ITutorialService& tutorials,
                                           BackendClient& backend)
    : _device(device), _localization(localization), _liveEvents(liveEvents), _tutorials(tutorials), _backend(backend) {}

void NotificationsService::Retain(IAssetResourceContainer& resourceContainer) {
    if (_staticData) return;
    const auto* provider = resourceContainer.GetResourceProvider<IPushNotificationResourceProvider>();
    if (!provider) throw std::logic_error("the texts of the notifications are not loaded");
    _staticData = &provider->GetStaticData();
    _focusChanged = Loop::Current().application.focusChanged.Listen<&NotificationsService::OnFocusChanged>(*this);
    CreateNotificationChannels();
    CancelAllNotifications();
}

bool NotificationsService::IsPermissionAsked() const { return _device.preferences.Has(kPermissionAsked); }

Task<> NotificationsService::RequestAuthorization() {
    if (IsPermissionAsked()) co_return;
    _device.preferences.SetInt(kPermissionAsked, 1);
    const PermissionResult result = co_await _device.notifications.RequestPermissionAsync(kPermission);
    if (result.permission == kPermission) ReportAuthorizationStatus();
}

void NotificationsService::ReportAuthorizationStatus() {
    if (!IsPermissionAsked()) return;
    const bool isGranted = _device.notifications.HasPermission();
    const bool wasGranted = _device.preferences.GetInt(kLastPermissionGranted) == 1;
    if (_device.preferences.Has(kLastPermissionGranted) && wasGranted == isGranted) return;
    (isGranted ? onPushNotificationsPermissionGranted : onPushNotificationsPermissionDenied).Raise();
    _device.preferences.SetInt(kLastPermissionGranted, isGranted ? 1 : 0);
}

void NotificationsService::CreateNotificationChannels() {
    for (const NotificationChannel& channel : kNotificationChannels) _device.notifications.RegisterChannel(channel);
}

void NotificationsService::CancelAllNotifications() { _device.notifications.CancelAll(); }

void NotificationsService::OnFocusChanged(bool hasFocus) {
    if (hasFocus)
        CancelAllNotifications();
    else
        ScheduleAll();
}

// The month comes first, regardless of the device's region.
static std::string ToStoredText(LocalTime time) {
    const auto day = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss clock(std::chrono::floor<std::chrono::seconds>(time - day));
    return Format("{0:00}/{1:00}/{2:0000} {3:00}:{4:00}:{5:00}", static_cast<unsigned>(date.month()),
                  static_cast<unsigned>(date.day()), static_cast<int>(date.year()), clock.hours().count(),
                  clock.minutes().count(), clock.seconds().count());
}

void NotificationsService::ScheduleAll() {
    _device.preferences.SetText(kLastActiveTime, ToStoredText(_device.clock.LocalNow()));
    const PlayerTime time(_device.clock, _backend.Connection().TimeAhead());
    PlanNotifications(*_staticData, time, _backend.PlayerUnchecked(), _tutorials, _liveEvents,
                      [this](const PlannedNotification& planned) { Schedule(planned); });
}

void NotificationsService::Schedule(const PlannedNotification& planned) {
    _device.notifications.Schedule({.title = _localization.GetTextByKey(planned.title),
                                    .text = _localization.GetTextByKey(planned.text),
                                    .smallIcon = "icon_0",
                                    .largeIcon = "icon_1",
                                    .fireTime = planned.fireTime,
                                    .channel = planned.channel});
}

void NotificationsService::SchedulePlayerRewardNotification() {
    Schedule({.identifier = "player_reward",
              .channel = kPlayerRewardChannel,
              .fireTime = _device.clock.LocalNow() + std::chrono::minutes(5),
              .title = GetRandomElement(_staticData->playerRewardTitle),
              .text = GetRandomElement(_staticData->playerRewardDescription)});
}

} // namespace vettle
