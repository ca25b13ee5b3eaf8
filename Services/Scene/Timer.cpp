#include "Services/Scene/Timer.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

void Timer::Start() {
    if (_isRunning) return LogError("Timer was already started.");
    _isRunning = true;
    const Duration end = Loop::Current().clocks.Now(_clock) + Seconds(totalTimeSeconds);
    updated.Raise(_currentTimeSeconds = totalTimeSeconds);
    if (_isRunning) _countdown = Running(CountDownAsync(end));
}

void Timer::Stop() {
    _isRunning = false;
    _countdown.End();
}

Task<> Timer::CountDownAsync(Duration end) {
    Loop& loop = Loop::Current();
    co_await loop.NextFrame();
    for (; loop.clocks.Now(_clock) < end; co_await loop.NextFrame())
        updated.Raise(_currentTimeSeconds = ToSeconds(end - loop.clocks.Now(_clock)));
    _isRunning = false;
    _currentTimeSeconds = 0;
    updated.Raise(ToSeconds(end - loop.clocks.Now(_clock)));
    finished.Raise();
}

} // namespace vettle
