#pragma once

#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// For windows without a close button: the back key calls `press`, unless something covers the window.
inline void OnBackKey(WindowBase& window, std::function<void()> press) {
    window.Listen(Services().input.onBackButton, [&window, press = std::move(press)] {
        if (window.CanCloseOnBackKey()) press();
    });
}

} // namespace vettle
