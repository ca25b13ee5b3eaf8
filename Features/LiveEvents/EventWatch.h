#pragma once

#include "Features/LiveEvents/LiveEventsHandler.h"
#include "Platform/Engine/Scene/Behaviour.h"

namespace vettle {

// Tells a screen, once, that its event has ended: its active time is over, or it is gone. By then the controller may no
// longer be there.
class EventWatch : public Attachment {
public:
    EventWatch(Node& screen, LiveEventController& event, std::function<void()> onEnded)
        : Attachment(screen), _onEnded(std::move(onEnded)) {
        Listen(event.onDeactivated, [this] { End(); });
        Listen(event.onPhaseChanged, [this](LiveOpsEventPhase phase) {
            if (!IsActivePhase(phase)) End();
        });
    }
    void Stop() { _onEnded = nullptr; } // the screen has its own way out now

private:
    void End() {
        if (const auto onEnded = std::exchange(_onEnded, nullptr)) onEnded();
    }

    std::function<void()> _onEnded;
};

void ShowEventNotAvailableError(); // one pop-up

} // namespace vettle
