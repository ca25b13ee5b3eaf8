#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Calls `onEnded` once when the screen's event has ended. It checks in each frame, because no message arrives if the
// event ends while the device sleeps, the connection is lost or the screen is loading.
class EventWatch : public Attachment {
public:
    EventWatch(Node& screen, std::function<bool()> isOn, std::function<void()> onEnded)
        : Attachment(screen), _isOn(std::move(isOn)), _onEnded(std::move(onEnded)) {}

private:
    void OnUpdate() override;

    std::function<bool()> _isOn;
    std::function<void()> _onEnded;
};

void ShowEventNotAvailableError();

} // namespace vettle
