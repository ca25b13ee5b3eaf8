#include "Gameplay/Battles/TowerBattle.h"

#include "Gameplay/Battles/BattleTracker.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Letters.h"
#include "Services/Battles/ITowerService.h"
#include "Services/Events/EventType.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Tasks/TaskConversions.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/Towers/TowerMessages.h"

namespace vettle {

GameMode TowerBattle::GetGameMode() const {
    const auto selection = outside.towers ? outside.towers->TryGetCurrentSelection() : std::nullopt;
    const TowerConfig* const tower = selection ? Config().towerConfig.Find(TowerId(selection->towerId)) : nullptr;
    return tower ? ToTask(tower->roomsSource) : GameMode::TowerGeneral;
}

void TowerBattle::EnterRoom(const LevelContainer& room) {
    level.waves = room.waves;
    level.power = room.power;
    enemy->RemoveAll();
    enemy->Reset();
    enemy->SpawnWave();
    ShowWave();
}

template <class Action> Action TowerBattle::CreateRoomAction() const {
    const auto room = outside.towers->TryGetCurrentSelection();
    if (!room) return {};
    return Action(TowerId(room->towerId), room->roomIndex + TowerActiveBattle::RoomIdOffset, GetSelectedSkeletonIds());
}

bool TowerBattle::TryStartBattle() const {
    return outside.TryExecute(CreateRoomAction<StartTowerBattleAction>(), "StartTowerBattleAction");
}

std::optional<BattleResult> TowerBattle::TrySkipBattle() const {
    const auto completed = outside.ExecuteAndCatch<TowerRoomCompletedMessage>(CreateRoomAction<SkipTowerBattleAction>(),
                                                                              "SkipTowerBattleAction");
    if (!completed) return std::nullopt;
    outside.towers->ApplyRoomCompletion(*completed);
    return BattleResult{completed->isVictory, completed->consumedRewards};
}

void TowerBattle::OnBattleRunStarted() {
    ResetBattleFinishedState();
    if (outside.tracker) outside.tracker->HandleBattleStart();
}

bool TowerBattle::IsBattleInModelInProgress() const {
    const PlayerModel* const model = outside.PlayerUnchecked();
    return model && model->battleData->activeBattle && !model->battleData->activeBattle->isFinished;
}

// If the player leaves the game during a fight, the room counts as lost.
BattleRewards TowerBattle::FinishStartedActiveBattle(BattleEndResult result) {
    if (result == BattleEndResult::LeftGame && !IsBattleInModelInProgress()) return {};
    const auto completed = outside.ExecuteAndCatch<TowerRoomCompletedMessage>(
        FinishTowerBattleAction(result == BattleEndResult::Victory), "FinishTowerBattleAction");
    if (!completed) return {};
    if (outside.towers) outside.towers->ApplyRoomCompletion(*completed);
    return {.rewards = completed->consumedRewards, .tournament = nullptr};
}

void TowerBattle::HandleBattleFinished(BattleEndResult result) {
    Battle::HandleBattleFinished(result);
    if (result != BattleEndResult::LeftGame) CleanupSession(); // prepares the scene for the next room
}

BattleOccasion TowerBattle::GetOccasion() const {
    BattleOccasion occasion{.mode = "Tower"};
    const auto selection = outside.towers ? outside.towers->TryGetCurrentSelection() : std::nullopt;
    if (!selection) return occasion;
    occasion.extraInfo = ToLower(selection->towerId);
    // not the selected room, which may already be the next one
    occasion.level = outside.towers->TryGetChallengeRoomNumber();
    return occasion;
}

} // namespace vettle
