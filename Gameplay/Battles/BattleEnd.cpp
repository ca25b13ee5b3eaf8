// The end of a battle, with its reports to the player's model and to analytics.
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/BattleTracker.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Numbers.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Robots/SquadActions.h"

namespace vettle {

constexpr int kMaxStars = 3;

int Battle::GetProgress() const {
    return static_cast<int>(std::ssize(player.units) - std::ssize(selectedRobots)) + kMaxStars;
}

BattleRewards Battle::FinishStartedActiveBattle(BattleEndResult) { return {}; }

void Battle::FinishStartedBattle(BattleEndResult result) {
    if (!TrySetBattleFinished()) return;
    EndCurrentState();
    DisableRobotsMarkers();
    _isDraw = player.IsDefeated() && enemy->IsDefeated() && !enemy->IsNextWaveExists();
    const BattleRewards rewards = FinishStartedActiveBattle(result);
    if (result == BattleEndResult::Retreat) events.Raise(EventType::OnRetreat{rewards});
    if (result == BattleEndResult::Defeat) events.Raise(EventType::OnDefeat{IsOutOfMoves(), rewards});
    if (result == BattleEndResult::Victory) events.Raise(EventType::OnVictory{GetProgress(), IsOutOfMoves(), rewards});
    Report(result);
}

void Battle::Skip(bool isPlayerWinner, const BattleRewards& rewards) {
    if (!TrySetBattleFinished()) return;
    if (isPlayerWinner)
        events.Raise(EventType::OnVictory{GetProgress(), IsOutOfMoves(), rewards});
    else
        events.Raise(EventType::OnDefeat{IsOutOfMoves(), rewards});
    Report(isPlayerWinner ? BattleEndResult::Victory : BattleEndResult::Defeat);
}

// Runs even if the fight has not begun or is already over, but then sends no event to analytics.
void Battle::OnApplicationQuit() {
    if (_isDisposed) return;
    const bool isFirstEnd = TrySetBattleFinished();
    EndCurrentState();
    if (_isBattleStarted && isFirstEnd) TrackBattleFinished(BattleEndResult::LeftGame);
    FinishStartedActiveBattle(BattleEndResult::LeftGame);
    HandleBattleFinished(BattleEndResult::LeftGame);
}

void Battle::Report(BattleEndResult result) {
    // before the robots are removed
    const Poly<PlayerActionRoot> victory = reporter.GetVictoryReport(result, _isSkipBattle);
    TrackBattleFinished(result);
    HandleBattleFinished(result);
    reporter.Send(victory);
}

void Battle::HandleBattleFinished(BattleEndResult) {
    if (ShouldRefreshBestHistoricalSquad()) RefreshBestHistoricalSquadData();
}

void Battle::RefreshBestHistoricalSquadData() const {
    const PlayerModel* const model = outside.PlayerUnchecked();
    if (model && model->Common().bestHistoricalSquadPower < player.initialPower)
        outside.TryExecute(RefreshBestHistoricalSquadPowerAction(player.initialPower),
                           "RefreshBestHistoricalSquadPowerAction");
}

// Analytics

BattleOccasion Battle::GetOccasion() const { return {}; }

void Battle::TrackPlayerSetup() const {
    if (!outside.tracker) return;
    for (std::size_t i = 0; i < player.units.size(); ++i)
        outside.tracker->TrackRobotSetup(*player.units[i]->container, static_cast<int>(i) + 1);
}

void Battle::TrackBattleFinished(BattleEndResult result) const {
    if (!outside.tracker) return;
    const bool isVictory = result == BattleEndResult::Victory;
    const Units& winners = isVictory ? player.units : enemy->units;
    float remainedHp = 0;
    for (const UnitPtr& unit : winners) remainedHp += unit->hp.GetCurrentHp();
    const PlayerModel* const model = outside.PlayerUnchecked();
    outside.tracker->TrackBattleFinished({.occasion = GetOccasion(),
                                          .battleEndResult = result,
                                          .duration = GetDurationInMilliseconds(),
                                          .speed = model ? model->Gameplay().speedUp : 1,
                                          .waveIndex = CountWavesWon(isVictory),
                                          .aliveRobotCount = static_cast<int>(winners.size()),
                                          .remainedHp = remainedHp,
                                          .power = player.initialPower,
                                          .enemyPower = enemy->initialPower,
                                          .autoplayIsUsedAtLeastOnce = autoplay.isUsedAtLeastOnce,
                                          .isSkipped = _isSkipBattle});
}

int Battle::GetDurationInMilliseconds() const {
    if (!_startTime) return 0; // the fight never started
    const std::chrono::duration<float, std::milli> length = RealNow() - *_startTime;
    return RoundedHalfToEven<int>(length.count());
}

void Battle::TrackSkillUsed(const Unit& robot) {
    const auto move = _ai.TryGetAndClearLastMoveData();
    const BattleTeam& team = *_actingTeam;
    const Unit* const target = team.selectedUnit.get();
    if (!outside.tracker || !target) return;
    const RecordedMoveData* const recorded = team.movesData.TryGetRecordedMoveData(target->id);
    if (!recorded) return LogError("Last move recorded data is missing");
    SkillUsedFacts skill{.waveNumber = enemy->WaveIndex(),
                         .ownerName = team.GetRobotAnalyticsDescription(&robot),
                         .moveIndex = _movesMade,
                         .skillType = team.ability->Config().skillType,
                         .skillName = team.ability->Config().abilityId,
                         .targetName = TeamOf(target->team).GetRobotAnalyticsDescription(target),
                         .effectValue = recorded->valueApplied,
                         .isCritical = recorded->isCritical,
                         .isTargetAffected = recorded->isStatusEffectApplied,
                         .ownerElement = robot.container->GetElementType(),
                         .targetElement = target->container->GetElementType()};
    if (move) {
        skill.finalAiWeight = move->currentWeight;
        skill.aiSkillPriority = move->probability.priority;
        skill.aiRecalculatedPower = move->skillPower;
    }
    outside.tracker->TrackBattleSkillUsed(skill);
}

} // namespace vettle
