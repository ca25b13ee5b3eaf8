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

// One milestone: the free rewards, and below them the premium rewards.
class BossFightRewardTrackItemView : public View {
public:
    void Construct(int index, const BossFightMilestoneData& milestone);
    void Refresh(const BossFightEventModel& boss, int count);

    Event<> premiumRewardClicked; // the player has tapped a reward that needs the premium

private:
    void OnCreated() override;

    Part<Image> _current{this, "current"}; // shown for the next milestone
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

// All milestones of a boss, side by side. Only the visible ones have a cell.
class BossFightRewardsTrackView : public View {
public:
    void Refresh();                       // call it when the player's progress or the event changes
    void FocusMilestone(bool isAnimated); // scrolls to the next milestone, or to the chest if all are reached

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
    Setting<float> _focusMaxScrollSpeed{this, "focusMaxScrollSpeed", 12000}; // 0: no limit
    Part<ScrollView> _scrollRect{this, "scrollRect"};
    Template<BossFightRewardTrackItemView> _item{this, "item"};
    Part<EndlessChestCardView> _endlessChest{this, "endlessChest"}; // after the last milestone
    Part<Button> _leftNavigationButton{this, "leftNavigationButton"};
    Part<Button> _rightNavigationButton{this, "rightNavigationButton"};

    const BossFightRewardsConfig* _config = nullptr; // part of the session's configuration, which outlives this view
    std::map<int, BossFightRewardTrackItemView*> _active;
    std::vector<BossFightRewardTrackItemView*> _pool;
    int _currentMilestone = 0;
    bool _isChestOpen = false;
    LatestTween _focusing;
};

} // namespace vettle
