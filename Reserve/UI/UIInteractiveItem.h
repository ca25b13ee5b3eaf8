#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Recognizes a press of at least `tapDelay`. The tap counts when the finger is lifted, or after `maxHold`.
class UIInteractiveItem : public Attachment {
public:
    explicit UIInteractiveItem(Node& node);

    Event<> onHovered, onSettled, onTappedLeft;
    Duration tapDelay = Seconds(1);
    Duration maxHold = Seconds(1.5);

private:
    void Press();
    void Release();

    bool _tappedLeft = false;
    Running _hold, _forcedTap;
};

} // namespace vettle
