#include "UI/Controls/Gestures.h"

#include "Platform/Engine/UI/EventSystem.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

LongTouchButton::LongTouchButton(Node& node) : Attachment(node) {
    PointerEvents& pointer = node.Pointer();
    Listen(pointer.down, [this](const PointerEvent&) {
        _isPressed = true;
        _longPressTriggered = false;
    });
    Listen(pointer.up, [this](const PointerEvent&) {
        const bool isClick = _isPressed && !_longPressTriggered;
        Reset();
        if (isClick) onClick.Raise();
    });
    Listen(pointer.exit, [this](const PointerEvent&) { Reset(); });
}

void LongTouchButton::OnUpdate() {
    const MobileInput& input = Services().input;
    if (!_isPressed || _longPressTriggered || !input.IsLongTouch() || input.GetActiveTouchesCount() > 1) return;
    _longPressTriggered = true;
    onLongClick.Raise();
}

UIHorizontalSwipeDetector::UIHorizontalSwipeDetector(Node& node) : Attachment(node) {
    Listen(node.Pointer().dragEnded,
           [this](const PointerEvent& event) { DetectSwipe(event.position - event.pressPosition); });
}

void UIHorizontalSwipeDetector::DetectSwipe(Vector2 movement) const {
    const float width = std::abs(movement.x);
    if (width < minDistance || std::abs(movement.y) > width * maxVerticalShare) return;
    const SwipeDirection direction = (movement.x > 0) != isInverted ? SwipeDirection::Right : SwipeDirection::Left;
    if (direction == SwipeDirection::Left ? detectsLeft : detectsRight) onSwipe.Raise(direction);
}

} // namespace vettle
