#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Counts down from `totalTimeSeconds` and reports the remaining time in each frame. With the game's clock, it stops
// while the game is paused.
class Timer : public FlowOwner {
public:
    explicit Timer(float totalTimeSeconds, Clock clock = Clock::Game)
        : totalTimeSeconds(totalTimeSeconds), _clock(clock) {}

    void Start();
    void Stop(); // raises no event
    bool IsRunning() const { return _isRunning; }
    float CurrentTimeSeconds() const { return _currentTimeSeconds; }

    const float totalTimeSeconds;
    Event<float> updated; // the remaining seconds; the last value is 0 or slightly less
    Event<> finished;     // a listener may start the timer again

private:
    Task<> CountDownAsync(Duration end);

    const Clock _clock;
    float _currentTimeSeconds = 0;
    bool _isRunning = false;
    Running _countdown; // the last member, so that it ends before the others are destroyed
};

} // namespace vettle
