#pragma once

#include "Features/Battle/SagaBattleHudWindow.h"

namespace vettle {

// The number of skills that both sides together may still use. It slides in when the battle begins.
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

// The league's battle HUD, with a limit of moves and the names of both players.
class TournamentBattleHudWindow : public SagaBattleHudWindow {
private:
    void OnCreated() override;
    LeaveBattlePayload CreateLeaveBattlePayload() const override;

    Part<UiMovesCounterComponent> _movesCounterComponent{this, "movesCounterComponent"};
    Part<Label> _playerNameText{this, "playerNameText"};
    Part<Label> _enemyNameText{this, "enemyNameText"};
};

} // namespace vettle
