#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Asks for an explanation when a pointer rests on the item, or after a single tap. A double tap shows nothing, so a
// single tap has to wait for a possible second one.
class ItemWithInfoWindowUI : public Attachment {
public:
    explicit ItemWithInfoWindowUI(Node& node);

    Event<bool> onShowWindow; // true: after a tap
    void RefreshTween() { _resting.End(); }

    Duration delayTime = Seconds(1);
    Duration doubleClickDelay = Seconds(0.2);

private:
    void OnDown();

    bool _waitingOnSecondClick = false;
    Running _resting, _clicking;
};

} // namespace vettle
