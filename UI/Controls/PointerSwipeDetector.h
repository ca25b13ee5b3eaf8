#pragma once

#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

struct PointerEvent;

// Reports how a finger moves over an area of the scene, in world units. Can pass taps on to the object behind the area.
class PointerSwipeDetector : public Attachment {
public:
    explicit PointerSwipeDetector(Node& node);

    void SetPose(Vector2 middle, Vector2 size); // of the touch area

    Event<> onSwipeStart, onSwipeEnd;
    Event<Vector2> onSwipeProgress; // the movement since the last call

    bool isClickPassthroughEnabled = false;
    float swipeDistanceThreshold = 0.4f; // the sum of the squared steps from which the touch is a swipe, not a tap
    float noDistanceThreshold = 0.01f;   // the same for a long press
    Duration swipeTimeThreshold = Seconds(1);

private:
    void End();
    bool IsTap() const;
    void PassClickThrough(const PointerEvent& event) const;

    bool _isPointerDown = false;
    Duration _downTime;
    Vector2 _lastPosition;
    float _swipedDistanceSqr = 0;
};

} // namespace vettle
