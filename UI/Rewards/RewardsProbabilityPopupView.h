#pragma once

#include "Platform/Values/EpochTime.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardChanceList.h"

namespace vettle {

struct RewardsProbabilityPopupPayload {
    std::vector<WeightedReward> rewards;
    bool autoCloseOnSessionRenew = false;
    int randomAmount = 0; // the number of rewards in each `randomDuration`; 0 hides the description
    ModelDuration randomDuration = {};
};

// All possible rewards of a random draw, the most probable first. With tabs for the types of modules.
class RewardsProbabilityPopupView : public PopupViewBase<RewardsProbabilityPopupPayload> {
private:
    void DoInitialize() override;
    void ShowTabs();
    void SelectTab(int tab);

    Part<Label> _title{this, "title"};
    Part<Label> _descriptionText{this, "descriptionText"};
    PartList<TwoStatesButton> _tabs{this, "tabs", 8};
    Part<RewardChanceList> _items{this, "items"};
    Part<Button> _closeButton{this, "closeButton"};
};

PopupHandle<RewardsProbabilityPopupView> ShowChanceTable(RewardsProbabilityPopupPayload payload);

} // namespace vettle
