// Battles against the boss of a live event. They cost the event's tickets. The damage counts, not the victory.
#pragma once

#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct BossFightActiveBattle final : ActiveBattleBase {
    ModelGuid eventId;

    BossFightActiveBattle() = default;
    BossFightActiveBattle(const PlayerModel& player, ModelGuid eventId);
    LevelModes Mode() const override { return LevelModes::BossFight; }

    static bool IsStartPossible(const PlayerModel& player, ModelGuid eventId);
    static bool IsSkipPossible(const PlayerModel& player, ModelGuid eventId); // only after some completed battles
    static bool CanStillEarn(const PlayerModel& player, ModelGuid eventId); // by a battle that starts now, or by a skip
    // The roll (0 to 1) is the share of the bonus that the player gets.
    static std::int64_t CalculateFinalBattleDamage(Fix64 roll, std::int64_t damage, int bonusMaxPercent);

    static void Describe(Record<BossFightActiveBattle>& record);

protected:
    bool IsStartPossible(const PlayerModel& player) const override { return IsStartPossible(player, eventId); }
    bool IsSkipPossible(const PlayerModel& player) const override { return IsSkipPossible(player, eventId); }
    bool TryConsumeStartPrice(PlayerModel& player) const override;
    Fix64 GetOpponentTeamPower(const SharedGameConfig&) const override { return 0; }
    List<Poly<PlayerReward>> GrantRewards(PlayerModel&, bool) override { return Empty; } // the event grants them
};

struct StartBossFightBattleAction final : PlayerAction {
    ModelGuid eventId;
    List<ModuleTemplateId> userRobotsSkeletons;

    StartBossFightBattleAction() = default;
    StartBossFightBattleAction(ModelGuid eventId, List<ModuleTemplateId> skeletons)
        : eventId(eventId), userRobotsSkeletons(std::move(skeletons)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<StartBossFightBattleAction>& record);
};

struct FinishBossFightBattleAction final : PlayerAction {
    int currentWave = 0;
    std::int64_t damageDelta = 0; // dealt in the current wave
    bool isDefeat = false;

    FinishBossFightBattleAction() = default;
    FinishBossFightBattleAction(int wave, std::int64_t damage, bool isDefeat)
        : currentWave(wave), damageDelta(damage), isDefeat(isDefeat) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FinishBossFightBattleAction>& record);
};

// The client calculates how far the squad would come.
struct SkipBossFightBattleAction final : PlayerAction {
    ModelGuid eventId;
    List<ModuleTemplateId> userRobotsSkeletons;
    int reachedWave = 0;
    std::int64_t lastWaveDamage = 0;

    SkipBossFightBattleAction() = default;
    SkipBossFightBattleAction(ModelGuid eventId, List<ModuleTemplateId> skeletons, int wave, std::int64_t damage)
        : eventId(eventId), userRobotsSkeletons(std::move(skeletons)), reachedWave(wave), lastWaveDamage(damage) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SkipBossFightBattleAction>& record);
};

} // namespace vettle
