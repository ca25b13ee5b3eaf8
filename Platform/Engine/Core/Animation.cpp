#include "Platform/Engine/Core/Animation.h"

namespace vettle {

void Playhead::Start(const Animation& animation, Duration at) {
    _animation = &animation;
    _time = at;
    _nextKey = static_cast<std::size_t>(std::ranges::lower_bound(animation.keys, at, {}, &AnimationKey::time) -
                                        animation.keys.begin());
    _isOver = false;
    ++_starts;
}

std::optional<Duration> Playhead::Advance(Duration passed, const std::function<void(const AnimationKey&)>& onKey) {
    if (_isOver) return std::nullopt;
    _time += passed;
    const int start = _starts;
    while (_nextKey < _animation->keys.size() && _animation->keys[_nextKey].time <= _time) {
        onKey(_animation->keys[_nextKey++]);
        if (_starts != start || _isOver) return std::nullopt;
    }
    if (_time < _animation->length) return std::nullopt;
    _isOver = true;
    return std::exchange(_time, _animation->length) - _animation->length;
}

} // namespace vettle
