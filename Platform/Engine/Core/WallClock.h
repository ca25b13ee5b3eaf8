// The date and time of day. Code that depends on them asks this clock, so tests can replace it.
#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>; // 100 ns
using UtcTime = std::chrono::sys_time<Ticks>;
using LocalTime = std::chrono::local_time<Ticks>;

// The format of stored dates: ticks since the year 1.
template <class Kind> std::int64_t TicksOf(std::chrono::time_point<Kind, Ticks> time) {
    constexpr Ticks kYearOne = std::chrono::sys_days(std::chrono::January / 1 / 1).time_since_epoch();
    return (time.time_since_epoch() - kYearOne).count();
}

class WallClock {
public:
    virtual ~WallClock() = default;
    virtual UtcTime UtcNow() const = 0;
    virtual std::chrono::seconds OffsetAt(UtcTime time) const = 0; // difference between local time and UTC

    LocalTime LocalNow() const { return ToLocal(UtcNow()); }
    LocalTime ToLocal(UtcTime time) const;
    UtcTime ToUtc(LocalTime time) const;
};

class SystemClock : public WallClock {
public:
    UtcTime UtcNow() const override { return std::chrono::floor<Ticks>(std::chrono::system_clock::now()); }
    std::chrono::seconds OffsetAt(UtcTime time) const override;
};

// A clock with a chosen start that advances with the running game's real time.
class SetClock : public WallClock {
public:
    explicit SetClock(UtcTime start, std::chrono::seconds offset = {}) : offset(offset) { Set(start); }

    void Set(UtcTime now);
    UtcTime UtcNow() const override;
    std::chrono::seconds OffsetAt(UtcTime) const override { return offset; }

    std::chrono::seconds offset;

private:
    UtcTime _start; // the date at the start of the game
};

} // namespace vettle
