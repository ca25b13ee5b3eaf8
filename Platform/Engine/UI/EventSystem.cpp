#include "Platform/Engine/UI/EventSystem.h"

#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

constexpr float kDragDistance = 20; // canvas units; a thumb that taps rolls by up to a millimetre

using Kind = Event<PointerEvent> PointerEvents::*;
constexpr std::array kPresses{&PointerEvents::down, &PointerEvents::up, &PointerEvents::click};
constexpr std::array kDrags{&PointerEvents::dragBegun, &PointerEvents::dragged, &PointerEvents::dragEnded};
constexpr std::array kHovers{&PointerEvents::enter, &PointerEvents::exit};
constexpr std::array kMoves{&PointerEvents::move};
constexpr std::array kScrolls{&PointerEvents::scrolled};

Node* FindListener(Node* node, std::span<const Kind> kinds) {
    for (; node; node = node->Parent())
        if (const PointerEvents* const events = node->FindPointer())
            if (std::ranges::any_of(kinds, [&](Kind kind) { return (events->*kind).HasListeners(); })) return node;
    return nullptr;
}

Node* FindFastMoving(Node* node) {
    for (; node; node = node->Parent())
        if (node->FindPointer() && node->FindPointer()->isMovingFast) return node;
    return nullptr;
}

void Send(Node* node, Kind kind, const PointerEvent& event) {
    if (node && node->FindPointer()) (node->FindPointer()->*kind).Raise(event);
}

// Whether the nodes lie side by side. Otherwise one is behind the other, such as a list or card behind its buttons.
bool AreNeighbours(const Screen& screen, const Node& one, const Node& other) {
    const auto place = [&](const Node& node) { return Around(screen.ToPixels(node), node.Rectangle()); };
    const Vector2 common = Common(place(one), place(other)).Size();
    return common.x < 1 || common.y < 1; // rounded positions of neighbours that touch may overlap
}

} // namespace

bool FingerPress::HasHit(const Node& node) const {
    const Node* const widget = hit.Get();
    return widget && (widget == &node || widget->IsBelow(node));
}

void PointerTrack::Follow(Node* top, PointerEvent event, const Input& input, bool hasMoved) {
    Hover(FindListener(top, kHovers), event);
    if (event.step != Vector2()) Send(FindListener(top, kMoves), &PointerEvents::move, event);
    if (input.IsPointerDown())
        Press(top, event);
    else if (input.IsPointerHeld() || input.IsPointerUp()) // a quick finger can move and leave within one slow frame
        Drag(event, hasMoved);
    _isHeld = _canClick && _pressed && FindListener(top, kPresses) == _pressed.Get();
    if (input.IsPointerUp()) input.IsPressCancelled() ? CancelPress(event) : Release(event);
    if (input.ScrollDelta() == Vector2()) return;
    event.step = input.ScrollDelta();
    Send(FindListener(top, kScrolls), &PointerEvents::scrolled, event);
}

void PointerTrack::Hover(Node* top, const PointerEvent& event) {
    if (_hovered.Get() == top) return;
    const Handle<Node> left = std::exchange(_hovered, top);
    Send(left.Get(), &PointerEvents::exit, event);
    Send(_hovered.Get(), &PointerEvents::enter, event);
}

void PointerTrack::Press(Node* top, const PointerEvent& event) {
    Node* const moving = FindFastMoving(top);
    _isDragging = moving;
    _dragged = moving ? moving : FindListener(top, kDrags);
    _pressed = _isDragging ? _dragged : FindListener(top, kPresses);
    _canClick = !_isDragging;
    _isHeld = false; // another mouse button may have held another node
    Send(_pressed.Get(), &PointerEvents::down, event);
    if (_isDragging) Send(_dragged.Get(), &PointerEvents::dragBegun, event);
}

void PointerTrack::Drag(const PointerEvent& event, bool hasMoved) {
    if (!_dragged || !(_isDragging || hasMoved)) return;
    if (!std::exchange(_isDragging, true)) {
        _canClick = _pressed == _dragged; // if a list starts to move, its button loses the press
        Send(_dragged.Get(), &PointerEvents::dragBegun, event);
    }
    if (event.step != Vector2()) Send(_dragged.Get(), &PointerEvents::dragged, event);
}

void PointerTrack::Release(const PointerEvent& event) {
    Send(_pressed.Get(), &PointerEvents::up, event);
    if (_isHeld) Send(_pressed.Get(), &PointerEvents::click, event);
    _isHeld = false;
    if (std::exchange(_isDragging, false)) Send(_dragged.Get(), &PointerEvents::dragEnded, event);
    _pressed = _dragged = {};
}

void PointerTrack::CancelPress(const PointerEvent& event) {
    Hover(nullptr, event); // first, since a node that the pointer has left ignores the release
    _isHeld = false;
    Release(event);
}

