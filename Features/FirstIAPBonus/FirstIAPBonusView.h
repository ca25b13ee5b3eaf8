// The bonus for the player's first purchase with money: a robot, piece by piece. The shop's section and the promotion
// share this view.
#pragma once

#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/List.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/RobotSetView.h"

namespace vettle {

class FirstIAPBonusStepItem : public View {
public:
    void Construct(int index, const List<Poly<PlayerReward>>& rewards);
    void Refresh(FirstIAPBonusStepState state, std::optional<ModelDuration> untilClaim);

    Event<> claimClicked; // raised only if the step is ready

private:
    int _index = 0;
    std::optional<FirstIAPBonusStepState> _state;
    std::vector<RewardItemViewBase*> _cells;
    Part<View> _rewards{this, "rewards"};
    Part<Image> _delimiter{this, "delimiter"};
    Part<Button> _claimButton{this, "claimButton"}; // shows the day, the countdown or "Claim"
};

class FirstIAPBonusView : public View {
public:
    // `claim` runs when the player taps a step that is ready; without it, steps can't be claimed. Returns false and
    // logs an error if there is no bonus.
    bool Show(std::function<void()> claim = {});

    Event<> redirectionClicked;

private:
    void OnCreated() override;
    void OnUpdate() override;
    void RefreshTexts() const;

    std::vector<FirstIAPBonusStepItem*> _steps;
    std::optional<std::pair<bool, bool>> _stage; // whether the bonus is active, and whether all steps are claimed
    Part<RobotSetView> _robotView{this, "robotView"};
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<ScrollView> _rewardsView{this, "rewardsView"};
    Part<Button> _redirectionButton{this, "redirectionButton"};
};

} // namespace vettle
