#include "UI/Windows/UIService.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Values/Format.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

constexpr Duration kWindowLength = Seconds(GameConfig::WindowDurationAnim);
constexpr std::array kStayOpen{UIId::WorkshopHUD, UIId::MainMapHUD, UIId::TowerMenuWindow, UIId::BossFightWindow};

UIService::UIService(AssetLoaderService& assetLoader, UICoreProvider& uiCore, MobileInput& input,
                     EventSystem& eventSystem, ITutorialService& tutorial, PopupService& popups)
    : _assetLoader(assetLoader), _uiCore(uiCore), _input(input), _eventSystem(eventSystem), _tutorial(tutorial),
      _popups(popups) {}

std::vector<WindowBase*> UIService::GetWindows() const {
    std::vector<WindowBase*> windows;
    for (const Handle<WindowBase>& window : _openedWindows)
        if (window) windows.push_back(window.Get());
    return windows;
}

std::vector<UIId> UIService::OpenedWindowsIds() const {
    std::vector<UIId> ids;
    for (const WindowBase* window : GetWindows()) ids.push_back(window->Id());
    return ids;
}

WindowBase* UIService::GetOpenedWindow(UIId uiId) const {
    for (WindowBase* window : GetWindows() | std::views::reverse)
        if (window->Id() == uiId) return window;
    return nullptr;
}

UIId UIService::GetTopOpenedWindow() const {
    const std::vector<WindowBase*> windows = GetWindows();
    return windows.empty() ? UIId::None : windows.back()->Id();
}

bool UIService::IsOpenedWindow(const WindowBase& window) const {
    const std::vector<WindowBase*> windows = GetWindows();
    return HasItem(windows, &window);
}

bool UIService::IsTopWindow(const WindowBase& window) const {
    const std::vector<WindowBase*> windows = GetWindows();
    return !windows.empty() && windows.back() == &window;
}

int UIService::GetOpenedWindowsCount() const { return static_cast<int>(GetWindows().size()) - 1; }

void UIService::OpenWindow(UIId uiId, WindowPayload payload) {
    if (IsOpenedWindow(uiId)) return;
    AssetReference<WindowBase> reference = _assetLoader.LoadNow<WindowBase>(ToName(uiId));
    if (!reference) return LogError(Format("Error {0} ", uiId));
    Open(std::move(reference), uiId, std::move(payload));
}

Task<Handle<WindowBase>> UIService::OpenWindowWithLoadingScreenAsync(UIId uiId, WindowPayload payload) {
    payload.uiId = uiId;
    co_return co_await OpenWindowAsync({NodeKind{}, ToName(uiId)}, std::move(payload));
}

Task<Handle<WindowBase>> UIService::OpenWindowAsync(ViewKey view, WindowPayload payload) {
    payload.token.ThrowIfCancelled();
    // cancelled with the scene: the window must not open in the next one
    const CancelToken lifetime = WindowsLifetimeToken();
    const InputBlock block = BlockInputWhileProcessing();
    AssetReference<WindowBase> reference = co_await _assetLoader.LoadAsync<WindowBase>(view);
    if (!reference) {
        LogError("Error loading window with key: " + view.key);
        co_return Handle<WindowBase>();
    }
    payload.token.ThrowIfCancelled();
    lifetime.ThrowIfCancelled();
    const UIId uiId = payload.uiId != UIId::None ? payload.uiId : FromName<UIId>(view.kind.name).value_or(UIId::None);
    co_return Handle(Open(std::move(reference), uiId, std::move(payload)));
}

WindowBase& UIService::Open(AssetReference<WindowBase> reference, UIId uiId, WindowPayload payload) {
    LockInput();
    _popups.HideForNewWindow();
    WindowBase& window = Instantiate(reference, _uiCore.uiCanvas);
    window.scope.Keep(std::move(reference));
    window.Stretch();
    SetSorting(window, SortingLayer::UI, _uiSortingOrderCounter += GetSortingStep());
    std::erase_if(_openedWindows, [](const Handle<WindowBase>& old) { return !old; });
    _openedWindows.emplace_back(window);
    try {
        window.Open(uiId, std::move(payload.parameter));
    } catch (...) {
        window.Destroy(); // otherwise a window that failed to open would stay forever
        throw;
    }
    UpdateVisibleWindows();
    FinishOpeningAsync(uiId, std::move(payload.onOpened));
    _onClose = std::move(payload.onClose);
    if (payload.onOpen) payload.onOpen();
    onWindowOpen.Raise(uiId);
    return window;
}

