#pragma once

#include "Platform/Engine/Scene/Camera.h"
#include "UI/Widgets/PointerSwipeDetector.h"

namespace vettle {

struct ScrollerParams {
    int inertialFramesCount = 4;      // of which the speed is the average
    float friction = 0.94f;           // share of the speed that is lost in a second
    float minVelocityForMove = 0.05f; // units of the world a frame
};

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

    const Handle<Camera> _camera;
    ScrollInertia _inertia;
    Box _bounds; // around the content's own place
};

} // namespace vettle
