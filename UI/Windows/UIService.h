#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "UI/Windows/LoaderWindow.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class EventSystem;
class ITutorialService;
class MobileInput;
class PopupService;
class UICoreProvider;

struct WindowPayload {
    std::any parameter = {};             // what the window's `Parameter` gives
    std::function<void()> onClose = {};  // when a window closes, until the next one is opened
    std::function<void()> onOpen = {};   // it is there
    std::function<void()> onOpened = {}; // and has appeared
    CancelToken token = {};
    std::string resourceKey = {}; // in place of the class's name
    UIId uiId = UIId::None;       // in place of the one named like the class
};

// Somebody else's window. Dropping this closes nothing.
template <class T> struct WindowHandle : Handle<T> {
    WindowHandle() = default;
    explicit WindowHandle(const Handle<WindowBase>& window) {
        if (window) static_cast<Handle<T>&>(*this) = Handle<T>(static_cast<T&>(*window));
    }
    void Close() const {
        if (T* window = this->Get(); window && window->GetState() != UIStateType::UIStateClosing) window->Close();
    }
};

// Opens the game's windows one over the other and closes them again.
class UIService : public Service, public IResettable {
public:
    UIService(AssetLoaderService& assetLoader, UICoreProvider& uiCore, MobileInput& input, EventSystem& eventSystem,
              ITutorialService& tutorial, PopupService& popups);

    // The handle is empty when the window's asset could not be loaded.
    template <std::derived_from<WindowBase> T>
    Task<WindowHandle<T>> OpenWindowWithLoadingScreenAsync(WindowPayload payload = {}) {
        ViewKey view = ViewKey::Of<T>(payload.resourceKey);
        co_return WindowHandle<T>(co_await OpenWindowAsync(std::move(view), std::move(payload)));
    }
    // That one is of the class that the catalogue has under the id's name.
    Task<Handle<WindowBase>> OpenWindowWithLoadingScreenAsync(UIId uiId, WindowPayload payload = {});
    bool HasWindow(UIId uiId) const; // what the game does not have yet is not offered
    // Within the call, unless it is open. The catalogue must have it under the id's name.
    void OpenWindow(UIId uiId, WindowPayload payload = {});

    void CloseWindow(UIId uiId, std::function<void()> onClose = {}); // the topmost of them
    void CloseWindow(WindowBase& window, std::function<void()> onClose = {});
    template <class T> void CloseWindow() {
        if (T* window = GetOpenedWindow<T>(); window && window->GetState() != UIStateType::UIStateClosing)
            CloseWindow(*window);
    }
    void CloseTopWindow();
    void CloseAllWindowsWithExceptions(); // but the hub, the map and the menus of modes
    void CloseAllWindows();               // at once: the scene goes

    WindowBase* GetOpenedWindow(UIId uiId) const;
    template <class T> T* GetOpenedWindow() const {
        for (WindowBase* window : GetWindows())
            if (typeid(*window) == typeid(T)) return static_cast<T*>(window);
        return nullptr;
    }
    std::vector<UIId> OpenedWindowsIds() const; // in the order of their opening, as long as they are to be seen
    UIId GetTopOpenedWindow() const;
    bool IsOpenedWindow(UIId uiId) const { return GetOpenedWindow(uiId) != nullptr; }
    bool IsOpenedWindow(const WindowBase& window) const;
    bool IsTopWindow(UIId uiId) const { return uiId != UIId::None && GetTopOpenedWindow() == uiId; }
    bool IsTopWindow(const WindowBase& window) const;
    int GetOpenedWindowsCount() const; // over the lowest one
    int GetCurrentWindowSortingOrder() const { return _uiSortingOrderCounter; }
    static constexpr int GetSortingStep() { return 100; }

    const CancelToken& WindowsLifetimeToken() const { return _windowsLifetime.Token(); } // until all are closed

    void ShowLoader();
    void HideLoader();
    InputBlock BlockInputWhileProcessing();

    void ResetState() override;

    Turns rewardScreens; // what was granted first is shown first

    Event<> onAllWindowsClose;
    Event<UIId> onWindowOpen, onWindowOpened, onWindowClose, onWindowClosed;

private:
    std::vector<WindowBase*> GetWindows() const;
    Task<Handle<WindowBase>> OpenWindowAsync(ViewKey view, WindowPayload payload);
    WindowBase& Open(AssetReference<WindowBase> reference, UIId uiId, WindowPayload payload);
    Task<> FinishOpeningAsync(UIId uiId, std::function<void()> onOpened);
    void FinishClosing(Handle<WindowBase> window, UIId uiId, std::function<void()> onClose);
    void CloseAtOnce(WindowBase& window);
    void LockInput();
    void UpdateShown();

    AssetLoaderService& _assetLoader;
    UICoreProvider& _uiCore;
    const MobileInput& _input;
    EventSystem& _eventSystem;
    ITutorialService& _tutorial;
    PopupService& _popups;

    std::vector<Handle<WindowBase>> _openedWindows; // some of them may be gone
    int _uiSortingOrderCounter = 0;
    std::function<void()> _onClose;
    CancelSource _windowsLifetime;
};

} // namespace vettle
