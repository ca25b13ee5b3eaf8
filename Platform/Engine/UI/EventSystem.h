// Brings pointer events to the nodes under the pointer, or above those in the tree.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/Input.h"

namespace vettle {

class Screen;

struct PointerEvent {
    Vector2 position; // pixels from the lower left corner
    Vector2 pressPosition;
    Vector2 step;        // since the last event
    int button = 0;      // left 0, right 1, middle 2; a touch is the left one
    Handle<Node> hit;    // what lies under the pointer now
    Vector2 hitPosition; // there, in the world
};

// A node with a listener catches the event, and nothing above it gets it.
struct PointerEvents {
    Event<PointerEvent> down, up, click, enter, exit, move, dragBegun, dragged, dragEnded, scrolled;
};

class EventSystem {
public:
    EventSystem(Screen& screen, Input& input) : _screen(screen), _input(input) {}

    bool enabled = true; // off: nobody gets events and nothing is hit

    void SendEvents();                               // of this frame
    std::vector<Node*> RayCast(Vector2 point) const; // topmost first
    // Runs the click handler of exactly that node.
    static void Click(Node& node, const PointerEvent& event);

    Node* Selected() const { return _selected.Get(); } // has the keyboard
    void Select(Node* node) { _selected = node ? Handle<Node>(*node) : Handle<Node>(); }

private:
    using Kind = Event<PointerEvent> PointerEvents::*;

    static Node* FindListener(Node* node, std::initializer_list<Kind> kinds);
    static void Send(Node* node, Kind kind, const PointerEvent& event);
    void Hover(Node* top);
    void Press(Node* top);
    void Drag();
    void Release(Node* top);

    Screen& _screen;
    Input& _input;
    PointerEvent _event;
    Handle<Node> _hovered, _pressed, _dragged, _selected;
    bool _isDragging = false;
    bool _mayClick = false;
};

} // namespace vettle
