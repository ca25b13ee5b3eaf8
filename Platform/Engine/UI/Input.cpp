#include "Platform/Engine/UI/Input.h"

namespace vettle {

void Input::Press(Vector2 point, int button) {
    State& next = GetStateForInput();
    next.position = point;
    next.button = button;
    next.isDown = next.isHeld = true;
}

void Input::MoveTo(Vector2 point) { GetStateForInput().position = point; }

void Input::Release(Vector2 point) {
    State& next = _next.back();
    if (!std::exchange(next.isHeld, false)) return;
    next.position = point;
    next.isUp = true;
}

void Input::EndPress(bool canClick) {
    State& next = _next.back();
    next.isCancelled = next.isHeld && !canClick;
    Release(next.position);
}

void Input::TakeSnapshot() {
    _now = _next.front();
    if (_next.size() == 1) _next.push_back(ContinueState(_now));
    _next.pop_front();
}

// A press or release keeps its position: later input goes to the next frame.
Input::State& Input::GetStateForInput() {
    if (_next.back().isDown || _next.back().isUp) _next.push_back(ContinueState(_next.back()));
    return _next.back();
}

Input::State Input::ContinueState(const State& state) {
    State next;
    next.position = state.position;
    next.button = state.button;
    next.isHeld = state.isHeld;
    return next;
}

} // namespace vettle
