#pragma once

#include "Features/Battle/SelectionRobotWindowBase.h"

namespace vettle {

// The selection of robots before an attack in the league.
class TournamentSelectionRobotWindow : public SelectionRobotWindowBase {
private:
    void OnStateOpening() override;
    Task<> ConfirmSelectionAsync() override;
    bool IsSkipBattlePossible() const override;
    Task<> SkipBattleAsync() override;
    bool IsWaveBarRequired() const override { return false; }
    void OnBackButtonClicked() override;
    void OnHomeButton() override;

    Part<Label> _playerNameText{this, "playerNameText"};
    Part<Label> _enemyNameText{this, "enemyNameText"};
};

// The selection of the robots that defend the player. When the player closes the list, the defenders are saved and the
// league opens again.
class TournamentDefenceSelectionRobotWindow : public SelectionRobotWindowBase {
private:
    Task<> ConfirmSelectionAsync() override;
    bool IsWaveBarRequired() const override { return false; }
    RobotContainers SelectRobotContainers() const override;
    void AutoSetUpUnits() override;
    void OnRobotListClosed() override;
    void OnBackButtonClicked() override;
    void OnHomeButton() override;

    bool _isSaved = false;
};

} // namespace vettle
