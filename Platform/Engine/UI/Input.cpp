#include "Platform/Engine/UI/Input.h"

namespace vettle {

void Input::Press(Vector2 point, int button) {
    _next.position = point;
    _next.button = button;
    _next.isDown = _next.isHeld = true;
}

void Input::MoveTo(Vector2 point) { _next.position = point; }

void Input::Release(Vector2 point) {
    _next.position = point;
    _next.isUp = _next.isHeld;
    _next.isHeld = false;
}

void Input::TakeSnapshot() {
    _now = _next;
    _next.isDown = _next.isUp = false;
    _next.scroll = {};
    _next.keys.clear();
    _next.text.clear();
}

} // namespace vettle
