#include "UI/Windows/WindowButtons.h"

#include "Architecture/Audio/AudioService.h"
#include "Architecture/Device/VibrationService.h"
#include "Architecture/GameServices.h"
#include "Architecture/States/GameStateMachine.h"
#include "Platform/Engine/UI/EventSystem.h"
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

void UIPanelClicker::OnCreated() {
    Pointer().click.Add([this](const PointerEvent&) { onClick.Raise(); });
}

} // namespace vettle
