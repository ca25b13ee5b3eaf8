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
    if (!_next.back().isHeld) return;
    State& next = GetStateForInput();
    next.position = point;
    next.isHeld = false;
    next.isUp = true;
}

void Input::EndPress(bool canClick) {
    if (!_next.back().isHeld) return;
    Release(_next.back().position);
    _next.back().isCancelled = !canClick;
}

void Input::TakeSnapshot() {
    _now = _next.front();
    if (_next.size() == 1) _next.push_back(ContinueState(_now));
    _next.pop_front();
}

// A press or release has a frame of its own: later input goes to the next one. So even the quickest tap takes two
// frames, and what reacts to the press comes before the click.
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
