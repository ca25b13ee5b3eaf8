#pragma once

#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

// For a tooltip that no manager controls: the next touch anywhere hides it.
class CustomTooltipCloser : public Attachment {
public:
    using Attachment::Attachment;

private:
    void OnEnabled() override { _shownAt = RealNow(); }
    void OnUpdate() override {
        if (Screen::Current().events->GetInput().IsPointerDown() && RealNow() != _shownAt) Owner().SetActive(false);
    }

    Duration _shownAt; // the touch that shows the tooltip must not hide it
};

} // namespace vettle
