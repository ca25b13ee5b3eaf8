#include "Gameplay/Battles/BattleSteps.h"

namespace vettle {

BattleSteps::Deferral::~Deferral() {
    --_steps._deferrals;
    _steps.Run();
}

void BattleSteps::Enter(FightState state) {
    _current = state;
    _isEntered = true;
    Run();
}

void BattleSteps::End() {
    _current = FightState::None;
    _isEntered = _isHeld = false;
    _running.End();
}

void BattleSteps::Run() {
    if (_deferrals > 0) return;
    ++_deferrals; // steps that are entered meanwhile run in this loop
    while (std::exchange(_isEntered, false)) {
        const FightState state = _current;
        Running step(_execute(state));
        const bool isOver = _isEntered || _current != state;
        if (!isOver) _running = std::move(step);
    }
    --_deferrals;
}

} // namespace vettle
