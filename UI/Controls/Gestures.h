// Gestures beyond a tap. Attach them to the node that the player touches:
//     _touch.onLongClick.Add([this] { ShowInfo(); }); // LongTouchButton& _touch = Attach<LongTouchButton>();
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Node.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// Reports a short or a long press. A finger that leaves the node cancels the press.
class LongTouchButton : public Attachment {
public:
    explicit LongTouchButton(Node& node);

    Event<> onClick;
    Event<> onLongClick;                      // raised while the finger is still down
    void InvokeOnClick() { onClick.Raise(); } // for the tutorial

private:
    void OnUpdate() override;
    void Reset() { _isPressed = _longPressTriggered = false; }

    bool _isPressed = false;
    bool _longPressTriggered = false;
};

VETTLE_ENUM(SwipeDirection, Left = 0, Right);

class UIHorizontalSwipeDetector : public Attachment {
public:
    explicit UIHorizontalSwipeDetector(Node& node);

    Event<SwipeDirection> onSwipe;
    bool detectsLeft = true;
    bool detectsRight = true;
    bool isInverted = true; // a finger that moves right reports Left, because it reveals the content on the left
    float minDistance = 80; // in pixels
    float maxVerticalShare = 0.5f;

private:
    void DetectSwipe(Vector2 movement) const;
};

} // namespace vettle
