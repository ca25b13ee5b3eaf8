#pragma once

#include "Features/Battle/SelectionRobotWindowBase.h"

namespace vettle {

// Before an attack on somebody of the league.
class TournamentSelectionRobotWindow : public SelectionRobotWindowBase {
private:
    void OnStateOpening() override;
    Task<> StartBattleAsync() override;
    bool IsSkipBattlePossible() const override;
    Task<> SkipBattleAsync() override;
    bool IsWaveBarRequired() const override { return false; }
    void OnBackButtonClicked() override;
    void OnHomeButton() override;

    Part<Label> _playerNameText{this, "playerNameText"};
    Part<Label> _enemyNameText{this, "enemyNameText"};
};

// Who defends the player while he is away. Done with the list, he is back in the league.
class TournamentDefenceSelectionRobotWindow : public SelectionRobotWindowBase {
private:
    Task<> StartBattleAsync() override;
    bool IsWaveBarRequired() const override { return false; }
    RobotContainers SelectRobotContainers() const override;
    void AutoSetUpUnits() override;
    void OnRobotListClosed() override;
    void OnBackButtonClicked() override;
    void OnHomeButton() override;

    bool _isChosen = false;
};

} // namespace vettle
