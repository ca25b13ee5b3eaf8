#include "UI/Windows/WindowBase.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/PopIn.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr Duration kAnimationDuration = Seconds(GameConfig::WindowDurationAnim);

WindowBase::WindowBase(Need closeButton) : _closeButton(this, "closeButton", closeButton) { _fillsScreen = true; }

void WindowBase::Open(UIId id, std::any parameter) {
    _id = id;
    _parameter = std::move(parameter);
    group.alpha = 0;
    KeepInSafeZone(*this);
    if (_closeButton) {
        _closeButton->OnClick([this] { OnButtonClose(); });
        Listen<&WindowBase::OnBackButton>(Services().input.onBackButton);
    }
    if (_closeAllButton) {
        _closeAllButton->OnClick([this] { OnButtonCloseAll(); });
        const std::vector<UIId> opened = Services().ui.OpenedWindowsIds(); // includes this window
        // The first window of another scene has the button if the player came there through the hub.
        const auto stays = [](UIId id) {
            const WindowBase* const window = Services().ui.GetOpenedWindow(id);
            return window && window->GetState() != UIStateType::UIStateClosing;
        };
        const bool cameThroughHub = std::ranges::count_if(opened, stays) == 1 && Services().hubRedirect.IsHubActive();
        _closeAllButton->SetActive(cameThroughHub || (opened.size() > 2 && opened.front() == UIId::WorkshopHUD));
    }
    if (_isCanCloseKeyboard) Listen<&WindowBase::TestKeyboard>(Services().update.onAlwaysUpdate);
    _currentState = UIStateType::UIStateOpening;
    OpenAsync();
    OnStateOpening();
}

Task<> WindowBase::OpenAsync() {
    co_await Delay(kAnimationDuration, Clock::Real);
    if (_currentState != UIStateType::UIStateOpening) co_return;
    _currentState = UIStateType::UIStateOpened;
    OnStateOpened();
}

// Logs errors of `OnStateClosing`, because this window and those that close with it must still close.
void WindowBase::BeginClosing() {
    if (_currentState == UIStateType::UIStateClosing) return;
    _currentState = UIStateType::UIStateClosing;
    try {
        OnStateClosing();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "closing " + name);
    }
}

void WindowBase::Close() { Services().ui.CloseWindow(*this); }

// A hidden window must not take touches from the windows behind it. A closing window takes them until it disappears: a
// finger that keeps tapping must not press anything below.
void WindowBase::SetShown(bool isShown) {
    if (_isShown == isShown) return;
    _isShown = isShown;
    group.blocksTouches = isShown;
    if (_currentState == UIStateType::UIStateClosing) BlockTouchesBelow();
    if (isShown || FadesOut()) _fade.Start(FadeTo(*this, isShown ? 1 : 0, kAnimationDuration), {.clock = Clock::Real});
    KillTweensOf(&_scaledObjects); // the last animation may still run
    isShown ? ShowAnimation() : HideAnimation();
}

void WindowBase::BlockTouchesBelow() {
    Image& shield = Build<Image>(*this, "shield");
    shield.ignoresLayout = true;
    shield.group.ignoresParents = true;
    shield.Stretch();
    shield.Pointer().click.Add([](const PointerEvent&) {}); // otherwise the click would reach the window
}

void WindowBase::ShowAnimation() {
    if (_animator)
        _animator->Play("Appear");
    else if (IsActive())
        _animation.Start([this] { return ShowAsync(); });
}

void WindowBase::HideAnimation() {
    if (_animator)
        _animator->Play("Hide");
    else if (IsActive())
        _animation.Start([this] { return HideAsync(); });
}

Task<> WindowBase::ShowAsync() {
    co_await PopInAsync(ByWaiter{}, _scaledObjects.Handles(), &_scaledObjects);
    DoShowWindow();
}

Task<> WindowBase::HideAsync() {
    co_await PopOutAsync(ByWaiter{}, _scaledObjects.Handles(), &_scaledObjects);
    DoHideWindow();
}

void WindowBase::ButtonClick() const {
    Services().audio.PlaySound(GameSound::ClickBack, {.volume = 0.5f});
    Services().vibration.PlayPreset(HapticPreset::MediumImpact);
}

void WindowBase::OnButtonClose() {
    if (!Services().input.GetInputState()) return;
    ButtonClick();
    Close();
}

void WindowBase::OnButtonCloseAll() {
    if (!Services().input.GetInputState()) return;
    ButtonClick();
    Services().hubRedirect.SetActive(false);
    Services().ui.CloseAllWindowsWithExceptions();
}

// The back key works only if a finger could press the close button, too.
bool WindowBase::CanCloseOnBackKey() const {
    const UICoreProvider& uiCore = Services().uiCore;
    const bool isCovered = uiCore.IsPopupOnScreen() || uiCore.loaderWindow.IsActive();
    return !isCovered && _currentState != UIStateType::UIStateClosing && Services().ui.IsTopWindow(*this);
}

void WindowBase::OnBackButton() {
    if (CanCloseOnBackKey()) OnButtonClose();
}

void WindowBase::TestKeyboard() {
    if (_currentState == UIStateType::UIStateOpened && Services().engine.input.IsKeyDown(Key::Q)) OnBackButton();
}

} // namespace vettle
