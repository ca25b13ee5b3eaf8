// All animations of the game, as the files in Content/Animations list them:
//
//     {"animators": {"Notification": [{"name": "Show", "length": 0.5, "next": "Shown", "keys": [[0.4, "OnShown"]]}]},
//      "skeletons": {"Robot": [{"name": "Shot", "length": 1.2, "keys": [[0.6, "Attack"]]}]}}
//
// A state of an animator may also have a layer, a trigger, "loops" and "inStep"; a key may have a number after its
// name.
#pragma once

#include "Platform/Engine/Core/AnimatorStates.h"

namespace vettle {

class AnimationLibrary {
public:
    AnimationLibrary() = default;
    explicit AnimationLibrary(const std::string& json);
    static const AnimationLibrary& Current(); // the running game's, read when it is first needed

    // Empty for a name that nobody has animated.
    std::shared_ptr<const AnimatorTable> Animator(std::string_view name) const;
    std::shared_ptr<const std::vector<Animation>> Skeleton(std::string_view name) const;

private:
    std::map<std::string, std::shared_ptr<const AnimatorTable>, std::less<>> _animators;
    std::map<std::string, std::shared_ptr<const std::vector<Animation>>, std::less<>> _skeletons;
};

} // namespace vettle
