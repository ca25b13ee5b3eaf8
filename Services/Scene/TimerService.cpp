#include "Services/Scene/TimerService.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

using std::chrono::seconds;

void TimerService::CreateTimer(const std::string& name, int durationInSeconds) {
    const LocalTime now = _clock.LocalNow();
    _timers[name] = {now, now + seconds(durationInSeconds)};
}

void TimerService::ChangeTimerDuration(const std::string& name, int change) {
    if (!_timers.contains(name)) CreateTimer(name, 0);
    TimerInfo& timer = _timers[name];
    timer.endTime = std::max<LocalTime>(timer.startTime, timer.endTime + seconds(change));
}

void TimerService::ResetTimer(const std::string& name) { _timers.erase(name); }

const TimerService::TimerInfo* TimerService::Find(const std::string& name) const {
    const auto timer = _timers.find(name);
    return timer == _timers.end() ? nullptr : &timer->second;
}

std::optional<Duration> TimerService::TryGetTimer(const std::string& name) const {
    const TimerInfo* timer = Find(name);
    if (!timer) return std::nullopt;
    return std::max(Duration(), Duration(timer->endTime - _clock.LocalNow()));
}

std::optional<LocalTime> TimerService::TryGetTimerCreationTime(const std::string& name) const {
    const TimerInfo* timer = Find(name);
    return timer ? std::optional(timer->startTime) : std::nullopt;
}

std::optional<LocalTime> TimerService::TryGetTimerEndTime(const std::string& name) const {
    const TimerInfo* timer = Find(name);
    return timer ? std::optional(timer->endTime) : std::nullopt;
}

Task<> TimerService::CountDownAsync(std::string name) {
    const TimerInfo* timer = Find(name);
    if (!timer) {
        LogError("Таймер с именем " + name + " не найден.");
        co_return;
    }
    // The number of updates is fixed here. If the timer is changed later, the updates report the new remaining time,
    // but their number stays the same.
    for (Ticks left = timer->endTime - timer->startTime; left > Ticks(); left -= seconds(1)) {
        co_await Loop::Current().Delay(seconds(1), Clock::Game);
        if (const auto remaining = TryGetTimer(name)) onTimerUpdated.Raise(name, *remaining);
    }
    _timers.erase(name);
}

} // namespace vettle
