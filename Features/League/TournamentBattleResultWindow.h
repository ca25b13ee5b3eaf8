#pragma once

#include "Features/Battle/BattleResultWindow.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// Under the board that both have fought for stand a robot of each: one cheers, the other hangs his head. The board
// shows what the battle has brought, or the result alone.
class TournamentBattleResultWindow : public BattleResultWindow {
private:
    void OnCreated() override;
    std::vector<RewardItemViewBase*> CreateCells(const List<Poly<PlayerReward>>& rewards, Node& parent) override;
    void ShowFighters();
    void Turn();
    Task<> ReactAsync();
    void LightUp(bool isVictory);
    void ShowReason(const BattleResultParameters& result, bool isVictory);

    Part<Label> _playerName{this, "playerName"};
    Part<Label> _enemyName{this, "enemyName"};
    Part<View> _playerLight{this, "playerLight"}; // on who has won
    Part<View> _enemyLight{this, "enemyLight"};
    Part<View> _confetti{this, "confetti"};
    Part<RobotPortrait> _playerAvatar{this, "playerAvatar"};
    Part<RobotPortrait> _enemyAvatar{this, "enemyAvatar"};
    Part<Label> _reasonText{this, "reasonText"}; // why somebody has won whom nobody has beaten
    Part<Label> _noCupsText{this, "noCupsText"}; // since the season was over by then
    Part<Button> _turnButton{this, "turnButton"};

    bool _isTurned = false; // to the result alone
    LatestTween _turning;
};

} // namespace vettle
