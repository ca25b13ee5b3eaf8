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
    std::any parameter = {};             // the window reads it with `WindowBase::Parameter`
    std::function<void()> onClose = {};  // called when any window closes, until the next window opens
    std::function<void()> onOpen = {};   // called when the window exists
    std::function<void()> onOpened = {}; // called when the window has appeared
    CancelToken token = {};
    std::string resourceKey = {}; // the key of the window's asset; empty: the name of its class
    UIId uiId = UIId::None;       // `None`: the id with the name of the class
};

// Refers to an open window. Destroying the handle does not close the window.
template <class T> struct WindowHandle : Handle<T> {
    WindowHandle() = default;
    explicit WindowHandle(const Handle<WindowBase>& window) {
        if (window) static_cast<Handle<T>&>(*this) = Handle<T>(static_cast<T&>(*window));
    }
    void Close() const {
        if (T* window = this->Get(); window && window->GetState() != UIStateType::UIStateClosing) window->Close();
    }
};

// Opens and closes the game's windows. Each new window lies above the others.
class UIService : public Service, public IResettable {
public:
    UIService(AssetLoaderService& assetLoader, UICoreProvider& uiCore, MobileInput& input, EventSystem& eventSystem,
              ITutorialService& tutorial, PopupService& popups);

    // The handle is empty if the window's asset could not be loaded.
    template <std::derived_from<WindowBase> T>
    Task<WindowHandle<T>> OpenWindowWithLoadingScreenAsync(WindowPayload payload = {}) {
        ViewKey view = ViewKey::Of<T>(payload.resourceKey);
        co_return WindowHandle<T>(co_await OpenWindowAsync(std::move(view), std::move(payload)));
    }
    // The class of the window is the one that the catalogue has under the id's name.
    Task<Handle<WindowBase>> OpenWindowWithLoadingScreenAsync(UIId uiId, WindowPayload payload = {});
    // Opens the window within this call. Does nothing if it is already open. The catalogue must have it under the id's
    // name.
    void OpenWindow(UIId uiId, WindowPayload payload = {});

    void CloseWindow(UIId uiId, std::function<void()> onClose = {}); // closes the topmost window with this id
    void CloseWindow(WindowBase& window, std::function<void()> onClose = {});
    template <class T> void CloseWindow() {
        if (T* window = GetOpenedWindow<T>(); window && window->GetState() != UIStateType::UIStateClosing)
            CloseWindow(*window);
    }
    void CloseTopWindow();
    // keeps the HUDs of the workshop and the map, and the menus of the tower and the boss fight
    void CloseAllWindowsWithExceptions();
    void CloseAllWindows(); // without animation, because the scene ends

    WindowBase* GetOpenedWindow(UIId uiId) const;
    template <class T> T* GetOpenedWindow() const {
        for (WindowBase* window : GetWindows())
            if (typeid(*window) == typeid(T)) return static_cast<T*>(window);
        return nullptr;
    }
    // in the order of opening; closing windows are included until they disappear
    std::vector<UIId> OpenedWindowsIds() const;
    UIId GetTopOpenedWindow() const;
    bool IsOpenedWindow(UIId uiId) const { return GetOpenedWindow(uiId) != nullptr; }
    bool IsOpenedWindow(const WindowBase& window) const;
    bool IsTopWindow(UIId uiId) const { return uiId != UIId::None && GetTopOpenedWindow() == uiId; }
    bool IsTopWindow(const WindowBase& window) const;
    int GetOpenedWindowsCount() const; // the lowest one does not count
    int GetCurrentWindowSortingOrder() const { return _uiSortingOrderCounter; }
    static constexpr int GetSortingStep() { return 100; }

    // cancelled when the scene ends and all windows close
    const CancelToken& WindowsLifetimeToken() const { return _windowsLifetime.Token(); }

    void ShowLoader();
    void HideLoader();
    InputBlock BlockInputWhileProcessing();

    void ResetState() override;

    Turns rewardScreens; // reward screens appear in the order in which the rewards were granted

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
    void UpdateVisibleWindows();

    AssetLoaderService& _assetLoader;
    UICoreProvider& _uiCore;
    const MobileInput& _input;
    EventSystem& _eventSystem;
    ITutorialService& _tutorial;
    PopupService& _popups;

    std::vector<Handle<WindowBase>> _openedWindows; // may contain empty handles of destroyed windows
    int _uiSortingOrderCounter = 0;
    std::function<void()> _onClose;
    CancelSource _windowsLifetime;
};

} // namespace vettle
