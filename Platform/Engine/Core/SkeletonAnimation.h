// What a skeleton plays: one animation at a time, whose keys drive the battle.
#pragma once

#include "Platform/Engine/Core/Animation.h"
#include "Platform/Engine/Core/Tasks.h"

namespace vettle {

// One animation as it was played.
struct SkeletonEntry {
    std::string name;
    Duration length;
    bool isLooping = false;
    bool isReversed = false; // from its end to its start, without keys
    Event<> completed;       // after each round
    Event<> ended;           // something else is played, or nothing
    Completion<> over;       // either of them
};

class SkeletonAnimation {
public:
    explicit SkeletonAnimation(std::shared_ptr<const std::vector<Animation>> animations);

    // Nothing changes when there is no such animation, and there is no entry.
    std::shared_ptr<SkeletonEntry> Play(std::string_view name, bool isLooping = false);
    void Clear();
    void Advance(Duration passed);

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    Duration Length(std::string_view name) const;                          // 0 when there is none
    const std::shared_ptr<SkeletonEntry>& Entry() const { return _entry; } // of what is played now, or null
    std::string_view Playing() const { return _entry ? std::string_view(_entry->name) : ""; }
    std::string_view Pose() const; // that is shown now; "" without one
    float Share() const;           // of it, from the start of the animation to its end

    float timeScale = 1; // at 0 it holds the pose
    Event<const AnimationKey&> keyReached;

private:
    const Animation* Find(std::string_view name) const;

    std::shared_ptr<const std::vector<Animation>> _animations;
    std::shared_ptr<SkeletonEntry> _entry;
    Playhead _playhead;
};

} // namespace vettle
