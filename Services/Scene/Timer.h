#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Counts down from its total and tells each frame how many seconds are left. On the game's clock it stands still while
// the game is paused.
class Timer : public FlowOwner {
public:
    explicit Timer(float totalTimeSeconds, Clock clock = Clock::Game)
        : totalTimeSeconds(totalTimeSeconds), _clock(clock) {}

    void Start();
    void Stop(); // without a further event
    bool IsRunning() const { return _isRunning; }
    float CurrentTimeSeconds() const { return _currentTimeSeconds; }

    const float totalTimeSeconds;
    Event<float> updated; // the last time with 0 or a little less
    Event<> finished;     // may start the timer again

private:
    Task<> CountDownAsync(Duration end);

    const Clock _clock;
    float _currentTimeSeconds = 0;
    bool _isRunning = false;
    Running _countdown; // the last member, so it ends first
};

// Measures real time over several runs.
class IncrementalTimer {
public:
    void StartTimer() {
        if (!_run) _run.emplace();
    }
    void StopTimer() {
        _elapsed = ElapsedMilliseconds();
        _run.reset();
    }
    void ResetTimer() { *this = {}; }
    float GetElapsedSeconds() const { return static_cast<float>(ElapsedMilliseconds()) / 1000.0f; }

private:
    std::int64_t ElapsedMilliseconds() const { return _elapsed + (_run ? _run->ElapsedMilliseconds() : 0); }

    std::optional<Stopwatch> _run;
    std::int64_t _elapsed = 0;
};

} // namespace vettle
