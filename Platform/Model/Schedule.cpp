#include "Platform/Model/Schedule.h"

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"

namespace vettle {

using namespace std::chrono;

EpochTime ToTime(const CalendarDateTime& date) {
    const sys_days day = year(date.year) / date.month / date.day;
    return EpochTime(day + hours(date.hour) + minutes(date.minute) + seconds(date.second));
}

EpochTime Add(EpochTime time, const CalendarPeriod& period, int times) {
    const sys_days day = floor<days>(time.ToChrono());
    year_month_day date(day);
    const auto timeOfDay = time.ToChrono() - day;
    date += months((period.years * 12 + period.months) * times);
    if (!date.ok()) date = date.year() / date.month() / last;
    const auto rest = days(period.days) + hours(period.hours) + minutes(period.minutes) + seconds(period.seconds);
    return EpochTime(sys_days(date) + timeOfDay + rest * times);
}

ScheduleOccurrence RecurringCalendarSchedule::Round(int index, ModelDuration utcOffset) const {
    ScheduleOccurrence round;
    round.index = index;
    round.calendarStart = index == 0 ? ToTime(start) : Add(ToTime(start), *recurrence, index);
    round.startsAt = round.calendarStart - (timeMode == TimeMode::Local ? utcOffset : ModelDuration());
    round.endsAt = Add(round.startsAt, duration);
    round.previewsAt = Add(round.startsAt, preview, -1);
    round.endingSoonAt = Add(round.endsAt, endingSoon, -1);
    round.reviewedUntil = Add(round.endsAt, review);
    return round;
}

int RecurringCalendarSchedule::LastRoundStartedBy(EpochTime time, ModelDuration utcOffset) const {
    const auto hasStarted = [&](int index) { return Round(index, utcOffset).startsAt <= time; };
    if (!hasStarted(0)) return -1;
    if (!recurrence || recurrence->IsNone()) return 0;
    const int end = numRepeats ? std::max(*numRepeats, 1) : std::numeric_limits<int>::max();
    int started = 0, step = 1;
    for (; step < end - started && hasStarted(started + step); step *= 2) started += step;
    for (; step > 0; step /= 2)
        if (step < end - started && hasStarted(started + step)) started += step;
    return started;
}

std::optional<ScheduleOccurrence> RecurringCalendarSchedule::LatestStartedBy(EpochTime time,
                                                                             ModelDuration utcOffset) const {
    const int index = LastRoundStartedBy(time, utcOffset);
    return index < 0 ? std::nullopt : std::optional(Round(index, utcOffset));
}

std::optional<ScheduleOccurrence> RecurringCalendarSchedule::NextAfter(EpochTime time, ModelDuration utcOffset) const {
    const int index = LastRoundStartedBy(time, utcOffset) + 1;
    const bool isRecurring = recurrence && !recurrence->IsNone();
    if (index > 0 && (!isRecurring || (numRepeats && index >= *numRepeats))) return std::nullopt;
    return Round(index, utcOffset);
}

void CalendarPeriod::Describe(Record<CalendarPeriod>& record) {
    record.Member(1, "Years", &CalendarPeriod::years);
    record.Member(2, "Months", &CalendarPeriod::months);
    record.Member(3, "Days", &CalendarPeriod::days);
    record.Member(4, "Hours", &CalendarPeriod::hours);
    record.Member(5, "Minutes", &CalendarPeriod::minutes);
    record.Member(6, "Seconds", &CalendarPeriod::seconds);
}

void CalendarDateTime::Describe(Record<CalendarDateTime>& record) {
    record.Member(1, "Year", &CalendarDateTime::year);
    record.Member(2, "Month", &CalendarDateTime::month);
    record.Member(3, "Day", &CalendarDateTime::day);
    record.Member(4, "Hour", &CalendarDateTime::hour);
    record.Member(5, "Minute", &CalendarDateTime::minute);
    record.Member(6, "Second", &CalendarDateTime::second);
}

void RecurringCalendarSchedule::Describe(Record<RecurringCalendarSchedule>& record) {
    record.Code(1);
    record.Member(1, "Start", &RecurringCalendarSchedule::start);
    record.Member(2, "Duration", &RecurringCalendarSchedule::duration);
    record.Member(3, "Preview", &RecurringCalendarSchedule::preview);
    record.Member(4, "Review", &RecurringCalendarSchedule::review);
    record.Member(5, "Recurrence", &RecurringCalendarSchedule::recurrence);
    record.Member(6, "NumRepeats", &RecurringCalendarSchedule::numRepeats);
    record.Member(7, "EndingSoon", &RecurringCalendarSchedule::endingSoon);
    record.Member(100, "TimeMode", &RecurringCalendarSchedule::timeMode);
}

void ActivableParams::Describe(Record<ActivableParams>& record) {
    record.Member(1, "IsEnabled", &ActivableParams::isEnabled);
    record.Member(2, "Segments", &ActivableParams::segments);
    record.Member(3, "AdditionalConditions", &ActivableParams::additionalConditions);
    record.Member(4, "Schedule", &ActivableParams::schedule);
    record.Member(5, "Lifetime", &ActivableParams::lifetime);
    record.Member(6, "Cooldown", &ActivableParams::cooldown);
    record.Member(7, "MaxActivations", &ActivableParams::maxActivations);
    record.Member(8, "MaxConsumesPerActivation", &ActivableParams::maxConsumesPerActivation);
    record.Member(9, "MaxTotalConsumes", &ActivableParams::maxTotalConsumes);
}

void ActivableTimelineSettings::Describe(Record<ActivableTimelineSettings>& record) {
    record.Member(1, "IsHidden", &ActivableTimelineSettings::isHidden);
    record.Member(2, "Color", &ActivableTimelineSettings::color);
}

} // namespace vettle
