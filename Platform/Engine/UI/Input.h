// The player's input: keys, and one pointer, which is a finger or the mouse.
#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

enum class Key { Back, Q, R, Enter }; // `Back` is also the Escape key

class Input {
public:
    // Called by the window or by a test. Points are in pixels from the lower left corner.
    void Press(Vector2 point, int button = 0);
    void MoveTo(Vector2 point);
    void Release(Vector2 point);
    void EndPress(bool canClick); // releases the pointer where it is
    void Scroll(Vector2 distance) { _next.back().scroll = _next.back().scroll + distance; }
    void PressKey(Key key) { _next.back().keys.insert(key); }
    void Type(std::string_view text) { _next.back().text += text; } // "\b" erases the letter before it

    void TakeSnapshot(); // called at the start of the frame

    // Input of the current frame
    bool IsPointerDown() const { return _now.isDown; } // pressed in this frame
    bool IsPointerHeld() const { return _now.isHeld; }
    bool IsPointerUp() const { return _now.isUp; }
    bool IsPressCancelled() const { return _now.isCancelled; } // `IsPointerUp` is true, too
    Vector2 PointerPosition() const { return _now.position; }
    int PointerButton() const { return _now.button; } // 0: left, 1: right, 2: middle
    int TouchCount() const { return IsPointerHeld() ? 1 : 0; }
    Vector2 ScrollDelta() const { return _now.scroll; }
    bool IsKeyDown(Key key) const { return _now.keys.contains(key); } // pressed in this frame
    const std::string& TypedText() const { return _now.text; }

    float keyboardHeight = 0; // of the on-screen keyboard, in pixels; 0: unknown
    struct {
        bool isPresent = false;
        bool isOn = false;
        Vector3 unbiasedRate; // radians per second
    } gyroscope;

private:
    struct State {
        Vector2 position;
        int button = 0;
        bool isDown = false;
        bool isHeld = false;
        bool isUp = false;
        bool isCancelled = false;
        Vector2 scroll;
        std::set<Key> keys;
        std::string text;
    };

    static State ContinueState(const State& state); // keeps the pointer's position and buttons, without events
    State& GetStateForInput();

    State _now;
    std::deque<State> _next{1}; // one state per frame; a slow frame may receive input for several
};

} // namespace vettle
