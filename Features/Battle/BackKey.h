#pragma once

#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// For windows without a close button: the back key does what a finger could do there now.
inline void OnBackKey(WindowBase& window, std::function<void()> press) {
    window.Listen(Services().input.onBackButton, [&window, press = std::move(press)] {
        const UICoreProvider& uiCore = Services().uiCore;
        const bool isCovered = uiCore.IsPopupOnScreen() || uiCore.loaderWindow.IsActive();
        const bool isClosing = window.GetState() == UIStateType::UIStateClosing;
        if (!isCovered && !isClosing && Services().ui.IsTopWindow(window)) press();
    });
}

} // namespace vettle
