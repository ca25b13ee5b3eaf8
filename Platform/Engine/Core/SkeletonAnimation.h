// Plays the animations of a skeleton, one at a time. Their keys drive the battle.
#pragma once

#include "Platform/Engine/Core/Animation.h"
#include "Platform/Engine/Core/Tasks.h"

namespace vettle {

// One playback of an animation.
struct SkeletonEntry {
    std::string name;
    Duration length;
    bool isLooping = false;
    bool isReversed = false; // plays backwards and reports no keys
    Event<> completed;       // after each repetition
    Event<> ended;           // another animation replaced it, or it was cleared
    Completion<> over;       // completes at the first of these events
};

class SkeletonAnimation {
public:
    explicit SkeletonAnimation(std::shared_ptr<const std::vector<Animation>> animations);

    // Returns null and changes nothing if the animation does not exist.
    std::shared_ptr<SkeletonEntry> Play(std::string_view name, bool isLooping = false);
    void Clear();
    void Advance(Duration passed);

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    Duration Length(std::string_view name) const;                          // 0 if it does not exist
    const std::shared_ptr<SkeletonEntry>& Entry() const { return _entry; } // the current playback, or null
    std::string_view Playing() const { return _entry ? std::string_view(_entry->name) : ""; }
    std::string_view Pose() const; // current pose; "" if there is none
    float Share() const;           // current position in the animation, from 0 to 1

    float timeScale = 1; // 0 holds the pose
    Event<const AnimationKey&> keyReached;

private:
    const Animation* Find(std::string_view name) const;

    std::shared_ptr<const std::vector<Animation>> _animations;
    std::shared_ptr<SkeletonEntry> _entry;
    Playhead _playhead;
};

} // namespace vettle
