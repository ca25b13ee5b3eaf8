// When things that come and go are there for a player.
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
EpochTime Add(EpochTime time, const CalendarPeriod& period,
              int times = 1); // a day that the month lacks becomes its last

// One round of a schedule: preview, active time, review.
struct ScheduleOccurrence {
    int index = 0;           // from 0
    EpochTime calendarStart; // as written in the calendar: the same for players of all time zones
    EpochTime previewsAt, startsAt, endingSoonAt, endsAt, reviewedUntil;

    bool IsActiveAt(EpochTime time) const { return startsAt <= time && time < endsAt; }
    bool IsVisibleAt(EpochTime time) const { return previewsAt <= time && time < reviewedUntil; }
};

struct ScheduleBase : Polymorphic {
    // The latest round that had started by then; none before the first.
    virtual std::optional<ScheduleOccurrence> LatestStartedBy(EpochTime time, ModelDuration utcOffset) const = 0;
    // The first round that starts later; none after the last.
    virtual std::optional<ScheduleOccurrence> NextAfter(EpochTime time, ModelDuration utcOffset) const = 0;
};

VETTLE_ENUM(TimeMode, Utc, Local);

struct RecurringCalendarSchedule : ScheduleBase {
    CalendarDateTime start;
    CalendarPeriod duration, preview, review;
    std::optional<CalendarPeriod> recurrence; // none: one round
    std::optional<int> numRepeats;            // none: for ever
    CalendarPeriod endingSoon;
    TimeMode timeMode = TimeMode::Utc;

    std::optional<ScheduleOccurrence> LatestStartedBy(EpochTime time, ModelDuration utcOffset) const override;
    std::optional<ScheduleOccurrence> NextAfter(EpochTime time, ModelDuration utcOffset) const override;
    static void Describe(Record<RecurringCalendarSchedule>& record);

private:
    ScheduleOccurrence Round(int index, ModelDuration utcOffset) const;
    int LastRoundStartedBy(EpochTime time, ModelDuration utcOffset) const; // -1 before the first
};

// Who may activate a thing, when, for how long and how often.
struct ActivableParams {
    bool isEnabled = true;
    List<ConfigRef<PlayerSegmentInfoBase>> segments;  // any of them; empty: everybody
    List<Poly<PlayerCondition>> additionalConditions; // all of them
    Poly<ScheduleBase> schedule;                      // none: at any time
    std::optional<ModelDuration> lifetime;            // none: until the schedule's round ends, or for ever
    ModelDuration cooldown;                           // between two activations
    std::optional<int> maxActivations;
    std::optional<int> maxConsumesPerActivation; // purchases, for a group of offers
    std::optional<int> maxTotalConsumes;

    static void Describe(Record<ActivableParams>& record);
};

// How operators see an activable in their calendar. Nothing of it reaches the client.
struct ActivableTimelineSettings {
    bool isHidden = false;
    Text color;

    static void Describe(Record<ActivableTimelineSettings>& record);
};

} // namespace vettle
