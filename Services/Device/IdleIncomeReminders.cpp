#include "Services/Device/IdleIncomeReminders.h"

#include "Services/Device/PushNotificationStaticData.h"

namespace vettle {

EpochTime GetScheduleTime(EpochTime endTime, ModelDuration limit, int percentage) {
    return endTime - limit + ModelDuration((limit * percentage).milliseconds / 100);
}

std::vector<IdleIncomeReminder> GetNotificationSchedule(const PushNotificationStaticData& data, EpochTime now,
                                                        EpochTime endTime, ModelDuration limit,
                                                        ModelDuration minimumDelay) {
    std::vector<IdleIncomeReminder> schedule;
    for (const IdleIncomeAccumulationPercentage& charge : data.idleIncomePercentCharges) {
        const EpochTime time = GetScheduleTime(endTime, limit, charge.percentage);
        if (time > now) schedule.push_back({std::max(time, now + minimumDelay), &charge});
    }
    return schedule;
}

bool IsNotClaimedNotificationAvailable(const PushNotificationStaticData& data, EpochTime now, EpochTime endTime,
                                       ModelDuration limit) {
    const auto& charges = data.idleIncomePercentCharges;
    return !charges.IsEmpty() && GetScheduleTime(endTime, limit, charges.First().percentage) <= now;
}

} // namespace vettle
