#pragma once

#include "Gameplay/Battles/Unit.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

struct RecordedMoveData {
    float valueApplied = 0; // damage, healing, or the value of a buff
    bool isStatusEffectApplied = false;
    bool isCritical = false;
};

// The results for the main target of each skill since the side's turn began, for analytics.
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

    static constexpr int MaxUnits = GameConfig::MaxUnitsInTeam;

    Battle& battle;
    const Team side;
    Units units; // robots that still fight, sorted by position from the front
    UnitPtr currentRobot;

    // The ability that is chosen or used, with its targets
    AbilityPtr ability;
    UnitPtr selectedUnit;
    Units victimUnits;

    TeamMovesData movesData;
    int initialPower = 0;
    Event<int> robotHpChanged; // the change, rounded down

    BattleTeam& Opponent() const;
    UnitPtr FindUnit(const Text& id) const;                     // null if there is none
    int GetRobotIndex(const Unit& unit) const;                  // 0 if the unit is not in this team
    Units GetNeighborByDistance(int index, int distance) const; // includes the unit itself

    void RefreshUnitsHealth(); // from the characteristics of the robots
    void RememberInitialParams();
    float GetHpPercentLeft() const; // as a share of the side's initial hit points

    virtual int GetTeamPower() const = 0;
    virtual std::string GetRobotAnalyticsDescription(const Unit* unit) const;
    virtual bool IsDefeated() const = 0;
    virtual void OnSpawnRobots();    // called when the fight begins
    virtual void RefreshUnits() = 0; // removes fallen robots
    virtual void RemoveDestroyed(const UnitPtr& unit) = 0;
    virtual void Turn(const UnitPtr& robot, bool isAutoMove);
    virtual void SkipTurn();
    virtual void HandleOpponentAbilitySelected(const Unit& /*robot*/, const AbilityContainer& /*ability*/) {}
    virtual void Reset() {}
    void RemoveAll();

    void StartExecutingAbilityOnTarget(const UnitPtr& robot, const AbilityPtr& chosen, const UnitPtr& target);
    void StartExecutingCurrentAbilityOnTarget(const UnitPtr& target, bool isAnnounced);
    // For tutorials. A splash also reaches the rest of the first victim's side.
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
