#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

struct IdleIncomeAccumulationPercentage;
struct PushNotificationStaticData;

struct IdleIncomeReminder {
    EpochTime scheduleTime;
    const IdleIncomeAccumulationPercentage* charge = nullptr;
};

// Returns when the storage reaches `percentage`. It is full at `endTime` and takes `limit` to fill.
EpochTime GetScheduleTime(EpochTime endTime, ModelDuration limit, int percentage);

// Returns a reminder for each level that the storage has not reached yet, in the order of the data. None is earlier
// than `minimumDelay` from now.
std::vector<IdleIncomeReminder> GetNotificationSchedule(const PushNotificationStaticData& data, EpochTime now,
                                                        EpochTime endTime, ModelDuration limit,
                                                        ModelDuration minimumDelay);

// Whether the storage has reached the first level, so that the player can claim something now.
bool IsNotClaimedNotificationAvailable(const PushNotificationStaticData& data, EpochTime now, EpochTime endTime,
                                       ModelDuration limit);

} // namespace vettle
