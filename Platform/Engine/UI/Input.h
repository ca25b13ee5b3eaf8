// What the player did since the last frame: one pointer, which is the first touch or the mouse, and keys.
#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

enum class Key { Back, Q, R, Erase, Enter }; // `Back` is Escape, too

class Input {
public:
    // As the window or a test reports it. Points are in pixels from the lower left corner.
    void Press(Vector2 point, int button = 0);
    void MoveTo(Vector2 point);
    void Release(Vector2 point);
    void Scroll(Vector2 way) { _next.back().scroll = _next.back().scroll + way; }
    void PressKey(Key key) { _next.back().keys.insert(key); }
    void Type(std::string_view text) { _next.back().text += text; }

    void TakeSnapshot(); // at the start of the frame

    // In this frame
    bool IsPointerDown() const { return _now.isDown; } // went down
    bool IsPointerHeld() const { return _now.isHeld || _now.isDown; }
    bool IsPointerUp() const { return _now.isUp; }
    Vector2 PointerPosition() const { return _now.position; }
    int PointerButton() const { return _now.button; } // left 0, right 1, middle 2
    int TouchCount() const { return IsPointerHeld() ? 1 : 0; }
    Vector2 ScrollWay() const { return _now.scroll; }
    bool IsKeyDown(Key key) const { return _now.keys.contains(key); } // went down
    const std::string& TypedText() const { return _now.text; }

    float keyboardHeight = 0; // of the one on the screen, in pixels; 0 when unknown
    struct {
        bool isPresent = false;
        bool isOn = false;
        Vector3 unbiasedRate; // radians a second
    } gyroscope;

private:
    struct State {
        Vector2 position;
        int button = 0;
        bool isDown = false;
        bool isHeld = false;
        bool isUp = false;
        Vector2 scroll;
        std::set<Key> keys;
        std::string text;
    };

    static State Following(const State& state); // nothing new
    State& AfterClick();

    State _now;
    std::deque<State> _next{1}; // for a frame each: in a slow one the player may have done more
};

} // namespace vettle
