// Brings pointer events to the nodes under the pointer, or above those in the tree.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/Input.h"

namespace vettle {

class Screen;

struct PointerEvent {
    Vector2 position; // pixels from the lower left corner
    Vector2 pressPosition;
    Vector2 step;           // since the last event
    int button = 0;         // left 0, right 1, middle 2; a touch is the left one
    Handle<Node> hit;       // what lies under the pointer now
    Vector2 hitPosition;    // there, in the world
    bool isCovered = false; // a widget lies before what was hit in the world, or did when the finger came down
};

// A node with a listener catches the event, and nothing above it gets it.
struct PointerEvents {
    Event<PointerEvent> down, up, click, enter, exit, move, dragBegun, dragged, dragEnded, scrolled;
};

// What one press does to the nodes that it began with.
class PointerTrack {
public:
    void Follow(Node* top, PointerEvent event, const Input& input, float dragThreshold);
    void LetGo(const PointerEvent& event); // as if the finger had left the screen without a click

private:
    void Hover(Node* top, const PointerEvent& event);
    void Press(Node* top, const PointerEvent& event);
    void Drag(const PointerEvent& event, float threshold);
    void Release(Node* top, const PointerEvent& event);

    Handle<Node> _hovered, _pressed, _dragged;
    bool _isDragging = false;
    bool _mayClick = false;
};

// A finger that came down, be it on nothing.
struct FingerPress {
    Vector2 position;
    Duration time;    // real time of its coming down
    Handle<Node> hit; // the widget there
    bool isDrag = false;
};

class EventSystem {
public:
    EventSystem(Screen& screen, Input& input);
    ~EventSystem();
    EventSystem(const EventSystem&) = delete;
    const Input& GetInput() const { return _input; }

    bool enabled = true; // off: nothing is hit, and nobody gets events once what was held has been let go
    // But for this one and what is below it, for as long as somebody holds the answer. There may be several.
    [[nodiscard]] std::shared_ptr<const void> Except(Node& node);
    bool HasException() const;

    void SendEvents();                                        // of this frame
    std::vector<Node*> RayCast(Vector2 point) const;          // widgets only, topmost first
    static void Click(Node& node, const PointerEvent& event); // runs the click handler of exactly that node

    const FingerPress& LastPress() const { return _press; } // it may still be held
    const FingerPress& PressBefore() const { return _pressBefore; }
    void ForgetPress() { _press = {}; } // the next one is another finger's

    Node* Selected() const { return _selected.Get(); } // has the keyboard
    void Select(Node* node) { _selected = node ? Handle<Node>(*node) : Handle<Node>(); }

private:
    PointerEvent EventAt(Node* top) const;
    void FollowPress();
    bool IsExcepted(const Node& node) const;

    Screen& _screen;
    Input& _input;
    std::vector<std::weak_ptr<const Handle<Node>>> _exceptions;
    Vector2 _position;
    Vector2 _pressPosition;
    bool _isPressOnWidget = false;
    FingerPress _press, _pressBefore;
    PointerTrack _widgets;
    PointerTrack _world; // its colliders get their events also when a widget lies before them
    Handle<Node> _selected;
};

} // namespace vettle
