// Battles for the rooms of a tower, in their order. Room ids start at 1, room indexes at 0.
#pragma once

#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct TowerConfig;

struct TowerActiveBattle final : ActiveBattleBase {
    static constexpr int RoomIdOffset = 1;

    ConfigPtr<TowerConfig> towerConfig;
    int roomId = 0;

    TowerActiveBattle() = default;
    TowerActiveBattle(const PlayerModel& player, const TowerId& tower, int roomId);
    LevelModes Mode() const override { return LevelModes::Tower; }
    int RoomIndex() const { return roomId - RoomIdOffset; }

    static bool IsStartPossible(const PlayerModel& player, const TowerId& tower, int roomId); // only for the next room
    // The player can skip battles after a number of completed rooms.
    static bool IsSkipPossible(const PlayerModel& player, const TowerId& tower);

    static void Describe(Record<TowerActiveBattle>& record);

protected:
    bool IsStartPossible(const PlayerModel& player) const override;
    bool IsSkipPossible(const PlayerModel& player) const override;
    bool TryConsumeStartPrice(PlayerModel& player) const override; // succeeds if the tower is free
    Fix64 GetOpponentTeamPower(const SharedGameConfig& config) const override;
    List<Poly<PlayerReward>> GrantRewards(PlayerModel& player, bool isVictory) override;
    void DoFinish(PlayerModel& player, bool isVictory) override;
};

struct StartTowerBattleAction final : PlayerAction {
    List<ModuleTemplateId> userRobotsSkeletons;
    int roomId = 0;
    TowerId towerId;

    StartTowerBattleAction() = default;
    StartTowerBattleAction(TowerId tower, int roomId, List<ModuleTemplateId> skeletons)
        : userRobotsSkeletons(std::move(skeletons)), roomId(roomId), towerId(std::move(tower)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<StartTowerBattleAction>& record);
};

struct FinishTowerBattleAction final : PlayerAction {
    bool isVictory = false;

    FinishTowerBattleAction() = default;
    explicit FinishTowerBattleAction(bool isVictory) : isVictory(isVictory) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FinishTowerBattleAction>& record);
};

struct SkipTowerBattleAction final : PlayerAction {
    List<ModuleTemplateId> userRobotsSkeletons;
    int roomId = 0;
    TowerId towerId;

    SkipTowerBattleAction() = default;
    SkipTowerBattleAction(TowerId tower, int roomId, List<ModuleTemplateId> skeletons)
        : userRobotsSkeletons(std::move(skeletons)), roomId(roomId), towerId(std::move(tower)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SkipTowerBattleAction>& record);
};

} // namespace vettle
