#pragma once

#include "Platform/Engine/Scene/Camera.h"
#include "Services/StaticData/MapData.h"
#include "UI/Controls/PointerSwipeDetector.h"

namespace vettle {

// Continues a movement after the finger has left the screen.
class ScrollInertia {
public:
    explicit ScrollInertia(const ScrollerParams& params) : _params(params) {}

    void RegisterMove(Vector2 movement);
    void Start();
    void Stop() { _isMoving = false; }
    std::optional<Vector2> Advance(float seconds); // the movement of this frame; null when it has stopped

private:
    const ScrollerParams _params;
    std::deque<Vector2> _movements;
    Vector2 _velocity;
    bool _isMoving = false;
};

// Attach this to scene content that is wider than the camera's view. A finger moves it left and right, but never beyond
// its ends.
class Scroller2D : public Attachment {
public:
    Scroller2D(Node& content, Camera& camera, PointerSwipeDetector& touches, const ScrollerParams& params = {});

    void UpdateContentBounds();  // call this when the children have changed
    void FocusOn(Vector2 point); // moves the point to the middle of the view, as far as the content reaches

    float sensitivity = 1;

private:
    void OnUpdate() override;
    void ApplyScroll(float movement);
    void FitTouchArea();

    const Handle<Camera> _camera;
    const Handle<PointerSwipeDetector> _touches; // covers the camera's whole view
    const Edges _viewportOffset;
    ScrollInertia _inertia;
    Box _bounds; // relative to the content's position
};

} // namespace vettle
