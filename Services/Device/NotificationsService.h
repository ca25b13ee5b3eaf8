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

// Notifies the player while the game is in the background. All notifications are planned again each time the player
// leaves, and cancelled when the player returns.
class NotificationsService : public Service, public IResourceUser {
public:
    NotificationsService(Device& device, const LocalizationService& localization, const ILiveEventsService& liveEvents,
                         const ITutorialService& tutorials, BackendClient& backend);

    bool IsPermissionAsked() const;
    Task<> RequestAuthorization();    // asks once for each installation; completes after the player's answer
    void ReportAuthorizationStatus(); // raises an event if the permission has changed since the last report

    void CreateNotificationChannels();
    void CancelAllNotifications();
    void SchedulePlayerRewardNotification(); // shown in five minutes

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
    const PushNotificationStaticData* _staticData = nullptr; // null until `Retain`
    Subscription _focusChanged;
};

} // namespace vettle
