// What a completed level has changed, kept until the map is seen again, and the order in which it is shown there.
#pragma once

#include "Platform/Engine/Core/Tasks.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Services/Map/Campaign.h"

namespace vettle {

// A completion of a level that has been recorded.
struct PveLevelCompletionResult {
    int completedLevel = 0;
    int completedProgress = 0; // stars of this time, which need not be the best
    bool isNewLevel = false;   // at this difficulty
    int totalProgress = 0;     // of the sector at this difficulty, with these
    int progressDelta = 0;     // stars that are new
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
    int place = 0; // the level or the milestone where it is shown, if it has one
    int stars = 0; // of the level, or gained
    CurrencyData reward = {};
    LevelDifficulty difficulty{};
};

// Plays what views have added: those of equal order at the same time, each group after the one before.
class AnimationsController : public Service {
public:
    using Play = std::function<Task<>(CancelToken)>;

    // Until it has been played, dropped, or its view is gone.
    void Add(MapAnimation animation, Handle<Node> view, Play play);
    void Clear(); // a running play jumps to its end
    void ExecuteAnimations();

    Event<> onCleared; // whoever still waits shows how it ends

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

    // In place of those of the completion before.
    void Setup(const PveLevelCompletionResult& completed, const MilestoneReward* milestone, const Campaign& campaign);
    void ClearSequence() { _due.clear(); }
    void ClearAll(); // what waits, and what plays

    // The first of its kind, at that place if one is given. Null when nothing is to be shown.
    const DueMapAnimation* Find(MapAnimation animation, std::optional<int> place = {}) const;

private:
    std::vector<DueMapAnimation> _due;
};

} // namespace vettle