EventSystem::EventSystem(Screen& screen, Input& input) : _screen(screen), _input(input) { screen.events = this; }
EventSystem::~EventSystem() { _screen.events = nullptr; }

std::shared_ptr<const void> EventSystem::AddException(Node& node) {
    std::erase_if(_exceptions, [](const auto& exception) { return exception.expired(); });
    const auto exception = std::make_shared<const Handle<Node>>(node);
    _exceptions.push_back(exception);
    return exception;
}

bool EventSystem::HasException() const {
    return std::ranges::any_of(_exceptions, [](const auto& exception) {
        const auto held = exception.lock();
        return held && *held;
    });
}

bool EventSystem::IsExcepted(const Node& node) const {
    return std::ranges::any_of(_exceptions, [&](const auto& exception) {
        const auto held = exception.lock();
        return held && *held && (held->Get() == &node || node.IsBelow(**held));
    });
}

std::vector<Node*> EventSystem::RayCast(Vector2 point) const {
    if (!enabled && !HasException()) return {};
    std::vector<Node*> hits = _screen.NodesAt(point);
    Node* const top = hits.empty() ? nullptr : hits.front();
    Node* const missed = _screen.FindMissedButton(point, top);
    const Node* const pressed = FindListener(top, kPresses);
    if (missed && !(pressed && AreNeighbours(_screen, *pressed, *missed))) hits.insert(hits.begin(), missed);
    if (!enabled) std::erase_if(hits, [this](const Node* hit) { return !IsExcepted(*hit); });
    return hits;
}

void EventSystem::Click(Node& node, const PointerEvent& event) { Send(&node, &PointerEvents::click, event); }

PointerEvent EventSystem::EventAt(Node* top) const {
    const Vector2 position = _input.PointerPosition();
    PointerEvent event{position, _press.position, position - _position, _input.PointerButton(), top, {}};
    if (top) event.hitPosition = top->ToWorld()(_screen.ToLocal(*top, position));
    return event;
}

bool EventSystem::HasMovedSincePress() const {
    return (_input.PointerPosition() - _press.position).Length() > kDragDistance * _screen.CanvasScale();
}

// Also records presses while events are disabled, since the player may continue to tap.
void EventSystem::RecordPress() {
    const Vector2 position = _input.PointerPosition();
    if (_input.IsPointerDown()) {
        const std::vector<Node*> hits = RayCast(position);
        Node* const hit = hits.empty() ? nullptr : hits.front();
        const Duration now = RealNow();
        const bool stopsList = FindFastMoving(hit); // this is no tap, so it counts as a drag
        _previousPress = std::exchange(_press, {position, now, hit, stopsList});
    } else if (_input.IsPointerHeld() || _input.IsPointerUp()) {
        // A thumb can slide over a button that is not in a list, and still tap it.
        _press.isDrag |= HasMovedSincePress() && FindListener(_press.hit.Get(), kDrags);
    }
}

void EventSystem::SendEvents() {
    RecordPress();
    const bool isQuiet = _input.PointerPosition() == _position && !_input.IsPointerHeld() && !_input.IsPointerUp() &&
                         _input.ScrollDelta() == Vector2();
    const bool isOff = !enabled && !HasException();
    if (isOff) {
        _widgets.CancelPress(EventAt(nullptr));
        _world.CancelPress(EventAt(nullptr));
    }
    if (isOff || isQuiet) return;

    const bool isTouched = _input.IsPointerHeld() || _input.IsPointerUp();
    const bool hasMoved = HasMovedSincePress();
    const bool isStill = isTouched && !hasMoved;
    const Vector2 place = isStill ? _press.position : _input.PointerPosition(); // a thumb that rolls misses no button
    const std::vector<Node*> widgets = RayCast(place);
    const Camera* const camera = _screen.MainCamera();
    const bool isWorldTouched = enabled && (!camera || camera->sendsPointerEvents);
    const std::vector<Node*> colliders = isWorldTouched ? _screen.CollidersAt(place) : std::vector<Node*>();
    Node* const widget = widgets.empty() ? nullptr : widgets.front();
    Node* const collider = colliders.empty() ? nullptr : colliders.front();
    if (_input.IsPointerDown() && _selected && (!widget || !(widget == _selected.Get() || widget->IsBelow(*_selected))))
        _selected = {};
    if (_input.IsPointerDown()) _isPressOnWidget = widget;
    const PointerEvent onWidget = EventAt(widget);
    PointerEvent onCollider = EventAt(collider);
    onCollider.isCovered = widget || _isPressOnWidget;
    _position = _input.PointerPosition();
    const Handle<Node> alive = collider; // the widget's events may destroy the collider
    _widgets.Follow(widget, onWidget, _input, hasMoved);
    _world.Follow(alive.Get(), onCollider, _input, hasMoved);
    if (_input.IsPointerUp()) _isPressOnWidget = false;
}

} // namespace vettle
