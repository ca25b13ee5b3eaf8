#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/List.h"
#include "UI/Rewards/ItemViewModel.h"

namespace vettle {

class RewardItemViewBase;

struct Milestone {
    int requiredAmount = 0;
    List<Poly<PlayerReward>> rewards = Empty;
};

class MilestoneItemView : public View {
public:
    // The view becomes wider with the number of its own rewards and of the previous milestone's.
    void Construct(const Milestone& milestone, const std::string& icon, int previousRewards);
    // `share` is the progress from the previous milestone to this one.
    void SetProgress(float share, bool isClaimed);
    void ShowPointer(bool isShown, int amount, bool isFinished);
    void SetPurchaseLocked(bool isLocked); // milestones that are ready to claim can still be pressed

    Event<> claimClicked;

private:
    std::vector<RewardItemViewBase*> _cells;
    Setting<float> _oneRewardItemSizeDelta{this, "oneRewardItemSizeDelta", 110};
    Part<View> _rewards{this, "rewards"};
    // higher than in the layout, to cover the rewards
    Part<Image> _readyToClaimBackground{this, "readyToClaimBackground"};
    Part<Image> _bar{this, "bar"};
    Part<Image> _fill{this, "fill", Required, "bar"};
    Part<Image> _leftIcon{this, "leftIcon"}; // visible at the start of the track
    Part<Image> _amountIcon{this, "amountIcon"};
    Part<Label> _amountText{this, "amountText"};
    Part<Image> _pointer{this, "pointer"};
    Part<Image> _pointerTip{this, "pointerTip", Required, "pointer"};
    Part<Label> _pointerText{this, "pointerText", Required, "pointer"};
    Part<Button> _claimButton{this, "claimButton"};
    Part<Image> _purchaseLockHolder{this, "purchaseLockHolder"};
};

// Shows milestones side by side, with the player's progress, the rewards and a button to claim them. The owner of the
// track claims the rewards and then refreshes the track.
class MilestonesTrack : public View {
public:
    // replaces the previous milestones
    void Construct(const std::vector<Milestone>& milestones, const std::string& icon);
    void CenterOn(int milestone);
    void RefreshMilestones(int amount, const std::set<int>& claimed, bool isCenterScreenRequired = false);
    void SetPurchaseLocked(bool isLocked);

    Event<int> onMilestoneClaimClick;

private:
    std::vector<Milestone> _milestones;
    std::vector<MilestoneItemView*> _items;
    Part<ScrollView> _list{this, "list"};
    Template<MilestoneItemView> _milestone{this, "milestone"};
};

} // namespace vettle