// Cancelled with the scene, so that the listeners are not called in the next one.
Task<> UIService::FinishOpeningAsync(UIId uiId, std::function<void()> onOpened) {
    co_await Delay(kWindowLength, Clock::Real).With(WindowsLifetimeToken());
    const std::vector<WindowBase*> windows = GetWindows();
    for (std::size_t i = 0; i + 1 < windows.size(); ++i) windows[i]->Disable();
    onWindowOpened.Raise(uiId);
    if (onOpened) onOpened();
    _tutorial.TriggerEvent(TutorialEvent::WindowOpened);
}

void UIService::CloseWindow(UIId uiId, std::function<void()> onClose) {
    if (WindowBase* const window = GetOpenedWindow(uiId)) CloseWindow(*window, std::move(onClose));
}

void UIService::CloseWindow(WindowBase& window, std::function<void()> onClose) {
    const UIId uiId = window.Id();
    // first, so that an error in a listener below cannot keep the window open
    FinishClosing(window, uiId, std::move(onClose));
    window.BeginClosing();
    _popups.HandleWindowClosing(window);
    UpdateVisibleWindows();
    // a copy, because the listener may open the next window, which replaces `_onClose`
    if (const auto closed = _onClose) closed();
    const std::vector<WindowBase*> windows = GetWindows();
    for (WindowBase* top : windows | std::views::drop(std::max<std::ptrdiff_t>(0, std::ssize(windows) - 2)))
        top->Enable();
    onWindowClose.Raise(uiId);
}

// Uses two calls, so that the window is destroyed even if a listener throws.
void UIService::FinishClosing(Handle<WindowBase> window, UIId uiId, std::function<void()> onClose) {
    const auto notify = [this, uiId, onClose = std::move(onClose), lifetime = WindowsLifetimeToken()] {
        if (lifetime.IsCancelled()) return;
        if (onClose) onClose();
        onWindowClosed.Raise(uiId);
    };
    const auto destroy = [this, window] {
        if (window) window->Destroy();
        _popups.HandleWindowClosed();
        LockInput();
    };
    CallLater(kWindowLength, notify, Clock::Real);
    CallLater(kWindowLength, destroy, Clock::Real);
}

void UIService::CloseTopWindow() { CloseWindow(GetTopOpenedWindow()); }

void UIService::CloseAllWindowsWithExceptions() {
    for (WindowBase* window : GetWindows())
        if (!HasItem(kStayOpen, window->Id()) && window->Exists()) CloseWindow(*window);
    onAllWindowsClose.Raise();
}

void UIService::CloseAllWindows() {
    CancelSource before = std::exchange(_windowsLifetime, {});
    try {
        before.Cancel();
    } catch (...) {
        LogException(std::current_exception(), "closing all windows");
    }
    for (WindowBase* window : GetWindows()) {
        if (!window->Exists()) continue;
        try {
            CloseAtOnce(*window);
        } catch (const std::exception&) {
            LogException(std::current_exception(), "closing " + window->name);
            if (window->Exists()) window->Destroy(); // the window must not stay in the next scene
        }
    }
    for (WindowBase* window : GetWindows()) window->Destroy(); // windows that opened while the others closed
    _openedWindows.clear();
    _uiSortingOrderCounter = 0;
    onAllWindowsClose.Raise();
}

void UIService::CloseAtOnce(WindowBase& window) {
    const UIId uiId = window.Id();
    window.BeginClosing();
    if (const auto closed = _onClose) closed();
    onWindowClose.Raise(uiId);
    window.Destroy();
    onWindowClosed.Raise(uiId);
    LockInput();
}

// Each window hides the one below it, unless its layout says otherwise. A closing window hides nothing.
void UIService::UpdateVisibleWindows() {
    WindowBase* above = nullptr;
    for (WindowBase* window : GetWindows() | std::views::reverse) {
        const bool isClosing = window->GetState() == UIStateType::UIStateClosing;
        window->SetShown(!isClosing && !(above && above->_hideElementsPreviousWindow));
        if (!isClosing) above = window;
    }
}

// Ignores touches while a window appears or disappears. Not during a lesson: it would wait for a press that was
// ignored.
void UIService::LockInput() {
    if (_tutorial.IsTutorialActive()) return;
    _eventSystem.enabled = false;
    // Other code may have switched the input off meanwhile.
    CallLater(kWindowLength, [this] { _eventSystem.enabled = _input.GetInputState(); }, Clock::Real);
}

void UIService::ShowLoader() { _uiCore.loaderWindow.Show(false); }
void UIService::HideLoader() { _uiCore.loaderWindow.Hide(); }
InputBlock UIService::BlockInputWhileProcessing() { return _uiCore.loaderWindow.Block(); }
void UIService::ResetState() { _uiCore.loaderWindow.EndBlocks(); }

} // namespace vettle
