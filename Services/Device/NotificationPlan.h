#pragma once

#include "Platform/Backend/PlayerTime.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

class ILiveEventsService;
class ITutorialService;
struct PushNotificationStaticData;

struct PlannedNotification {
    std::string identifier; // for people: the device numbers its notifications itself
    const char* channel;
    LocalTime fireTime;
    LocalizationKey title, text;
};

// What a player who leaves now should hear of while he is away. Without a player only that he is missed.
void PlanNotifications(const PushNotificationStaticData& data, const PlayerTime& time, PlayerModel* player,
                       const ITutorialService& tutorials, const ILiveEventsService& liveEvents,
                       const std::function<void(const PlannedNotification&)>& schedule);

} // namespace vettle
