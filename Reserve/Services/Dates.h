#pragma once

#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

// A date as written in texts, "2024-03-06T22:00:00.0000000Z". Without "Z" or an offset such as "+02:00" the time zone
// is unknown.
struct WrittenDate {
    LocalTime time;
    std::optional<std::chrono::minutes> utcOffset;

    static std::optional<WrittenDate> TryParseExact(std::string_view text);
};

// Seconds since 1970.
inline UtcTime UnixTimeStampToDateTime(std::int64_t seconds) { return UtcTime(std::chrono::seconds(seconds)); }
inline std::int64_t ConvertToUnixTimestamp(UtcTime date) { // rounded down
    return std::chrono::floor<std::chrono::seconds>(date).time_since_epoch().count();
}

// For UTC and for local time.

auto StartOfDay(auto time) { return std::chrono::floor<std::chrono::days>(time); }

auto StartOfWeek(auto time, std::chrono::weekday firstDay) {
    const auto day = StartOfDay(time);
    return day - (std::chrono::weekday(day) - firstDay);
}

// Returns the time itself if it is exactly ten.
template <class Time> Time RoundToNextTenPM(Time time) {
    const Time tenPM = StartOfDay(time) + std::chrono::hours(22);
    return time <= tenPM ? tenPM : tenPM + std::chrono::days(1);
}

} // namespace vettle
