#include "Platform/Model/Schedule.h"

#include <gtest/gtest.h>

namespace vettle {

using namespace std::chrono_literals;

static EpochTime At(int month, int day, int hour = 0) { return ToTime({2024, month, day, hour, 0, 0}); }

TEST(Schedule, AddingMonthsKeepsTheDayIfTheMonthHasIt) {
    EXPECT_EQ(Add(At(1, 31), {.months = 1}), At(2, 29));
    EXPECT_EQ(Add(At(1, 31), {.months = 1}, 2), At(3, 31)) << "counted from the start, not from a shorter month";
    EXPECT_EQ(Add(At(3, 31, 5), {.months = 1, .hours = 2}, -1), At(2, 29, 3));
}

TEST(Schedule, FindsTheCurrentAndTheNextRound) {
    RecurringCalendarSchedule monthly;
    monthly.start = {2024, 1, 31, 12, 0, 0};
    monthly.duration.days = 3;
    monthly.recurrence = CalendarPeriod{.months = 1};
    monthly.numRepeats = 3;
    struct Case {
        const char* name;
        EpochTime time;
        std::optional<EpochTime> latest, next;
    };
    const EpochTime first = At(1, 31, 12), second = At(2, 29, 12), third = At(3, 31, 12);
    for (const Case& c :
         {Case{"before the first", At(1, 31, 11), {}, first}, Case{"at its start", first, first, second},
          Case{"between two", At(3, 15), second, third}, Case{"long after the last", At(12, 1), third, {}}}) {
        SCOPED_TRACE(c.name);
        const auto latest = monthly.LatestStartedBy(c.time, {}), next = monthly.NextAfter(c.time, {});
        EXPECT_EQ(latest ? std::optional(latest->startsAt) : std::nullopt, c.latest);
        EXPECT_EQ(next ? std::optional(next->startsAt) : std::nullopt, c.next);
    }
    monthly.timeMode = TimeMode::Local;
    EXPECT_EQ(monthly.LatestStartedBy(first, ModelDuration(-1h)), std::nullopt) << "the west begins later";
    EXPECT_EQ(monthly.LatestStartedBy(first, ModelDuration(1h))->calendarStart, first) << "the same round everywhere";
}

TEST(Schedule, EmptyRecurrenceMeansOneRound) {
    RecurringCalendarSchedule once;
    once.recurrence = CalendarPeriod();
    EXPECT_EQ(once.LatestStartedBy(At(1, 1), {})->index, 0);
    EXPECT_EQ(once.NextAfter(At(1, 1), {}), std::nullopt);
}

} // namespace vettle
