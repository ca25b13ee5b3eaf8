// Who buys something for money for the first time gets a robot, piece by piece. The shop's section and the promotion
// show the same.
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

    Event<> claimClicked; // it is ready

private:
    int _index = 0;
    std::optional<FirstIAPBonusStepState> _state;
    std::vector<RewardItemViewBase*> _cells;
    Part<View> _rewards{this, "rewards"};
    Part<Image> _delimiter{this, "delimiter"};
    Part<Button> _claimButton{this, "claimButton"}; // its name, its countdown, or what to press
};

class FirstIAPBonusView : public View {
public:
    // False, and a word in the log, without a bonus.
    bool Show(std::function<void()> claim = {}); // none: it is only looked at

    Event<> redirectionClicked;

private:
    void OnCreated() override;
    void OnUpdate() override;
    void RefreshTexts() const;

    std::vector<FirstIAPBonusStepItem*> _steps;
    std::optional<std::pair<bool, bool>> _stage; // whether it has begun, and is over
    Part<RobotSetView> _robotView{this, "robotView"};
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<ScrollView> _rewardsView{this, "rewardsView"};
    Part<Button> _redirectionButton{this, "redirectionButton"};
};

} // namespace vettle
