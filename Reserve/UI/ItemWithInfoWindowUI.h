#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Something that explains itself: to a pointer that rests on it, and to one tap, which may have to wait for a second
// one. Two taps mean something else, and show nothing.
class ItemWithInfoWindowUI : public Attachment {
public:
    explicit ItemWithInfoWindowUI(Node& node);

    Event<bool> onShowWindow; // whether it was tapped
    void RefreshTween() { _resting.End(); }

    Duration delayTime = Seconds(1);
    Duration doubleClickDelay = Seconds(0.2);

private:
    void OnDown();

    bool _waitingOnSecondClick = false;
    Running _resting, _clicking;
};

} // namespace vettle
