#include "UI/Controls/Scroller2D.h"

#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

// The bounds of all nodes below this one, in world units.
Box GetBoundsOfChildren(const Node& node) {
    Box bounds{node.Position(), node.Position()};
    for (const Node* child : node.Children()) {
        const Collider* const collider = child->Find<Collider>();
        bounds = Join(bounds, Around(child->ToWorld(), collider ? collider->Bounds() : child->Rectangle()));
        if (child->ChildCount() > 0) bounds = Join(bounds, GetBoundsOfChildren(*child));
    }
    return bounds;
}

} // namespace

void ScrollInertia::RegisterMove(Vector2 movement) {
    _movements.push_back(movement);
    if (static_cast<int>(_movements.size()) > _params.inertialFramesCount) _movements.pop_front();
}

void ScrollInertia::Start() {
    if (_movements.empty()) return;
    Vector2 sum;
    for (const Vector2 movement : _movements) sum = sum + movement;
    _velocity = sum * (1 / static_cast<float>(_movements.size()));
    _movements.clear();
    _isMoving = true;
}

std::optional<Vector2> ScrollInertia::Advance(float seconds) {
    if (!_isMoving) return std::nullopt;
    const Vector2 movement = _velocity;
    _velocity = _velocity * (1 - std::clamp(seconds * _params.friction, 0.0f, 1.0f));
    if (_velocity.Length() < _params.minVelocityForMove) _isMoving = false;
    return movement;
}

Scroller2D::Scroller2D(Node& content, Camera& camera, PointerSwipeDetector& touches, const ScrollerParams& params)
    : Attachment(content), _camera(camera), _touches(touches), _viewportOffset(params.viewportOffset),
      _inertia(params) {
    Listen(touches.onSwipeStart, [this] { _inertia.Stop(); });
    Listen(touches.onSwipeProgress, [this](Vector2 movement) {
        ApplyScroll(movement.x);
        _inertia.Stop();
        _inertia.RegisterMove(movement);
    });
    Listen(touches.onSwipeEnd, [this] { _inertia.Start(); });
    FitTouchArea();
    UpdateContentBounds();
}

void Scroller2D::UpdateContentBounds() {
    const Box bounds = GetBoundsOfChildren(Owner());
    const Vector2 place = Owner().Position();
    _bounds = {bounds.min - place, bounds.max - place};
    ApplyScroll(0);
}

void Scroller2D::FocusOn(Vector2 point) {
    if (_camera) ApplyScroll(_camera->Position().x - point.x);
}

void Scroller2D::OnUpdate() {
    FitTouchArea();
    if (const auto movement = _inertia.Advance(Loop::Current().clocks.Delta())) ApplyScroll(movement->x);
}

void Scroller2D::FitTouchArea() {
    if (!_camera || !_touches) return;
    const auto& [left, right, top, bottom] = _viewportOffset;
    const Vector2 screen = Screen::Current().Pixels();
    const float pixel = 2 * _camera->orthographicSize / screen.y; // in world units
    _touches->SetPose(_camera->Position() + Vector3(left - right, bottom - top) * (pixel / 2),
                      (screen - Vector2{left + right, top + bottom}) * pixel);
}

void Scroller2D::ApplyScroll(float movement) {
    if (!_camera) return;
    const Vector2 screen = Screen::Current().Pixels();
    const float half = _camera->orthographicSize * screen.x / screen.y; // half of the visible width
    const float middle = _camera->Position().x;
    const float minX = middle + half - _bounds.max.x;
    const float maxX = middle - half - _bounds.min.x;
    const Vector3 place = Owner().Position();
    const float x = place.x + movement * sensitivity;
    Owner().SetPosition({x < minX ? minX : std::min(x, maxX), place.y, place.z});
}

} // namespace vettle
