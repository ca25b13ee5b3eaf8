#pragma once

#include "Platform/Values/Owned.h"
#include "SharedCode/Tasks/TaskEnums.h"

namespace vettle {

class Battle;
class BattleTeam;
class ModuleContainer;
class Unit;
enum class BattleEndResult : std::int32_t;
struct AbilityConfig;
struct DamageResult;
struct EffectResult;
struct PlayerActionRoot;

// Reports the actions of the player's robots to missions and other tasks. The enemy's actions are not reported.
class BattleTaskReports {
public:
    explicit BattleTaskReports(Battle& battle) : _battle(battle) {}

    void ReportBattleStarted();
    // Null unless the player has won. The report contains the state of the robots, so call this before they are
    // removed.
    Poly<PlayerActionRoot> GetVictoryReport(BattleEndResult result, bool isBattleSkipped) const;
    void ReportAbilityUsed(const BattleTeam& team, const AbilityConfig& ability, const Unit* target);
    void ReportAttackDamageDealt(const BattleTeam& team, const Unit& victim, const DamageResult& damage,
                                 const ModuleContainer* module) const;
    void ReportHPHealed(const BattleTeam& team, float amount, const ModuleContainer* module) const;
    void ReportEffects(const Unit& robot, const EffectResult& effects) const;
    void OnRobotDestroyed(const Unit& unit) const;

    // Sends this report and all waiting ones. Without a connection, the report waits for a later call. Null is allowed.
    void Send(const Poly<PlayerActionRoot>& report) const;
    void Reset();

private:
    EnemyType GetEnemyType(const Unit* unit) const;

    Battle& _battle;
    RobotsCount _playerRobotsCount{};
    bool _isHealWasUsed = false;
    mutable std::vector<Poly<PlayerActionRoot>> _unsent;
};

} // namespace vettle
