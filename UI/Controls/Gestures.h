// What a finger does with a node beyond a tap. Attach one to whatever is touched:
//     _touch.onLongClick.Add([this] { ShowInfo(); }); // LongTouchButton& _touch = Attach<LongTouchButton>();
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Node.h"
#include "Platform/Values/Enum.h"

namespace vettle {

struct PointerEvent;

// A short press or a long one. A finger that leaves the node has not pressed it.
class LongTouchButton : public Attachment {
public:
    explicit LongTouchButton(Node& node);

    Event<> onClick;
    Event<> onLongClick;                      // while the finger still rests there
    void InvokeOnClick() { onClick.Raise(); } // for the tutorial

private:
    void OnUpdate() override;
    void Forget() { _isPressed = _longPressTriggered = false; }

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
    bool isInverted = true; // a finger that moves to the right leads to what lies on the left
    float minDistance = 80; // pixels
    float maxVerticalShare = 0.5f;

private:
    void Judge(Vector2 way) const;
};

} // namespace vettle
