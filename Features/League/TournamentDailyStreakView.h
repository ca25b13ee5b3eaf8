#pragma once

#include "Platform/Engine/UI/Button.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Rewards/RewardItemViewBase.h"

namespace vettle {

// Shows the points that the player has won in battles today. With enough points, the player can claim a reward once a
// day.
class TournamentDailyStreakView : public View {
private:
    void OnCreated() override;
    void OnModelUpdated();
    void Refresh();
    void ShowHint();
    Task<> ClaimAsync();
    Task<> StartProgressionAsync();

    Part<Label> _title{this, "title"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<UiItemDurationComponent> _durationLeftTimer{this, "durationLeftTimer"};
    Part<View> _progress{this, "progress"};
    Part<Image> _progressBar{this, "progressBar", Required, "progress"};
    Part<Label> _progressBarText{this, "progressBarText", Required, "progress"};
    Part<Label> _claimedText{this, "claimedText"};
    Part<Button> _claimButton{this, "claimButton"};
    Part<View> _rewardsContainer{this, "rewardsContainer"};

    std::vector<RewardItemViewBase*> _rewards;
};

} // namespace vettle
