#pragma once

#include "Features/Battle/SelectionRobotWindowBase.h"

namespace vettle {

// The selection of robots before a battle in a tower. The back and home buttons both lead to the tower's menu.
class TowerSelectionRobotWindow : public SelectionRobotWindowBase {
public:
    void AutoSetUpUnits() override;

private:
    void OnStateOpening() override;
    Task<> ConfirmSelectionAsync() override;
    bool IsSkipBattlePossible() const override;
    Task<> SkipBattleAsync() override;
    void OnBackButtonClicked() override { OnHomeButton(); }
    void OnHomeButton() override;

    Part<Label> _roomName{this, "roomName"};
};

} // namespace vettle
