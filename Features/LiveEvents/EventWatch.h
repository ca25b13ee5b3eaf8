#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Tells a screen, once, that its event has ended. It asks in every frame: the end may have passed while the device
// slept, the connection was away or the screen was loading, and then nothing else tells.
class EventWatch : public Attachment {
public:
    EventWatch(Node& screen, std::function<bool()> isOn, std::function<void()> onEnded)
        : Attachment(screen), _isOn(std::move(isOn)), _onEnded(std::move(onEnded)) {}

private:
    void OnUpdate() override;

    std::function<bool()> _isOn;
    std::function<void()> _onEnded;
};

void ShowEventNotAvailableError(); // one pop-up

} // namespace vettle
