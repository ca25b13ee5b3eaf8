// The changes after a completed level, kept until the map shows them, and the order in which it does.
#pragma once

#include "Platform/Engine/Core/Tasks.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Services/Map/Campaign.h"

namespace vettle {

// The recorded result of a completed level.
struct PveLevelCompletionResult {
    int completedLevel = 0;
    int completedProgress = 0; // stars of this completion, not necessarily the best result
    bool isNewLevel = false;   // completed for the first time at this difficulty
    int totalProgress = 0;     // all stars of the sector at this difficulty, including the new ones
    int progressDelta = 0;     // new stars
    LevelDifficulty difficulty{};
    MapSectorType mapType{};
    List<Poly<PlayerReward>> rewards = Empty;
};

enum class MapAnimation {
    LevelCompleted,
    LevelUnlock,
    NewStars,
    ProgressBar,
    MilestoneReward,
    DifficultyUnlock,
    LocationUnlock,
};

struct DueMapAnimation {
    MapAnimation animation{};
    int place = 0; // the number of the level or milestone; 0 if there is none
    int stars = 0; // of the level, or the number of new stars
    CurrencyData reward = {};
    LevelDifficulty difficulty{};
};

// Plays the animations that views have added. Animations of equal order run at the same time, and each group waits for
// the previous one.
class AnimationsController : public Service {
public:
    using Play = std::function<Task<>(CancelToken)>;

    // Keeps the animation until it has played, `Clear` is called or its view is destroyed.
    void Add(MapAnimation animation, Handle<Node> view, Play play);
    void Clear(); // cancels running animations, which then jump to their end
    void ExecuteAnimations();

    Event<> onCleared; // views whose animation has not played yet show its final state

private:
    struct Animator {
        int order;
        Handle<Node> view;
        Play play;
    };

    Task<> ExecuteAsync(std::vector<Animator> animators, CancelToken token);

    std::vector<Animator> _animators;
    CancelSource _playing;
};

class MapAnimationsContainer : public Service {
public:
    AnimationsController controller;

    // Replaces the animations of the previous completion.
    void Setup(const PveLevelCompletionResult& completed, const MilestoneReward* milestone, const Campaign& campaign);
    void ClearSequence() { _due.clear(); }
    void ClearAll(); // also cancels running animations

    // Finds the first animation of this type, at `place` if it is given. Null: there is nothing to show.
    const DueMapAnimation* Find(MapAnimation animation, std::optional<int> place = {}) const;

private:
    std::vector<DueMapAnimation> _due;
};

} // namespace vettle
