#include "UI/Controls/HyperlinkText.h"

#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Services/GameServices.h"

namespace vettle {

PrivacyPolicyHyperlinkHandler::PrivacyPolicyHyperlinkHandler() {
    catchesTouches = true;
    Pointer().click.Add([this](const PointerEvent& event) {
        if (const auto address = FindLink(event.position)) Services().device.system.OpenAddress(*address);
    });
}

} // namespace vettle
