#pragma once

#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

struct PointerEvent;

// How a finger moves over something in the world, in units of the world. A tap goes on to what lies behind, if wanted.
class PointerSwipeDetector : public Attachment {
public:
    explicit PointerSwipeDetector(Node& node);

    void SetPose(Vector2 middle, Vector2 size); // of the area where it is touched

    Event<> onSwipeStart, onSwipeEnd;
    Event<Vector2> onSwipeProgress; // the way since the last time

    bool isClickPassthroughEnabled = false;
    float swipeDistanceThreshold = 0.4f; // of the sum of all steps, each squared: no tap from here on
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
