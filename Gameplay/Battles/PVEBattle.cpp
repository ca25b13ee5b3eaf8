#include "Gameplay/Battles/PVEBattle.h"

#include "Gameplay/Battles/BattleTracker.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/EventType.h"
#include "Services/Map/MapService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void PVEBattle::SetBattlePlan(List<Poly<PlayerReward>> oneStar, List<Poly<PlayerReward>> twoStars,
                              List<Poly<PlayerReward>> threeStars, List<Poly<PlayerReward>> defeat, int opponentPower) {
    _plan = {.rewardsOneStar = std::move(oneStar),
             .rewardsTwoStars = std::move(twoStars),
             .rewardsThreeStars = std::move(threeStars),
             .rewardsDefeat = std::move(defeat),
             .opponentPower = opponentPower};
    if (!outside.map) return;
    _plan.sectorType = outside.map->GetCurrentMapType();
    _plan.levelIndex = outside.map->GetCurrentLevelIndex();
    _plan.difficulty = outside.map->GetCurrentMapDifficulty();
}

bool PVEBattle::TryStartBattle() const {
    return outside.TryExecute(StartPveBattleAction(_plan, GetSelectedSkeletonIds()), "StartPveBattleAction");
}

std::optional<BattleResult> PVEBattle::TrySkipBattle() const {
    const auto completed = outside.ExecuteAndCatch<SagaLevelCompletedMessage>(
        SkipPveBattleAction(_plan, GetSelectedSkeletonIds()), "SkipPveBattleAction");
    if (!completed) return {};
    return BattleResult{completed->isVictory, completed->consumedRewards};
}

// If the session was lost during the battle, the player model may no longer have an active battle. It is then started
// again, so that it can be finished.
bool PVEBattle::EnsureActiveBattle() const {
    const PlayerModel* const model = outside.PlayerUnchecked();
    if (!model) return false;
    if (model->battleData->activeBattle.As<SagaActiveBattle>()) return true;
    LogWarning("SagaActiveBattle missing at battle finish. Restarting before finishing");
    return TryStartBattle();
}

BattleRewards PVEBattle::FinishStartedActiveBattle(BattleEndResult result) {
    if (result == BattleEndResult::LeftGame || !EnsureActiveBattle()) return {};
    const bool isVictory = result == BattleEndResult::Victory;
    const auto completed = outside.ExecuteAndCatch<SagaLevelCompletedMessage>(
        FinishPveBattleAction(isVictory, isVictory ? GetProgress() : 0), "FinishPveBattleAction");
    if (!completed) return {};
    if (outside.map) outside.map->ApplySagaLevelCompletion(*completed);
    return {.rewards = completed->consumedRewards, .tournament = nullptr};
}

BattleMusic PVEBattle::GetMusic() const {
    for (const LevelWaveStaticData& wave : level.waves)
        for (const UnitLevelData& enemy : wave.entities)
            if (enemy.unit && !enemy.unit->music.name.IsEmpty())
                return {GameSound::RivalMusics, GameSound::BattleAmbience};
    return Battle::GetMusic();
}

BattleOccasion PVEBattle::GetOccasion() const {
    const MapService& map = *outside.map;
    return {.mode = "PVE",
            .extraInfo = ToName(map.GetCurrentMapType()),
            .difficulty = ToName(map.GetCurrentMapDifficulty()),
            .level = map.GetCurrentLevelIndex()};
}

} // namespace vettle
