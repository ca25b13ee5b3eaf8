#pragma once

#include "Features/Battle/SelectionRobotWindowBase.h"
#include "Features/Robots/RewardsPanelComponent.h"

namespace vettle {

// The selection of robots before a level of the campaign.
class SagaSelectionRobotWindow : public SelectionRobotWindowBase {
private:
    void OnStateOpening() override;
    Task<> ConfirmSelectionAsync() override;
    bool IsSkipBattlePossible() const override;
    Task<> SkipBattleAsync() override;
    bool CloseTopPanel() override;
    void OnBackButtonClicked() override;
    void OnHomeButton() override;
    void AskToLeaveFor(SceneName scene, const char* question);

    Part<Button> _infoButton{this, "infoButton"};
    Part<RewardsPanelComponent> _rewardsPanelComponent{this, "rewardsPanelComponent"};
};

} // namespace vettle
