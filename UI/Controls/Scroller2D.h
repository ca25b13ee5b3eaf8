#pragma once

#include "Platform/Engine/Scene/Camera.h"
#include "Services/StaticData/MapData.h"
#include "UI/Controls/PointerSwipeDetector.h"

namespace vettle {

// Goes on with a movement after the finger has left.
class ScrollInertia {
public:
    explicit ScrollInertia(const ScrollerParams& params) : _params(params) {}

    void RegisterMove(Vector2 way);
    void Start();
    void Stop() { _isMoving = false; }
    std::optional<Vector2> Advance(float seconds); // the way of this frame, while it moves

private:
    const ScrollerParams _params;
    std::deque<Vector2> _ways;
    Vector2 _velocity;
    bool _isMoving = false;
};

// On content in the world that is wider than the view: a finger moves it to the left and right, never so far that the
// view shows what lies beside it.
class Scroller2D : public Attachment {
public:
    Scroller2D(Node& content, Camera& camera, PointerSwipeDetector& touches, const ScrollerParams& params = {});

    void UpdateContentBounds();  // after its children have changed
    void FocusOn(Vector2 point); // brings it to the middle, as far as it goes

    float sensitivity = 1;

private:
    void OnUpdate() override;
    void ApplyScroll(float way);
    void FitTouchArea();

    const Handle<Camera> _camera;
    const Handle<PointerSwipeDetector> _touches; // over all that the camera sees
    const Edges _viewportOffset;
    ScrollInertia _inertia;
    Box _bounds; // around the content's own place
};

} // namespace vettle
