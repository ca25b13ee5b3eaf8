#pragma once

#include "Platform/Engine/Core/Tasks.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// The steps of a turn. Each one enters the next, or waits for the player or an animation.
VETTLE_ENUM(FightState, None = 0, Start, ActivateRobot, CheckDestroyActiveRobot, StartTurn, BattleAttackEffect,
            BattleBuffEffect, EndTurn, CheckDestroyed, Destroy, CheckDefeat, Disconnected);

// Runs the steps of a battle in one loop. Each step returns before the next one starts, so a long battle needs no more
// stack than a short one.
class BattleSteps {
public:
    // Delays the start of steps. A step that is entered during its lifetime starts when it is destroyed, after the rest
    // of the caller's work.
    class Deferral {
    public:
        explicit Deferral(BattleSteps& steps) : _steps(steps) { ++_steps._deferrals; }
        ~Deferral();
        Deferral(const Deferral&) = delete;

    private:
        BattleSteps& _steps;
    };

    explicit BattleSteps(std::function<Task<>(FightState)> execute) : _execute(std::move(execute)) {}

    FightState Current() const { return _current; }
    void Enter(FightState state); // call `End` before
    void End();

    // For a step that can't start yet: it does nothing until it is entered again.
    void Hold() { _isHeld = true; }
    bool IsHeld() const { return _isHeld; }

private:
    void Run();

    const std::function<Task<>(FightState)> _execute;
    FightState _current{};
    bool _isEntered = false; // entered, but not started
    bool _isHeld = false;
    int _deferrals = 0;
    Running _running;
};

} // namespace vettle
