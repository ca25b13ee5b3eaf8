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

} // namespace vettle
