#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class BackendClient;
class ILiveEventsService;
class ITutorialService;
class LocalizationService;
struct Device;
struct PlannedNotification;
struct PushNotificationStaticData;

// Tells the player what happens while he is away: each time he leaves, everything is planned anew, and it is forgotten
// when he comes back.
class NotificationsService : public Service, public IResourceUser {
public:
    NotificationsService(Device& device, const LocalizationService& localization, const ILiveEventsService& liveEvents,
                         const ITutorialService& tutorials, BackendClient& backend);

    bool IsPermissionAsked() const;
    Task<> RequestAuthorization();    // once for each installation; until he has answered
    void ReportAuthorizationStatus(); // to those who listen, if it has changed since the last time

    void CreateNotificationChannels();
    void CancelAllNotifications();
    void SchedulePlayerRewardNotification(); // in five minutes

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override {}

    Event<> onPushNotificationsPermissionGranted;
    Event<> onPushNotificationsPermissionDenied;

private:
    void OnFocusChanged(bool hasFocus);
    void ScheduleAll();
    void Schedule(const PlannedNotification& planned);

    Device& _device;
    const LocalizationService& _localization;
    const ILiveEventsService& _liveEvents;
    const ITutorialService& _tutorials;
    BackendClient& _backend;
    const PushNotificationStaticData* _staticData = nullptr; // none before the service has its resources
    Subscription _focusChanged;
};

} // namespace vettle
