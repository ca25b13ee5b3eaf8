#pragma once

#include "Platform/Engine/Core/Tasks.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// The steps of a turn. Each leads to the next, or waits for the player or an animation.
VETTLE_ENUM(FightState, None = 0, Start, ActivateRobot, CheckDestroyActiveRobot, StartTurn, BattleAttackEffect,
            BattleBuffEffect, EndTurn, CheckDestroyed, Destroy, CheckDefeat, Disconnected);

// Runs the steps of a battle in one loop. A step that enters the next one returns before that begins, so a long battle
// needs no more stack than a short one.
class BattleSteps {
public:
    // A step that is entered during its lifetime begins at its end, after the rest of the caller's work.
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
    void Enter(FightState state); // after `End`
    void End();

    // For a step that may not begin yet: it does nothing until it is entered again.
    void Hold() { _isHeld = true; }
    bool IsHeld() const { return _isHeld; }

private:
    void Run();

    const std::function<Task<>(FightState)> _execute;
    FightState _current{};
    bool _isEntered = false; // and has not begun
    bool _isHeld = false;
    int _deferrals = 0;
    Running _running;
};

} // namespace vettle
