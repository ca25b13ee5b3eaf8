// For points in universal and in local time.
#pragma once

namespace vettle {

auto StartOfDay(auto time) { return std::chrono::floor<std::chrono::days>(time); }

auto StartOfWeek(auto time, std::chrono::weekday firstDay) {
    const auto day = StartOfDay(time);
    return day - (std::chrono::weekday(day) - firstDay);
}

// The time itself if it is ten sharp.
template <class Time> Time RoundToNextTenPM(Time time) {
    const Time tenPM = StartOfDay(time) + std::chrono::hours(22);
    return time <= tenPM ? tenPM : tenPM + std::chrono::days(1);
}

} // namespace vettle
