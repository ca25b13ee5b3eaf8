#include "Reserve/UI/UITooltipTriggerComponent.h"

#include "Platform/Engine/UI/EventSystem.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr UIId kWindow = UIId::MiniUpgradeWindow;

static void Close() {
    WindowBase* const window = Services().ui.GetOpenedWindow(kWindow);
    if (window && window->GetState() != UIStateType::UIStateClosing) window->Close();
}

UITooltipTriggerComponent::UITooltipTriggerComponent(Node& node, Duration delay) : Attachment(node) {
    Listen(node.Pointer().enter, [this, delay](const PointerEvent&) {
        _opening = Running(CallLater(delay, [] { Services().ui.OpenWindow(kWindow); }, Clock::Real));
    });
    Listen(node.Pointer().exit, [this](const PointerEvent&) {
        _opening.End();
        Close();
    });
}

void UITooltipTriggerComponent::OnUpdate() {
    if (Services().ui.IsOpenedWindow(kWindow) && Services().input.IsPointerOverDarkPanel()) Close();
}

} // namespace vettle
