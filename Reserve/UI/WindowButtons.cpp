#include "Reserve/UI/WindowButtons.h"

#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Sound/AudioService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static void Confirm() {
    Services().vibration.Vibrate();
    Services().audio.PlaySound(GameSound::ClickActiveButton);
}

void UILoadSceneButton::OnPressed() {
    Button::OnPressed();
    Confirm();
    Services().states.Enter<LoadLevelState>(_scene.Get());
}

void UIOpenWindowButton::OnPressed() {
    Button::OnPressed();
    Confirm();
    Services().ui.OpenWindow(_uiId);
}

} // namespace vettle
