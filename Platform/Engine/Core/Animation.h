// Animations as data: a name, a length and the keys that the rules wait for. What they look like is drawn elsewhere.
#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

struct AnimationKey {
    Duration time;
    std::string name; // what is to happen
    int number = 0;
};

struct Animation {
    std::string name;
    Duration length = {};
    std::vector<AnimationKey> keys = {}; // by time
    std::string pose = {};               // of a skeleton: in which it is shown
};

// Goes through an animation once and tells the keys that it passes.
class Playhead {
public:
    void Start(const Animation& animation, Duration at = {});
    void Stop() { _isOver = true; }

    // What is left of the time when it reaches the end. A key may start another animation, which then counts.
    std::optional<Duration> Advance(Duration passed, const std::function<void(const AnimationKey&)>& tell);

    Duration Time() const { return _time; }

private:
    const Animation* _animation = nullptr;
    Duration _time;
    std::size_t _nextKey = 0;
    bool _isOver = true;
    int _starts = 0;
};

} // namespace vettle
