#include "Features/Robots/Modules/NotificationsHandler.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

void NotificationsHandler::OnCreated() {
    for (NotificationLabel* const notification : FindAllBelow<NotificationLabel>()) notification->SetActive(false);
}

void NotificationsHandler::HideAboutRobot() {
    for (NotificationLabel* const notification : FindAllBelow<NotificationLabel>())
        if (notification != &*_healingLostNotification) notification->SetActive(false);
}

void NotificationsHandler::RestartShow(Node& notification) {
    KillTweensOf(&notification);
    const auto scale = [&](float size) { return Vector3(size, size, 1); };
    notification.group.alpha = 0;
    notification.scale = scale(_startScale);
    notification.SetActive(true);
    notification.SetSiblingIndex(ChildCount()); // in front of the other notifications
    const Duration fade = Seconds(_fadeDuration), grow = Seconds(_scaleDuration);
    Sequence show;
    show.Append(FadeTo(notification, 1, fade));
    show.Join(Move(notification, notification.scale, scale(_targetScale), grow).With(Ease::OutBack));
    show.Pause(Seconds(_showDuration));
    show.Append(FadeTo(notification, 0, fade));
    show.Join(Move(notification, notification.scale, scale(_startScale), grow).With(Ease::InBack));
    Play(Motion(show).Of(TargetOf(notification)),
         {.clock = Clock::Real, .onCompleted = [&notification] { notification.SetActive(false); }});
}

} // namespace vettle
