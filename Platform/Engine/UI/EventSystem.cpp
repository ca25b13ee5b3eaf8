#include "Platform/Engine/UI/EventSystem.h"

#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr float kDragPixels = 10; // on a screen of 1080 pixels' height: a finger is never quite still

std::vector<Node*> EventSystem::RayCast(Vector2 point) const {
    return enabled ? _screen.NodesAt(point) : std::vector<Node*>();
}

Node* EventSystem::FindListener(Node* node, std::initializer_list<Kind> kinds) {
    for (; node; node = node->Parent())
        for (const Kind kind : kinds)
            if (node->_pointer && (node->_pointer.get()->*kind).HasListeners()) return node;
    return nullptr;
}

void EventSystem::Send(Node* node, Kind kind, const PointerEvent& event) {
    if (node && node->_pointer) (node->_pointer.get()->*kind).Raise(event);
}

void EventSystem::Click(Node& node, const PointerEvent& event) { Send(&node, &PointerEvents::click, event); }

void EventSystem::SendEvents() {
    if (!enabled) {
        _pressed = _dragged = _hovered = {};
        return;
    }
    const Vector2 position = _input.PointerPosition();
    const std::vector<Node*> hits = RayCast(position);
    Node* const top = hits.empty() ? nullptr : hits.front();
    _event.step = position - _event.position;
    _event.position = position;
    _event.button = _input.PointerButton();
    _event.hit = top ? Handle<Node>(*top) : Handle<Node>();
    if (top) _event.hitPosition = top->ToWorld()(_screen.ToLocal(*top, position));

    Hover(FindListener(top, {&PointerEvents::enter, &PointerEvents::exit}));
    if (_event.step != Vector2()) Send(FindListener(top, {&PointerEvents::move}), &PointerEvents::move, _event);
    if (_input.ScrollWay() != Vector2()) {
        PointerEvent scroll = _event;
        scroll.step = _input.ScrollWay();
        Send(FindListener(top, {&PointerEvents::scrolled}), &PointerEvents::scrolled, scroll);
    }
    if (_input.IsPointerDown()) Press(top);
    if (_input.IsPointerHeld()) Drag();
    if (_input.IsPointerUp()) Release(top);
}

void EventSystem::Hover(Node* top) {
    if (_hovered.Get() == top) return;
    const Handle<Node> left = std::exchange(_hovered, top ? Handle<Node>(*top) : Handle<Node>());
    Send(left.Get(), &PointerEvents::exit, _event);
    Send(_hovered.Get(), &PointerEvents::enter, _event);
}

void EventSystem::Press(Node* top) {
    _event.pressPosition = _event.position;
    _isDragging = false;
    _mayClick = true;
    Node* const pressed = FindListener(top, {&PointerEvents::down, &PointerEvents::up, &PointerEvents::click});
    Node* const dragged =
        FindListener(top, {&PointerEvents::dragBegun, &PointerEvents::dragged, &PointerEvents::dragEnded});
    _pressed = pressed ? Handle<Node>(*pressed) : Handle<Node>();
    _dragged = dragged ? Handle<Node>(*dragged) : Handle<Node>();
    if (_selected.Get() != pressed) _selected = {};
    Send(pressed, &PointerEvents::down, _event);
}

void EventSystem::Drag() {
    const float threshold = kDragPixels * _screen.CanvasScale();
    if (!_dragged || (!_isDragging && (_event.position - _event.pressPosition).Length() <= threshold)) return;
    if (!_isDragging) {
        _isDragging = true;
        _mayClick = _pressed == _dragged; // a list that moves takes the press from its button
        Send(_dragged.Get(), &PointerEvents::dragBegun, _event);
    }
    if (_event.step != Vector2()) Send(_dragged.Get(), &PointerEvents::dragged, _event);
}

void EventSystem::Release(Node* top) {
    Send(_pressed.Get(), &PointerEvents::up, _event);
    const bool isOverPressed =
        FindListener(top, {&PointerEvents::down, &PointerEvents::up, &PointerEvents::click}) == _pressed.Get();
    if (_mayClick && isOverPressed) Send(_pressed.Get(), &PointerEvents::click, _event);
    if (std::exchange(_isDragging, false)) Send(_dragged.Get(), &PointerEvents::dragEnded, _event);
    _pressed = _dragged = {};
}

} // namespace vettle
