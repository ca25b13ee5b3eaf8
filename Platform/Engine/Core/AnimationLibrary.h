// All animations of the game, read from the files in Content/Animations:
//
//     {"animators": {"Notification": [{"name": "Show", "length": 0.5, "next": "Shown", "keys": [[0.4, "OnShown"]]}]},
//      "skeletons": {"Robot": [{"name": "Shot", "length": 1.2, "pose": "Shoot", "keys": [[0.6, "Attack"]]}]},
//      "timelines": {"StarLands": [[0, 0.25, "star", "scale", [2.5, 1], "InQuad"], [0.25, 0, "sparks", "plays", 1]]}}
//
// A state of an animator can also have "layer", "trigger", "loops", "inStep" and "moves". The moves are rows like those
// of a timeline; without "length", the state lasts as long as its moves. "next" can list several states with a
// parameter each, and the first one whose parameter is set follows: [["New Stats", "HasNewStats"], "Result"]. A key can
// have a number after its name.
//
// A row of a timeline contains: start, length, part, property, value, ease. The value is the end value, or a list of
// the start and the end value. These properties change over time: alpha, scale, scaleX, scaleY, rotation, swing (a slow
// rotation that is painted only when it has visibly moved), x and y (relative to the part's position), width, height,
// fill, color. These change at the start of the row: active, sprite, plays (a particle effect). The default ease is
// OutQuad.
#pragma once

#include "Platform/Engine/Core/AnimatorStates.h"

namespace vettle {

class AnimationLibrary {
public:
    AnimationLibrary() = default;
    explicit AnimationLibrary(const std::string& json);
    static const AnimationLibrary& Current(); // of the running game; loads the files at the first call

    // These return an empty table for an unknown name.
    std::shared_ptr<const AnimatorTable> Animator(std::string_view name) const;
    std::shared_ptr<const std::vector<Animation>> Skeleton(std::string_view name) const;
    std::shared_ptr<const Timeline> FindTimeline(std::string_view name) const;

private:
    std::map<std::string, std::shared_ptr<const AnimatorTable>, std::less<>> _animators;
    std::map<std::string, std::shared_ptr<const std::vector<Animation>>, std::less<>> _skeletons;
    std::map<std::string, std::shared_ptr<const Timeline>, std::less<>> _timelines;
};

} // namespace vettle
