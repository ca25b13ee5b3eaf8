#include "Features/League/TournamentBattleHudWindow.h"

#include "Features/League/LeagueMode.h"
#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void UiMovesCounterComponent::OnCreated() {
    _initialPosition = anchoredPosition;
    anchoredPosition = _initialPosition + Vector3(0, _showAnimationOffset, 0);
    Listen<&UiMovesCounterComponent::MoveMade>(Services().events.On<EventType::BattleMovesCountUpdated>());
}

void UiMovesCounterComponent::Show() {
    _showing.Start(
        MoveAxis(*this, anchoredPosition, &Vector3::y, _initialPosition.y, Seconds(GameConfig::DurationAnim)));
}

// Uses the first colour whose limit is not below the share of moves left. Without one, the colour stays the same.
void UiMovesCounterComponent::MoveMade(const EventType::BattleMovesCountUpdated& moves) {
    _movesText->text = std::to_string(moves.movesCountLeft);
    for (const MoveCountColor& color : StaticData().colors->moveCountColors) {
        if (color.movesPercent < moves.movesPercentLeft) continue;
        _movesText->color = color.color.ToColor();
        return;
    }
}

void TournamentBattleHudWindow::OnCreated() {
    _playerNameText->text = Services().backend.Player().playerName.String();
    _enemyNameText->text = NameOf(Services().tournament.FindCurrentOpponent());
    Listen(Services().events.On<EventType::OnInitializeHUD>(), [this](const auto&) { _movesCounterComponent->Show(); });
}

LeaveBattlePayload TournamentBattleHudWindow::CreateLeaveBattlePayload() const {
    LeaveBattlePayload payload = SagaBattleHudWindow::CreateLeaveBattlePayload();
    if (LeagueMode::IsAttackInCurrentSeason()) payload.question = "league_leave_battle_question";
    return payload;
}

} // namespace vettle
