#include "UI/Rewards/TrophyRoadProgressBarController.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Items/ShowEither.h"

namespace vettle {

static int RequirementOf(const SharedGameConfig& config, int level) {
    const TrophyRoadLevelConfig* const row = config.trophyRoadLevels.Find(level);
    return row ? row->experience : 0;
}

LevelProgress LevelProgress::Of(const SharedGameConfig& config, int experience) {
    LevelProgress progress;
    progress.level = GetLevelByExperience(config, experience);
    progress.nextLevel = std::clamp(progress.level + 1, GameConfig::MinPlayerLevel, GetMaxLevel(config));
    const int reached = RequirementOf(config, progress.level);
    progress.experience = experience - reached;
    progress.target = RequirementOf(config, progress.nextLevel) - reached;
    return progress;
}

float LevelProgress::Share() const { return ShareOf(experience, target); }

void TrophyRoadProgressBarController::Construct(int gainedExperience) {
    const PlayerModel& player = Services().backend.Player();
    const int experience = player.TrophyRoad().currentPlayerExperience;
    _before = LevelProgress::Of(player.Config(), experience - gainedExperience);
    _after = LevelProgress::Of(player.Config(), experience);
    _movingFill->fillAmount = _settledFill->fillAmount = _before.Share();
    _progressBar->scale = Vector3(0, 1, 1); // hidden until `Appear`
    _experienceProgressText->group.alpha = 0;
    _nextLevelText->text = std::to_string(_before.nextLevel);
    ShowEither(*_reachedLevelText, *_nextLevelText, false);
    ShowProgress(_before.experience, _before.target);
}

void TrophyRoadProgressBarController::ShowProgress(int experience, int target) {
    _experienceProgressText->text = GetFormattedProgressText(experience, target);
}

Task<> TrophyRoadProgressBarController::StartAnimationAsync() {
    AudioService& audio = Services().audio;
    Sequence all;
    all.Pause(Seconds(_appearDuration / 2));
    all.Call([&audio] { audio.PlaySound(GameSound::TrophyRoadProgressBarAppear); });
    all.Append(Appear());
    all.Call([&audio] { audio.PlaySound(GameSound::TrophyRoadProgressBarLoop, {.isLooping = true}); });
    IsLevelUp() ? AddLevelUps(all) : AddPlainGain(all);
    const auto stopLoop = [&audio] {
        for (const AudioContainer& sound : audio.GetStaticData()[GameSound::TrophyRoadProgressBarLoop])
            audio.StopSound(sound.name);
    };
    _animation.Start(all, {.onEnded = stopLoop, .boundTo = TargetOf(*this)});
    return _animation.Ended();
}

Motion TrophyRoadProgressBarController::Appear() {
    const Duration length = Seconds(_appearDuration / 2);
    Sequence appearance;
    appearance.Append(MoveAxis(*_progressBar, _progressBar->scale, &Vector3::x, 1, length).With(Ease::InOutQuad));
    appearance.Join(FadeTo(*_experienceProgressText, 1, length));
    return appearance;
}

// The number follows the bar.
Motion TrophyRoadProgressBarController::FillTo(float share, int target, Duration length) {
    return ChangeTo([this] { return _movingFill->fillAmount.Get(); }, share, length,
                    [this, target](float now) {
                        _movingFill->fillAmount = now;
                        ShowProgress(RoundedHalfToEven(now * static_cast<float>(target)), target);
                    });
}

void TrophyRoadProgressBarController::AddPlainGain(Sequence& all) {
    all.Append(FillTo(_after.Share(), _after.target, Seconds(_movingFillDuration)).With(Ease::InOutQuad));
    all.Append(Move(*_settledFill, _settledFill->fillAmount, _after.Share(), Seconds(_settledFadeDuration)));
}

void TrophyRoadProgressBarController::AddLevelUps(Sequence& all) {
    // 0 if the player has reached the last level from the one before
    const int steps = _after.nextLevel - _before.nextLevel;
    const Duration step = Seconds(std::clamp(_settledFadeDuration / static_cast<float>(steps + 1),
                                             _partialLevelUpDurationMin.Get(), _settledFadeDuration.Get()));
    const SharedGameConfig& config = Services().backend.Player().Config();
    for (int level = _before.level; level < _before.level + steps; ++level) {
        const int span = RequirementOf(config, level + 1) - RequirementOf(config, level);
        all.Append(FillTo(1, span, step).With(Ease::InOutQuad));
        all.Call([this, level] {
            _reachedLevelText->text = _nextLevelText->text = std::to_string(level + 1);
            ShowEither(*_reachedLevelText, *_nextLevelText, true);
        });
        all.Append(ScaleTo(*_reachedLevelText, _levelUpScaleFactor, step / 2));
        all.Append(ScaleTo(*_reachedLevelText, 1, step / 2));
        all.Call([this, level] {
            ShowEither(*_reachedLevelText, *_nextLevelText, false);
            _nextLevelText->text = std::to_string(level + 2);
            _movingFill->fillAmount = _settledFill->fillAmount = 0;
        });
    }
    all.Call([this] {
        _nextLevelText->text = std::to_string(_after.nextLevel);
        _movingFill->fillAmount = _settledFill->fillAmount = 0;
    });
    all.Append(FillTo(_after.Share(), _after.target, Seconds(_movingFillDuration)));
    all.Call([this] {
        _settledFill->fillAmount = _after.Share();
        ShowProgress(_after.experience, _after.target); // the experience may exceed the last level
    });
}

} // namespace vettle
