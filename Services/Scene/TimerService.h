#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

// Named countdowns in whole seconds. The remaining time follows the device's clock, but the updates follow the game's
// clock. They differ while the game is sped up or paused.
class TimerService : public Service {
public:
    explicit TimerService(const WallClock& clock) : _clock(clock) {}

    void CreateTimer(const std::string& name, int durationInSeconds);
    // Adds `seconds`; creates the timer if it is missing.
    void ChangeTimerDuration(const std::string& name, int seconds);
    void ResetTimer(const std::string& name);                              // removes the timer
    void StartTimer(std::string name) { CountDownAsync(std::move(name)); } // can't be stopped

    LocalTime GetLocalTime() const { return _clock.LocalNow(); }
    // None: there is no such timer.
    std::optional<Duration> TryGetTimer(const std::string& name) const; // the remaining time
    std::optional<LocalTime> TryGetTimerCreationTime(const std::string& name) const;
    std::optional<LocalTime> TryGetTimerEndTime(const std::string& name) const;

    Event<std::string, Duration> onTimerUpdated; // once a second

private:
    struct TimerInfo {
        LocalTime startTime, endTime;
    };

    Task<> CountDownAsync(std::string name);
    const TimerInfo* Find(const std::string& name) const;

    const WallClock& _clock;
    std::map<std::string, TimerInfo> _timers;
};

} // namespace vettle
