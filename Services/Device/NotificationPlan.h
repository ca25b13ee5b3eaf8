#pragma once

#include "Platform/Backend/PlayerTime.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

class ILiveEventsService;
class ITutorialService;
struct PushNotificationStaticData;

struct PlannedNotification {
    std::string identifier; // only for tests; the device assigns its own numbers
    const char* channel;
    LocalTime fireTime;
    LocalizationKey title, text;
};

// Plans all notifications for a player who leaves the game now. Without a player, only the inactivity reminders.
void PlanNotifications(const PushNotificationStaticData& data, const PlayerTime& time, const PlayerModel* player,
                       const ITutorialService& tutorials, const ILiveEventsService& liveEvents,
                       const std::function<void(const PlannedNotification&)>& schedule);

} // namespace vettle
