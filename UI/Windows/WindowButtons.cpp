#include "UI/Windows/WindowButtons.h"

#include "Architecture/Audio/AudioService.h"
#include "Architecture/Device/VibrationService.h"
#include "Architecture/GameServices.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void UIOpenWindowButton::OnPressed() {
    Button::OnPressed();
    Services().vibration.Vibrate();
    Services().audio.PlaySound(GameSound::ClickActiveButton);
    Services().ui.OpenWindow(_uiId);
}

void UIPanelClicker::OnCreated() {
    Pointer().click.Add([this](const PointerEvent&) { onClick.Raise(); });
}

} // namespace vettle
