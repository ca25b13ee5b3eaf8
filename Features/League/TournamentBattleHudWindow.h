#pragma once

#include "Features/Battle/SagaBattleHudWindow.h"

namespace vettle {

// How many skills both sides may still use. It slides in when the fight begins.
class UiMovesCounterComponent : public View {
public:
    void Show();

private:
    void OnCreated() override;
    void MoveMade(const EventType::BattleMovesCountUpdated& moves);

    Part<Label> _movesText{this, "movesText"};
    Part<Label> _caption{this, "caption"};
    Setting<float> _showAnimationOffset{this, "showAnimationOffset", 200}; // upwards

    Vector3 _initialPosition;
    LatestTween _showing;
};

// Over a fight of the league: it has a limit of moves, and both players have names.
class TournamentBattleHudWindow : public SagaBattleHudWindow {
private:
    void OnCreated() override;
    LeaveBattlePayload CreateLeaveBattlePayload() const override;

    Part<UiMovesCounterComponent> _movesCounterComponent{this, "movesCounterComponent"};
    Part<Label> _playerNameText{this, "playerNameText"};
    Part<Label> _enemyNameText{this, "enemyNameText"};
};

} // namespace vettle
