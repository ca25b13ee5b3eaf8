// Schedules and conditions of things that are available only for a time.
#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerCondition;
struct PlayerSegmentInfoBase;

struct CalendarPeriod {
    int years = 0, months = 0, days = 0, hours = 0, minutes = 0, seconds = 0;

    bool IsNone() const { return *this == CalendarPeriod(); }
    bool operator==(const CalendarPeriod&) const = default;
    static void Describe(Record<CalendarPeriod>& record);
};

struct CalendarDateTime {
    int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0;

    bool operator==(const CalendarDateTime&) const = default;
    static void Describe(Record<CalendarDateTime>& record);
};

EpochTime ToTime(const CalendarDateTime& date);
// If the resulting month does not have the day, the result is its last day.
EpochTime Add(EpochTime time, const CalendarPeriod& period, int times = 1);

// One round of a schedule: preview, active time and review.
struct ScheduleOccurrence {
    int index = 0;           // from 0
    EpochTime calendarStart; // as written in the calendar; equal for players of all time zones
    EpochTime previewsAt, startsAt, endingSoonAt, endsAt, reviewedUntil;

    bool IsActiveAt(EpochTime time) const { return startsAt <= time && time < endsAt; }
    bool IsVisibleAt(EpochTime time) const { return previewsAt <= time && time < reviewedUntil; }
};

struct ScheduleBase : Polymorphic {
    // The latest round that started at `time` or before; none before the first round.
    virtual std::optional<ScheduleOccurrence> LatestStartedBy(EpochTime time, ModelDuration utcOffset) const = 0;
    // The first round that starts after `time`; none after the last round.
    virtual std::optional<ScheduleOccurrence> NextAfter(EpochTime time, ModelDuration utcOffset) const = 0;
};

VETTLE_ENUM(TimeMode, Utc, Local);

struct RecurringCalendarSchedule : ScheduleBase {
    CalendarDateTime start;
    CalendarPeriod duration, preview, review;
    std::optional<CalendarPeriod> recurrence; // none: only one round
    std::optional<int> numRepeats;            // none: unlimited
    CalendarPeriod endingSoon;
    TimeMode timeMode = TimeMode::Utc;

    std::optional<ScheduleOccurrence> LatestStartedBy(EpochTime time, ModelDuration utcOffset) const override;
    std::optional<ScheduleOccurrence> NextAfter(EpochTime time, ModelDuration utcOffset) const override;
    static void Describe(Record<RecurringCalendarSchedule>& record);

private:
    ScheduleOccurrence Round(int index, ModelDuration utcOffset) const;
    int LastRoundStartedBy(EpochTime time, ModelDuration utcOffset) const; // -1 before the first round
};

// Defines which players can activate something, when, for how long and how often.
struct ActivableParams {
    bool isEnabled = true;
    List<ConfigRef<PlayerSegmentInfoBase>> segments;  // the player must be in at least one; empty: all players
    List<Poly<PlayerCondition>> additionalConditions; // the player must meet all of them
    Poly<ScheduleBase> schedule;                      // null: at any time
    // If this is missing, an activation ends with the schedule's round, or never if there is no schedule.
    std::optional<ModelDuration> lifetime;
    ModelDuration cooldown; // between two activations
    std::optional<int> maxActivations;
    std::optional<int> maxConsumesPerActivation; // in a group of offers, consumes are purchases
    std::optional<int> maxTotalConsumes;

    static void Describe(Record<ActivableParams>& record);
};

// How the operators' calendar shows an activable. The client does not get this.
struct ActivableTimelineSettings {
    bool isHidden = false;
    Text color;

    static void Describe(Record<ActivableTimelineSettings>& record);
};

} // namespace vettle
