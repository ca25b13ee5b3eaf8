// All animations of the game, as the files in Content/Animations list them:
//
//     {"animators": {"Notification": [{"name": "Show", "length": 0.5, "next": "Shown", "keys": [[0.4, "OnShown"]]}]},
//      "skeletons": {"Robot": [{"name": "Shot", "length": 1.2, "keys": [[0.6, "Attack"]]}]},
//      "timelines": {"StarLands": [[0, 0.25, "star", "scale", [2.5, 1], "InQuad"], [0.25, 0, "sparks", "plays", 1]]}}
//
// A state of an animator may also have a layer, a trigger, "loops", "inStep" and "moves", which are rows like those of
// a timeline; without a length it lasts as long as they do. What follows may depend on parameters, the first that is
// set wins: "next": [["New Stats", "HasNewStats"], "Result"]. A key may have a number after its name.
//
// A row of a timeline: start, length, part, property, value, ease. The value is the last one, or the first and the
// last. Properties: alpha, scale, scaleX, scaleY, rotation, x and y (away from the part's place), width, height, fill,
// color; at the start of the row: active, sprite, plays (a particle effect). The ease is OutQuad unless it is named.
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
    std::shared_ptr<const Timeline> FindTimeline(std::string_view name) const;

private:
    std::map<std::string, std::shared_ptr<const AnimatorTable>, std::less<>> _animators;
    std::map<std::string, std::shared_ptr<const std::vector<Animation>>, std::less<>> _skeletons;
    std::map<std::string, std::shared_ptr<const Timeline>, std::less<>> _timelines;
};

} // namespace vettle
