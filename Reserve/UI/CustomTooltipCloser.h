#pragma once

#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

// On a tooltip that no manager shows: the next touch hides it, wherever it lands.
class CustomTooltipCloser : public Attachment {
public:
    using Attachment::Attachment;

private:
    void OnEnabled() override { _shownAt = Now(); }
    void OnUpdate() override {
        if (Screen::Current().events->GetInput().IsPointerDown() && Now() != _shownAt) Owner().SetActive(false);
    }
    static Duration Now() { return Loop::Current().clocks.Now(Clock::Real); }

    Duration _shownAt; // the touch that shows it does not hide it
};

} // namespace vettle
