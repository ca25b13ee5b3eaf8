#pragma once

#include "Gameplay/Battles/PassiveAbilities.h"
#include "Gameplay/Battles/RobotSkills.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/Text.h"

namespace vettle {

class Battle;
class RobotContainer;
struct EnemyStaticData;

VETTLE_ENUM(UnitState, Idle = 0, UnderAttack, InBattleEffect, ChangePosition, DefenceStance, ReadyForDestroy, Destroy,
            Destroyed, Obstacle, ObstacleDestroy, Active, Inactive, Buff, Heal, ActiveMarker, Selected);

// What stands at the feet of a robot that could be chosen.
VETTLE_ENUM(MarkerType, None = 0, UnderAttack, NeighborUnderAttack, NeighborUnderBuff, NeighborUnderHeal, UnderBuff,
            UnderHeal, Move, Target);
MarkerType ToTargetUnitMarkerType(SkillType type);

// The hit points of this battle.
class UnitHp {
public:
    explicit UnitHp(Unit& unit) : _unit(unit) {}

    void Initialize(float hp); // all of them
    float GetCurrentHp() const { return _currentHp; }
    float GetDefaultHp() const { return _defaultHp; }
    bool IsDeath() const { return _currentHp <= 0; }

    // These return and report what was asked for, even when less was left or missing.
    float TakeDamage(float value); // nothing happens to a robot that is falling already
    float Heal(float value);
    void UpdateHp(float change); // by an effect
    void Revive(float hp);

    Event<float> onChangeHp;

private:
    void Change(float hp, HpChange kind, float change);

    Unit& _unit;
    float _currentHp = 0, _defaultHp = 0;
};

// Whom a unit faces. The front ones of both sides face each other, the others nobody.
class UnitNeighbors {
public:
    void UpdateEnemyNeighbor(const UnitPtr& unit) { _neighbor = unit; }
    UnitPtr GetEnemyNeighbor() const { return _neighbor.lock(); } // null if there is none

private:
    std::weak_ptr<Unit> _neighbor;
};

struct UnitParameters {
    Text id; // in this battle
    Team team{};
    std::shared_ptr<RobotContainer> container;
    const EnemyStaticData* enemy = nullptr; // of a robot that isn't made of modules
    int size = 1;                           // how many positions it takes
    int positionIndex = 0;
    int spawnPoint = 0;
};

// A robot as it fights. The robot behind it is the player's own, so whatever a battle writes there ends with this.
class Unit : public std::enable_shared_from_this<Unit> {
public:
    Unit(UnitParameters parameters, Battle& battle);
    ~Unit() { Release(); }
    Unit(const Unit&) = delete;

    const Text id;
    const Team team;
    const std::shared_ptr<RobotContainer> container;
    const EnemyStaticData* const enemy;
    const int size;
    const int initialPositionIndex;
    const bool isBoss;

    Battle& battle;
    UnitHp hp{*this};
    RobotSkills skills{*this};
    RobotPassiveAbilities passives{*this};
    UnitNeighbors neighbors;

    // Where it stands, for whoever shows it. The first position is the front one, whose robot covers the others.
    int positionIndex;
    int spawnPoint; // of its side, which it keeps when others fall
    float scale = 1;

    // What is shown at it. Change them by these, so that it is seen.
    MarkerType marker{};
    bool isActing = false;    // it is its turn
    bool isWeak = false;      // against the element of the attack that the player has chosen
    bool isBarShown = false;  // its hit points, else its name
    bool isRemovable = false; // while the player chooses who fights
    void UpdateAvailableMarker(MarkerType type) { Show(marker, type); }
    void UpdateMarker(bool state) { Show(isActing, state); }
    void UpdateElementWeaknessState(bool state) { Show(isWeak, state); }
    void UpdateProgressBarState(bool state) { Show(isBarShown, state); }
    void UpdateRemoveButtonState(bool state) { Show(isRemovable, state); }

    UnitState GetState() const { return _state; }
    void UpdateState(UnitState state);   // which it may refuse: who is dead stays dead
    bool IsUnavailableForAttack() const; // it falls, has fallen, or is an obstacle
    void Revive(float hp);               // who was about to fall
    void MoveTo(int newPositionIndex, float newScale);

    // Takes back what the battle has done to the robot behind it, once.
    void Release();

    bool isBlockClick = false; // a tutorial may keep the finger off it
    Event<UnitPtr> onStateChanged;

private:
    template <class T> void Show(T& shown, T value) {
        if (std::exchange(shown, value) != value) Refresh();
    }
    void Refresh();
    void Fall();

    const bool _wasInSquad;
    const Fix64 _squadBonusBefore;
    UnitState _state{};
    bool _isReleased = false;
};

} // namespace vettle
