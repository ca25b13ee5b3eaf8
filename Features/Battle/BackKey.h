#pragma once

#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// For windows without a close button: the back key does what a finger could do there now.
inline void OnBackKey(WindowBase& window, std::function<void()> press) {
    window.Listen(Services().input.onBackButton, [&window, press = std::move(press)] {
        if (window.TakesBackKey()) press();
    });
}

} // namespace vettle
