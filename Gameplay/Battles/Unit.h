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

// The mark under a robot that can be chosen.
VETTLE_ENUM(MarkerType, None = 0, UnderAttack, NeighborUnderAttack, NeighborUnderBuff, NeighborUnderHeal, UnderBuff,
            UnderHeal, Move, Target);
MarkerType ToTargetUnitMarkerType(SkillType type);

// A robot's hit points in this battle.
class UnitHp {
public:
    explicit UnitHp(Unit& unit) : _unit(unit) {}

    void Initialize(float hp); // sets the current and the maximum value
    float GetCurrentHp() const { return _currentHp; }
    float GetDefaultHp() const { return _defaultHp; }
    bool IsDeath() const { return _currentHp <= 0; }

    // These return and report the requested amount, even if the robot had less left or missing.
    float TakeDamage(float value); // has no effect on a robot that is already being destroyed
    float Heal(float value);
    void UpdateHp(float change); // for lasting effects
    void Revive(float hp);

    Event<float> onChangeHp;

private:
    void Change(float hp, HpChange kind, float change);

    Unit& _unit;
    float _currentHp = 0, _defaultHp = 0;
};

// The direct opponent. Only the front units of both sides have one.
class UnitNeighbors {
public:
    void UpdateEnemyNeighbor(const UnitPtr& unit) { _neighbor = unit; }
    UnitPtr GetEnemyNeighbor() const { return _neighbor.lock(); } // null if there is none

private:
    std::weak_ptr<Unit> _neighbor;
};

struct UnitParameters {
    Text id; // unique in this battle
    Team team{};
    std::shared_ptr<RobotContainer> container;
    const EnemyStaticData* enemy = nullptr; // null for a robot made of modules
    int size = 1;                           // number of places that it takes
    int positionIndex = 0;
    int spawnPoint = 0;
};

// A robot in a battle. `container` is the player's own robot, so `Release` undoes all changes there.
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

    // The position, for the view. The first one is at the front; its robot covers the others.
    int positionIndex;
    int spawnPoint; // a place on its side, which it keeps when others fall
    float scale = 1;

    // The displayed state. Change it only through the functions below, which notify the view.
    MarkerType marker{};
    bool isActing = false;    // it is this robot's turn
    bool isWeak = false;      // against the element of the attack that the player has chosen
    bool isBarShown = false;  // shows its hit points, otherwise its name
    bool isRemovable = false; // while the player chooses robots
    void UpdateAvailableMarker(MarkerType type) { Show(marker, type); }
    void UpdateMarker(bool state) { Show(isActing, state); }
    void UpdateElementWeaknessState(bool state) { Show(isWeak, state); }
    void UpdateProgressBarState(bool state) { Show(isBarShown, state); }
    void UpdateRemoveButtonState(bool state) { Show(isRemovable, state); }

    UnitState GetState() const { return _state; }
    void UpdateState(UnitState state);   // may be refused: a destroyed robot stays destroyed
    bool IsUnavailableForAttack() const; // being destroyed, destroyed, or an obstacle
    void Revive(float hp);               // for a robot that is about to be destroyed
    void MoveTo(int newPositionIndex, float newScale);

    // Restores the player's robot as it was before the battle. Only the first call has an effect.
    void Release();

    bool isBlockClick = false; // set by tutorials: taps are ignored
    Event<UnitPtr> onStateChanged;

private:
    template <class T> void Show(T& shown, T value) {
        if (std::exchange(shown, value) != value) Refresh();
    }
    void Refresh();

    const bool _wasInSquad;
    const Fix64 _squadBonusBefore;
    UnitState _state{};
    bool _isReleased = false;
};

} // namespace vettle
