#pragma once

#include "Gameplay/Battles/Unit.h"

namespace vettle {

struct RecordedMoveData {
    float valueApplied = 0; // damage, healing, or the value of a buff
    bool isStatusEffectApplied = false;
    bool isCritical = false;
};

// What the main target of each skill got since the side's turn began, for analytics.
class TeamMovesData {
public:
    void RecordMove(const Text& targetId, RecordedMoveData move) { _recordedMoves[targetId] = move; }
    void RecordMoveStatusEffectPart(const Text& id, bool isApplied) {
        _recordedMoves[id].isStatusEffectApplied = isApplied;
    }
    const RecordedMoveData* TryGetRecordedMoveData(const Text& targetId) const; // null if there is none
    void Clear() { _recordedMoves.clear(); }

private:
    std::map<Text, RecordedMoveData> _recordedMoves;
};

// One side of a battle.
class BattleTeam {
public:
    BattleTeam(Battle& battle, Team side) : battle(battle), side(side) {}
    virtual ~BattleTeam() = default;
    BattleTeam(const BattleTeam&) = delete;

    static constexpr int MaxUnits = 3;

    Battle& battle;
    const Team side;
    Units units; // who still fights, from the front position on
    UnitPtr currentRobot;

    // The ability that is chosen or used, and whom it reaches
    AbilityPtr ability;
    UnitPtr selectedUnit;
    Units victimUnits;

    TeamMovesData movesData;
    int initialPower = 0;
    Event<int> robotHpChanged; // by how much, rounded down

    BattleTeam& Opponent() const;
    UnitPtr FindUnit(const Text& id) const;                     // null if there is none
    int GetRobotIndex(const Unit& unit) const;                  // 0 for a stranger, too
    Units GetNeighborByDistance(int index, int distance) const; // with the unit itself

    void RefreshUnitsHealth(); // from the robots behind them
    void RememberInitialParams();
    float GetHpPercentLeft() const; // as a share of what all had at the start

    virtual int GetTeamPower() const = 0;
    virtual std::string GetRobotAnalyticsDescription(const Unit* unit) const;
    virtual bool IsDefeated() const = 0;
    virtual void OnSpawnRobots();    // the fight begins
    virtual void RefreshUnits() = 0; // who falls leaves
    virtual void RemoveDestroyed(const UnitPtr& unit) = 0;
    virtual void Turn(const UnitPtr& robot, bool isAutoMove);
    virtual void SkipTurn();
    virtual void HandleOpponentAbilitySelected(const Unit& /*robot*/, const AbilityContainer& /*ability*/) {}
    virtual void Reset() {}
    void RemoveAll();

    void StartExecutingAbilityOnTarget(const UnitPtr& robot, const AbilityPtr& chosen, const UnitPtr& target);
    void StartExecutingCurrentAbilityOnTarget(const UnitPtr& target, bool isAnnounced);
    // As a tutorial wants it: a splash reaches the whole side of the first victim.
    void StartExecutingAttackAbilityWithFixedTargets(const UnitPtr& robot, const AbilityPtr& chosen, Units victims);

    // An enemy leaves the player half a second to see what comes.
    virtual bool IsStartDelayEnabled() const { return false; }

protected:
    int ApplyElementBonusAndGetPower(const std::vector<std::shared_ptr<RobotContainer>>& squad) const;
    void RaiseUnitsUpdated() const;
    void RemoveUnit(const UnitPtr& unit);

private:
    Units SelectVictims(const UnitPtr& target) const;

    float _initialHp = 0;
};

} // namespace vettle
