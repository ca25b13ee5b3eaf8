#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

struct IdleIncomeAccumulationPercentage;
struct PushNotificationStaticData;

struct IdleIncomeReminder {
    EpochTime scheduleTime;
    const IdleIncomeAccumulationPercentage* charge = nullptr;
};

// When the storage, which is full at `endTime` and takes `limit` to fill, reaches a level.
EpochTime GetScheduleTime(EpochTime endTime, ModelDuration limit, int percentage);

// Of the levels still to be reached, in the order of the data, and none before the delay is over.
std::vector<IdleIncomeReminder> GetNotificationSchedule(const PushNotificationStaticData& data, EpochTime now,
                                                        EpochTime endTime, ModelDuration limit,
                                                        ModelDuration minimumDelay);

// The first level has been reached: there is something to claim right now.
bool IsNotClaimedNotificationAvailable(const PushNotificationStaticData& data, EpochTime now, EpochTime endTime,
                                       ModelDuration limit);

} // namespace vettle
