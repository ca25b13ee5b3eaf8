#pragma once

#include "Features/Robots/Artifacts/ArtifactStatItem.h"
#include "Features/Robots/Artifacts/ArtifactUpgradeProgressView.h"
#include "Platform/Engine/UI/Button.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/RarityRays.h"

namespace vettle {

struct ArtifactUpgradeScreenPopupPayload {
    ArtifactUpgradeResultData data;
};

// Shows the result of an artifact's upgrade step by step: the level, the main characteristic, new characteristics,
// upgraded ones, and then a summary. The first tap skips to the summary, the next one closes the pop-up.
class ArtifactUpgradeScreenPopup : public PopupViewBase<ArtifactUpgradeScreenPopupPayload> {
public:
    enum Step { Level, MainStat, NewStats, UpgradedStats, Result, StepCount }; // values of the animator's keys

private:
    void DoInitialize() override;
    Task<> DoShowFirstTimeAnimationAsync() override;
    Task<> DoShowFromQueueAnimationAsync() override;

    void Play(bool skipsToResult);
    void CreateItems();
    void AddItem(Step step, Node& parent, const ArtifactUpgradeAdditionalStat& stat);
    void StopSteps();

    void OnStepContent(Step step);
    void OnPausePoint(Step step);
    Task<> PlayStepAsync(Step step);
    Task<> CountLevelAsync();
    Task<> ShowItemsAsync(Step step);

    void OnTap();
    void SkipToResult();
    Task<> FinishAsync();

    std::array<std::vector<ArtifactStatItem*>, StepCount> _items;
    std::array<Running, StepCount> _runningSteps;
    std::vector<Running> _itemAnimations;
    LatestTween _levelCounting;
    std::optional<Step> _pausedAt;
    bool _isInResult = false;
    bool _isFinishing = false;

    Setting<float> _itemAppearInterval{this, "itemAppearInterval", 0.25f}; // in seconds
    Part<RarityRays> _rays{this, "rays"};
    Part<Label> _artifactNameText{this, "artifactNameText"};
    Part<ArtifactUpgradeProgressView> _progressView{this, "progressView"}; // towards the next level
    Part<Image> _rarityTile{this, "rarityTile"};
    Part<Image> _art{this, "art"};
    Part<View> _levelPage{this, "levelPage"};
    Part<Label> _levelText{this, "levelText", Required, "levelPage"};
    Part<View> _mainStatPage{this, "mainStatPage"};
    Part<Image> _mainStatIcon{this, "mainStatIcon", Required, "mainStatPage"};
    Part<Label> _mainStatNameText{this, "mainStatNameText", Required, "mainStatPage"};
    Part<ArtifactNumber> _mainStatValueText{this, "mainStatValueText", Required, "mainStatPage"};
    Part<Label> _mainStatIncreaseText{this, "mainStatIncreaseText", Required, "mainStatPage"};
    Part<View> _newStatsPage{this, "newStatsPage"};
    Part<View> _newStatsItems{this, "newStatsItems", Required, "newStatsPage"};
    Part<View> _upgradedStatsPage{this, "upgradedStatsPage"};
    Part<View> _upgradedStatsItems{this, "upgradedStatsItems", Required, "upgradedStatsPage"};
    Part<View> _resultPage{this, "resultPage"};
    Part<Label> _previousLevelText{this, "previousLevelText", Required, "resultPage"};
    Part<Label> _finalLevelText{this, "finalLevelText", Required, "resultPage"};
    Part<Image> _resultStatIcon{this, "resultStatIcon", Required, "resultPage"};
    Part<Label> _resultStatNameText{this, "resultStatNameText", Required, "resultPage"};
    Part<Label> _resultStatValueText{this, "resultStatValueText", Required, "resultPage"};
    Part<Label> _resultStatIncreaseText{this, "resultStatIncreaseText", Required, "resultPage"};
    Part<View> _resultItems{this, "resultItems", Required, "resultPage"};
    Part<Button> _tapToContinueButton{this, "tapToContinueButton"};
    Template<ArtifactStatItem> _item{this, "item"};
    Part<Animator> _animator{this, "animator"};
};

} // namespace vettle
