// Animations as data: a name, a length and the keys that the game's rules wait for. `Timeline` describes the movement.
#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

struct AnimationKey {
    Duration time;
    std::string name; // the event that happens at this time
    int number = 0;
};

struct Animation {
    std::string name;
    Duration length = {};
    std::vector<AnimationKey> keys = {}; // sorted by time
    std::string pose = {};               // the pose that a skeleton shows during the animation
};

// Plays an animation once and reports the keys that it passes.
class Playhead {
public:
    void Start(const Animation& animation, Duration at = {});
    void Stop() { _isOver = true; }

    // Returns the time left over when the animation ends, otherwise null. `onKey` may start another animation or stop
    // this one; the result is then null.
    std::optional<Duration> Advance(Duration passed, const std::function<void(const AnimationKey&)>& onKey);

    Duration Time() const { return _time; }

private:
    const Animation* _animation = nullptr;
    Duration _time;
    std::size_t _nextKey = 0;
    bool _isOver = true;
    int _starts = 0;
};

} // namespace vettle
