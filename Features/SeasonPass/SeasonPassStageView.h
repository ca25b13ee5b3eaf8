#pragma once

#include "Features/LiveEvents/SeasonPassEvent.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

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

    std::vector<RewardItemViewBase*> _cells;
};

// A stage on the way: free rewards above the ground, those of the pass below.
class SeasonPassStageView : public View {
public:
    Event<Track> rewardClicked;

    void Show(const SeasonPassEventModel& season, StageId id);
    void RefreshState(const SeasonPassEventModel& season);
    StageId Id() const { return _id; }

private:
    void OnCreated() override;

    Part<Image> _line{this, "line"};
    Part<SeasonPassRewardsView> _freeRewards{this, "freeRewards"};
    Part<SeasonPassRewardsView> _premiumRewards{this, "premiumRewards"};
    Part<Image> _currentMark{this, "currentMark"}; // the points of this stage are being collected
    Part<Image> _plate{this, "plate"};
    Part<Label> _numberText{this, "numberText", Required, "plate"};

    StageId _id;
};

} // namespace vettle
