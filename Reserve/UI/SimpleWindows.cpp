#include "Reserve/UI/SimpleWindows.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/UpdateService.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr Duration kGrowth = Seconds(GameConfig::TooltipDurationAnim);

void ConfirmationWindow::OnStateOpening() {
    _yesButton->OnClick([] {
        Services().timeScale.Resume();
        Services().states.Enter<LoadLevelState>(SceneName::Map);
    });
}

void PopupWindow::OnStateOpening() {
    const Engine& engine = Services().engine;
    const Vector2 finger = engine.input.PointerPosition();
    const Vector2 screen = engine.screen.Pixels();
    _window->pivot = Vector2{finger.x / screen.x, finger.y / screen.y};
    _window->SetLocalPosition(engine.screen.ToLocal(*this, finger));
    _window->scale = Vector3(0, 0, 1);
    Sequence growing;
    growing.Pause(Seconds(0.1));
    growing.Append(ScaleTo(*_window, 1, kGrowth));
    _scaling.Start(growing, {.clock = Clock::Real, .boundTo = TargetOf(*this)});
    Listen<&PopupWindow::TestTouch>(Services().update.onUpdate);
}

void PopupWindow::OnStateClosing() { _scaling.Start(ScaleTo(*_window, 0, kGrowth), {.clock = Clock::Real}); }

void PopupWindow::TestTouch() {
    if (!isInteractWithWindowOnly && Services().input.IsPointerOverDarkPanel()) OnCloseWindow();
}

} // namespace vettle
