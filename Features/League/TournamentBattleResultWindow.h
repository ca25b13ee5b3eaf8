#pragma once

#include "Features/Battle/BattleResultWindow.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A robot of each player stands below a board: the winner's robot cheers, the loser's hangs its head. The board shows
// the rewards, or after a tap only the result.
class TournamentBattleResultWindow : public BattleResultWindow {
private:
    void OnCreated() override;
    std::vector<RewardItemViewBase*> CreateCells(const List<Poly<PlayerReward>>& rewards, Node& parent) override;
    void ShowFighters();
    void Turn();
    Task<> AnimateFightersAsync();
    void HighlightWinner(bool isVictory);
    void ShowReason(const BattleResultParameters& result, bool isVictory);

    Part<Label> _playerName{this, "playerName"};
    Part<Label> _enemyName{this, "enemyName"};
    Part<View> _playerLight{this, "playerLight"}; // on the winner
    Part<View> _enemyLight{this, "enemyLight"};
    Part<View> _confetti{this, "confetti"};
    Part<RobotPortrait> _playerAvatar{this, "playerAvatar"};
    Part<RobotPortrait> _enemyAvatar{this, "enemyAvatar"};
    Part<Label> _reasonText{this, "reasonText"}; // why the battle ended before one squad was defeated
    Part<Label> _noCupsText{this, "noCupsText"}; // shown if the season was already over
    Part<Button> _turnButton{this, "turnButton"};

    bool _isTurned = false; // true: the board shows only the result
    LatestTween _turning;
};

} // namespace vettle
