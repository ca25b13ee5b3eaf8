#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Rewards/EndlessChest.h"

namespace vettle {

class RewardItemViewBase;
struct BossFightEventModel;
struct BossFightMilestoneData;
struct BossFightRewardsConfig;

// One milestone: what it brings everybody, and below that what it brings hunters.
class BossFightRewardTrackItemView : public View {
public:
    void Construct(int index, const BossFightMilestoneData& milestone);
    void Refresh(const BossFightEventModel& boss, int count);

    Event<> premiumRewardClicked; // one that waits for the premium

private:
    void OnCreated() override;

    Part<Image> _current{this, "current"}; // the player works towards it
    Part<View> _freeRewards{this, "freeRewards"};
    Part<View> _premiumRewards{this, "premiumRewards"};
    Part<Image> _progress{this, "progress"};
    Part<Image> _progressFill{this, "progressFill", Required, "progress"};
    Part<Image> _medal{this, "medal"};
    Part<Label> _milestoneText{this, "milestoneText", Required, "medal"};
    Part<Image> _premiumLock{this, "premiumLock"};
    Part<Button> _premiumRewardButton{this, "premiumRewardButton"};

    int _index = 0;
    std::vector<RewardItemViewBase*> _freeCells, _premiumCells;
};

// All milestones of a boss side by side. Only those in sight exist.
class BossFightRewardsTrackView : public View {
public:
    void Refresh();                       // what the player has reached, or another event
    void FocusMilestone(bool isAnimated); // the next one, or the chest behind them all

    Event<> premiumRewardClicked;

private:
    void OnCreated() override;
    void Construct(const BossFightRewardsConfig* config);
    void UpdateWindow();
    void ShowNavigation();
    BossFightRewardTrackItemView& Acquire();
    void ScrollTo(float x);
    float ItemLeft(int index) const { return _contentLeftPadding + _stride * static_cast<float>(index); }
    float ContentX() const;

    Setting<float> _stride{this, "stride", 226};
    Setting<float> _contentLeftPadding{this, "contentLeftPadding", 0};
    Setting<float> _contentRightPadding{this, "contentRightPadding", 0};
    Setting<float> _focusScrollSpeedPerItem{this, "focusScrollSpeedPerItem", 800};
    Setting<float> _focusMaxScrollSpeed{this, "focusMaxScrollSpeed", 12000};
    Part<ScrollView> _scrollRect{this, "scrollRect"};
    Template<BossFightRewardTrackItemView> _item{this, "item"};
    Part<EndlessChestCardView> _endlessChest{this, "endlessChest"}; // behind the last one
    Part<Button> _leftNavigationButton{this, "leftNavigationButton"};
    Part<Button> _rightNavigationButton{this, "rightNavigationButton"};

    const BossFightRewardsConfig* _config = nullptr; // of the session: it keeps its rows
    std::map<int, BossFightRewardTrackItemView*> _active;
    std::vector<BossFightRewardTrackItemView*> _pool;
    int _currentMilestone = 0;
    bool _isChestOpen = false;
    LatestTween _focusing;
};

} // namespace vettle
