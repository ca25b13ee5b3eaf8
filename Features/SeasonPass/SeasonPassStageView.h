#pragma once

#include "Features/LiveEvents/SeasonPassEvent.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

class RewardItemViewBase;

// What a stage gives on one of its two tracks.
class SeasonPassRewardsView : public View {
public:
    Event<> clicked; // a tap that does not explain a reward

    void Show(const List<Poly<PlayerReward>>& rewards);
    void RefreshState(bool isCompleted, bool isClaimed, bool isOwned); // owned: the track is the player's

private:
    void OnCreated() override;

    Part<Image> _readyPanel{this, "readyPanel"}; // glows behind what can be claimed
    Part<Button> _rewardButton{this, "rewardButton"};
    Part<View> _rewards{this, "rewards"};
    Part<Image> _chest{this, "chest"}; // in place of more than two
    Part<Image> _claimedPanel{this, "claimedPanel"};
    Part<Image> _lockIcon{this, "lockIcon"};
    Part<Image> _giftIcon{this, "giftIcon", Optional}; // it waits for him

    std::vector<RewardItemViewBase*> _cells;
};

// A stage on the way: free rewards above the ground, those of the pass below.
class SeasonPassStageView : public View {
public:
    Event<Track> rewardClicked;

    void Show(const SeasonPassEventModel& season, StageId id);
    void RefreshState(const SeasonPassEventModel& season, bool isNextClaim); // of all, this one is raised
    StageId Id() const { return _id; }

private:
    void OnCreated() override;
    void ShowCurrent(float share);

    Part<Scenery> _readyLight{this, "readyLight"};
    Part<Scenery> _currentLight{this, "currentLight"}; // breathes
    Part<Image> _line{this, "line"};
    Part<SeasonPassRewardsView> _freeRewards{this, "freeRewards"};
    Part<SeasonPassRewardsView> _premiumRewards{this, "premiumRewards"};
    Part<Image> _plate{this, "plate"};
    Part<Label> _numberText{this, "numberText", Required, "plate"};
    Part<View> _current{this, "current"}; // in its place: the points of this stage are being collected
    Part<Image> _pointsRing{this, "pointsRing", Required, "current"};
    Part<Label> _currentNumberText{this, "currentNumberText", Required, "current"};
    Part<Button> _claimButton{this, "claimButton"};
    Setting<float> _raise{this, "raise", 114}; // of what waits to be claimed

    StageId _id;
    float _height = 0; // of the free rewards
    LatestTween _breathing;
};

// The next stage that is worth the way, and still out of sight.
class SeasonPassNextKeyView : public Button {
public:
    void Show(const SeasonPassEventModel& season, StageId id);
    StageId Id() const { return _id; }

private:
    Part<Label> _stageText{this, "stageText"};
    Part<View> _freeRewards{this, "freeRewards"};
    Part<View> _premiumRewards{this, "premiumRewards"};

    StageId _id{-1, -1};
};

// Cells for what these rewards come to, all of them within the place.
void ShowFittingRewards(const List<Poly<PlayerReward>>& rewards, Node& place);

} // namespace vettle
