#include "UI/Controls/PointerSwipeDetector.h"

#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

static Duration Now() { return Loop::Current().clocks.Now(); }

PointerSwipeDetector::PointerSwipeDetector(Node& node) : Attachment(node) {
    PointerEvents& pointer = node.Pointer();
    Listen(pointer.down, [this](const PointerEvent& event) {
        if (event.isCovered) return;
        _isPointerDown = true;
        _downTime = Now();
        _lastPosition = event.hitPosition;
        _swipedDistanceSqr = 0;
        onSwipeStart.Raise();
    });
    Listen(pointer.move, [this](const PointerEvent& event) {
        if (event.isCovered) End();
        if (!_isPointerDown) return;
        const Vector2 movement = event.hitPosition - _lastPosition;
        _lastPosition = event.hitPosition;
        _swipedDistanceSqr += movement.x * movement.x + movement.y * movement.y;
        onSwipeProgress.Raise(movement);
    });
    Listen(pointer.up, [this](const PointerEvent&) { End(); });
    Listen(pointer.exit, [this](const PointerEvent&) { End(); });
    Listen(pointer.click, [this](const PointerEvent& event) {
        if (isClickPassthroughEnabled && !event.isCovered && IsTap()) PassClickThrough(event);
    });
}

void PointerSwipeDetector::SetPose(Vector2 middle, Vector2 size) {
    Owner().SetPosition({middle, Owner().Position().z});
    Owner().scale = Vector3(size, 1);
}

void PointerSwipeDetector::End() {
    if (std::exchange(_isPointerDown, false)) onSwipeEnd.Raise();
}

bool PointerSwipeDetector::IsTap() const {
    const bool isLong = Now() - _downTime >= swipeTimeThreshold;
    return _swipedDistanceSqr < swipeDistanceThreshold && !(isLong && _swipedDistanceSqr > noDistanceThreshold);
}

void PointerSwipeDetector::PassClickThrough(const PointerEvent& event) const {
    for (Node* hit : Screen::Current().CollidersAt(event.position))
        if (hit != &Owner()) return EventSystem::Click(*hit, event);
}

} // namespace vettle
