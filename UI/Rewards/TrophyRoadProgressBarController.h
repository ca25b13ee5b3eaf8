#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class SharedGameConfig;

// The player's progress from one level to the next.
struct LevelProgress {
    int level = 0;
    int nextLevel = 0;  // the same as `level` if that is the last one
    int experience = 0; // gained since the level was reached
    int target = 0;     // needed from this level to the next

    static LevelProgress Of(const SharedGameConfig& config, int experience);
    float Share() const; // 1 at the last level
};

// Shows a gain of experience: the bar starts at the old value and fills level by level. The player already has the
// experience.
//     _experienceBar->Construct(gained);
//     co_await _experienceBar->StartAnimationAsync();
//     if (_experienceBar->IsLevelUp()) ...
class TrophyRoadProgressBarController : public View {
public:
    void Construct(int gainedExperience);
    bool IsLevelUp() const { return _before.level < _after.level; }
    int PlayerLevelBefore() const { return _before.level; }
    int PlayerLevelAfter() const { return _after.level; }

    Task<> StartAnimationAsync();
    void CompleteAnimation() { _animation.Complete(); } // jumps to the end

private:
    void OnDisabled() override { _animation.Kill(); }
    Motion Appear();
    Motion FillTo(float share, int target, Duration length);
    void AddPlainGain(Sequence& all);
    void AddLevelUps(Sequence& all);
    void ShowProgress(int experience, int target);

    LevelProgress _before, _after;
    LatestTween _animation;
    Setting<float> _appearDuration{this, "appearDuration", 0.9f}; // in seconds
    Setting<float> _movingFillDuration{this, "movingFillDuration", 0.25f};
    Setting<float> _settledFadeDuration{this, "settledFadeDuration", 0.9f};
    Setting<float> _partialLevelUpDurationMin{this, "partialLevelUpDurationMin", 0.5f};
    Setting<float> _levelUpScaleFactor{this, "levelUpScaleFactor", 1.2f};
    Part<View> _progressBar{this, "progressBar"};
    Part<Image> _movingFill{this, "movingFill", Required, "progressBar"};
    Part<Image> _settledFill{this, "settledFill", Required, "progressBar"};
    Part<Label> _experienceProgressText{this, "experienceProgressText"};
    Part<Label> _nextLevelText{this, "nextLevelText"};
    Part<Label> _reachedLevelText{this, "reachedLevelText"}; // appears at each new level
};

} // namespace vettle
