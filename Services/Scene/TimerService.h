#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

// Countdowns of whole seconds by name. What is left is read from the device's clock, the steps are those of the game's:
// while the game is sped up or stands still, the two part.
class TimerService : public Service {
public:
    explicit TimerService(const WallClock& clock) : _clock(clock) {}

    void CreateTimer(const std::string& name, int durationInSeconds);
    void ChangeTimerDuration(const std::string& name, int seconds); // by this much; makes a timer that is missing
    void ResetTimer(const std::string& name);                       // forgets it
    void StartTimer(std::string name) { CountDownAsync(std::move(name)); } // for good: a start can't be taken back

    LocalTime GetLocalTime() const { return _clock.LocalNow(); }
    // Nothing if there is no such timer.
    std::optional<Duration> TryGetTimer(const std::string& name) const; // what is left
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
