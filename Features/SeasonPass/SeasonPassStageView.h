#pragma once

#include "Features/LiveEvents/SeasonPassEvent.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

class RewardItemViewBase;

// The rewards of a stage on one of its two tracks.
class SeasonPassRewardsView : public View {
public:
    Event<> clicked; // a tap that does not explain a reward

    void Show(const List<Poly<PlayerReward>>& rewards);
    void RefreshState(bool isCompleted, bool isClaimed, bool isOwned); // `isOwned`: the player has this track

private:
    void OnCreated() override;

    Part<Image> _readyPanel{this, "readyPanel"}; // behind rewards that can be claimed
    Part<Button> _rewardButton{this, "rewardButton"};
    Part<View> _rewards{this, "rewards"};
    Part<Image> _chest{this, "chest"}; // replaces more than two rewards
    Part<Image> _claimedPanel{this, "claimedPanel"};
    Part<Image> _lockIcon{this, "lockIcon"};
    Part<Image> _giftIcon{this, "giftIcon", Absent}; // shown when the rewards can be claimed

    std::vector<RewardItemViewBase*> _cells;
};

// A stage of the season: free rewards above the ground, those of the premium below.
class SeasonPassStageView : public View {
public:
    Event<Track> rewardClicked;

    void Show(const SeasonPassEventModel& season, StageId id);
    // `isNextClaim` is true for the first stage with free rewards to claim.
    void RefreshState(const SeasonPassEventModel& season, bool isNextClaim);
    StageId Id() const { return _id; }

private:
    void OnCreated() override;
    void ShowCurrent(float share);

    Part<Scenery> _readyLight{this, "readyLight"};
    Part<Scenery> _currentLight{this, "currentLight"}; // pulsates
    Part<Image> _line{this, "line"};
    Part<SeasonPassRewardsView> _freeRewards{this, "freeRewards"};
    Part<SeasonPassRewardsView> _premiumRewards{this, "premiumRewards"};
    Part<Image> _plate{this, "plate"};
    Part<Label> _numberText{this, "numberText", Required, "plate"};
    Part<View> _current{this, "current"}; // replaces the plate of the current stage
    Part<Image> _pointsRing{this, "pointsRing", Required, "current"};
    Part<Label> _currentNumberText{this, "currentNumberText", Required, "current"};
    Part<Button> _claimButton{this, "claimButton"};
    Setting<float> _raise{this, "raise", 114}; // how far rewards that can be claimed are raised

    StageId _id;
    float _height = 0; // of the free rewards
    LatestTween _breathing;
};

// The next key stage that is not visible yet, with its rewards.
class SeasonPassNextKeyView : public Button {
public:
    void Show(const SeasonPassEventModel& season, StageId id);
    StageId Id() const { return _id; }
    void Forget() { _id = {-1, -1}; } // the next `Show` shows the rewards anew

private:
    Part<Label> _stageText{this, "stageText"};
    Part<View> _freeRewards{this, "freeRewards"};
    Part<View> _premiumRewards{this, "premiumRewards"};

    StageId _id{-1, -1};
};

// Fills `place` with cells for the rewards. Equal rewards are added up.
void ShowTotalRewards(const List<Poly<PlayerReward>>& rewards, Node& place);

} // namespace vettle
