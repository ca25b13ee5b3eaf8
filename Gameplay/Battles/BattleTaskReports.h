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

// Tells missions and other tasks what the player's robots have done. What the enemy does is none of their business.
class BattleTaskReports {
public:
    explicit BattleTaskReports(Battle& battle) : _battle(battle) {}

    void ReportBattleStarted();
    // Null unless the player has won. It takes down how his robots stand, so ask before they are cleared away.
    Poly<PlayerActionRoot> GetVictoryReport(BattleEndResult result, bool isBattleSkipped) const;
    void ReportAbilityUsed(const BattleTeam& team, const AbilityConfig& ability, const Unit* target);
    void ReportAttackDamageDealt(const BattleTeam& team, const Unit& victim, const DamageResult& damage,
                                 const ModuleContainer* module) const;
    void ReportHPHealed(const BattleTeam& team, float amount, const ModuleContainer* module) const;
    void ReportEffects(const Unit& robot, const EffectResult& effects) const;
    void OnRobotDestroyed(const Unit& unit) const;

    // Nothing if it is null. What has happened without a connection is told when it is back.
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
