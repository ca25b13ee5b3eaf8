// Sends pointer events to the nodes under the pointer.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/Scene/Watched.h"
#include "Platform/Engine/UI/Input.h"

namespace vettle {

class Screen;

struct PointerEvent {
    Vector2 position; // pixels from the lower left corner
    Vector2 pressPosition;
    Vector2 step;        // since the last event
    int button = 0;      // 0: left, 1: right, 2: middle; a touch counts as left
    Handle<Node> hit;    // the node under the pointer
    Vector2 hitPosition; // the pointer's position in the world
    // True for an event in the world if a widget is in front of the hit node, or was when the press started.
    bool isCovered = false;
};

// The nearest node with a listener, starting at the one under the pointer, receives the event. Its ancestors do not.
struct PointerEvents {
    Event<PointerEvent> down, up, click, enter, exit, move, dragBegun, dragged, dragEnded, scrolled;
    bool isMovingFast = false; // then a press drags the node immediately, and clicks nothing in it
};

// Follows one press and sends its events to the nodes where it started.
class PointerTrack {
public:
    // `hasMoved`: the pointer has moved farther since the press than a thumb that taps.
    void Follow(Node* top, PointerEvent event, const Input& input, bool hasMoved);
    void CancelPress(const PointerEvent& event); // ends the press without a click
    Node* Held() const { return _isHeld ? _pressed.Get() : nullptr; }

private:
    void Hover(Node* top, const PointerEvent& event);
    void Press(Node* top, const PointerEvent& event);
    void Drag(const PointerEvent& event, bool hasMoved);
    void Release(const PointerEvent& event);

    Handle<Node> _hovered, _pressed, _dragged;
    bool _isDragging = false;
    bool _canClick = false;
    Watched<bool> _isHeld; // a release would click the pressed node
};

// A press, even if it hit no node.
struct FingerPress {
    Vector2 position;
    Duration time;    // start, in real time
    Handle<Node> hit; // the widget at this position
    bool isDrag = false;

    bool HasHit(const Node& node) const; // or anything in it
};

class EventSystem {
public:
    EventSystem(Screen& screen, Input& input);
    ~EventSystem();
    EventSystem(const EventSystem&) = delete;
    const Input& GetInput() const { return _input; }

    bool enabled = true; // false: ends the current press; after that, nodes receive no events and can't be hit
    // Lets `node` and all nodes below it receive events even if `enabled` is false, until the result is destroyed.
    // Several exceptions can exist at once.
    [[nodiscard]] std::shared_ptr<const void> AddException(Node& node);
    bool HasException() const;

    void SendEvents(); // once per frame
    // Finds widgets only, topmost first. A small button that a thumb has just missed counts as hit, unless the thumb is
    // on a neighbour of the button.
    std::vector<Node*> RayCast(Vector2 point) const;
    static void Click(Node& node, const PointerEvent& event); // raises `click` of exactly this node

    Node* Held() const { return _widgets.Held(); }          // the widget that a release would click
    const FingerPress& LastPress() const { return _press; } // the finger may still be down
    const FingerPress& PreviousPress() const { return _previousPress; }
    void ForgetPress() { _press = {}; } // so that `PreviousPress` is empty after the next press

    Node* Selected() const { return _selected.Get(); } // the node that receives keyboard input
    void Select(Node* node) { _selected = node; }

private:
    PointerEvent EventAt(Node* top) const;
    void RecordPress();
    bool HasMovedSincePress() const; // farther than a thumb that taps rolls
    bool IsExcepted(const Node& node) const;

    Screen& _screen;
    Input& _input;
    std::vector<std::weak_ptr<const Handle<Node>>> _exceptions;
    Vector2 _position;
    bool _isPressOnWidget = false;
    FingerPress _press, _previousPress;
    PointerTrack _widgets;
    PointerTrack _world; // for colliders, which receive events even if a widget is in front of them
    Handle<Node> _selected;
};

} // namespace vettle
