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
    // It is wider the more rewards stand here and before it.
    void Construct(const Milestone& milestone, const std::string& icon, int previousRewards);
    // How far the player is on the way from the milestone before.
    void SetProgress(float share, bool isClaimed);
    void ShowPointer(bool isShown, int amount, bool isFinished);
    void SetPurchaseLocked(bool isLocked); // what is ready can be pressed all the same

    Event<> claimClicked;

private:
    std::vector<RewardItemViewBase*> _cells;
    Setting<float> _oneRewardItemSizeDelta{this, "oneRewardItemSizeDelta", 110};
    Part<View> _rewards{this, "rewards"};
    Part<Image> _readyToClaimBackground{this, "readyToClaimBackground"}; // higher than its layout says by the rewards
    Part<Image> _bar{this, "bar"};
    Part<Image> _fill{this, "fill", Required, "bar"};
    Part<Image> _leftIcon{this, "leftIcon"}; // where the track begins
    Part<Image> _amountIcon{this, "amountIcon"};
    Part<Label> _amountText{this, "amountText"};
    Part<Image> _pointer{this, "pointer"};
    Part<Image> _pointerTip{this, "pointerTip", Required, "pointer"};
    Part<Label> _pointerText{this, "pointerText", Required, "pointer"};
    Part<Button> _claimButton{this, "claimButton"};
    Part<Image> _purchaseLockHolder{this, "purchaseLockHolder"};
};

// Milestones side by side: how far the player is, what each brings, and a button on those that he can claim. It changes
// nothing itself: whoever shows it claims, and refreshes it.
class MilestonesTrack : public View {
public:
    void Construct(const std::vector<Milestone>& milestones, const std::string& icon); // in place of the last ones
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
