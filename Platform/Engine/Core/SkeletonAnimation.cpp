#include "Platform/Engine/Core/SkeletonAnimation.h"

namespace vettle {

SkeletonAnimation::SkeletonAnimation(std::shared_ptr<const std::vector<Animation>> animations)
    : _animations(std::move(animations)) {}

const Animation* SkeletonAnimation::Find(std::string_view name) const {
    const auto found = std::ranges::find(*_animations, name, &Animation::name);
    return found == _animations->end() ? nullptr : &*found;
}

Duration SkeletonAnimation::Length(std::string_view name) const {
    const Animation* animation = Find(name);
    return animation ? animation->length : Duration();
}

std::string_view SkeletonAnimation::Pose() const {
    const Animation* const animation = _entry ? Find(_entry->name) : nullptr;
    return animation ? std::string_view(animation->pose) : "";
}

float SkeletonAnimation::Share() const {
    if (!_entry) return 0;
    const float share = _entry->length > Duration() ? ToSeconds(_playhead.Time()) / ToSeconds(_entry->length) : 1;
    return _entry->isReversed ? 1 - share : share;
}

std::shared_ptr<SkeletonEntry> SkeletonAnimation::Play(std::string_view name, bool isLooping) {
    const Animation* animation = Find(name);
    if (!animation) return nullptr;
    Clear();
    _playhead.Start(*animation);
    _entry = std::make_shared<SkeletonEntry>();
    _entry->name = name;
    _entry->length = animation->length;
    _entry->isLooping = isLooping;
    return _entry;
}

void SkeletonAnimation::Clear() {
    _playhead.Stop();
    const auto ended = std::exchange(_entry, nullptr);
    if (!ended) return;
    ended->over.Complete();
    ended->ended.Raise();
}

void SkeletonAnimation::Advance(Duration passed) {
    std::optional<Duration> left = Duration(passed * static_cast<double>(timeScale));
    if (timeScale == 0) return;
    while (left && _entry) {
        const auto entry = _entry;
        left = _playhead.Advance(*left, [&](const AnimationKey& key) {
            if (!entry->isReversed) keyReached.Raise(key);
        });
        if (!left) return;
        if (entry->isLooping && entry->length > Duration())
            _playhead.Start(*Find(entry->name));
        else
            left.reset();
        entry->over.Complete();
        entry->completed.Raise(); // a listener may play another animation
        if (_entry != entry) return;
    }
}

} // namespace vettle
