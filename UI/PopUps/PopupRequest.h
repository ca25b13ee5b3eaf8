#pragma once

#include "Services/Assets/AssetLoaderService.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Windows/LoaderWindow.h"

namespace vettle {

class UICoreProvider;
class WindowBase;

enum class PopupShowStatus { Shown, Cancelled, Failed };

template <class TView> struct PopupShowResult {
    PopupShowStatus status = PopupShowStatus::Shown;
    Handle<TView> view = {};       // only when it is shown
    std::exception_ptr error = {}; // only when it failed

    bool IsShown() const { return status == PopupShowStatus::Shown; }
};

// One pop-up on its way through the queue. It loads once; while another one stands before it, it keeps its view.
class PopupRequest : public std::enable_shared_from_this<PopupRequest> {
public:
    PopupRequest(AssetLoaderService& assetLoader, UICoreProvider& uiCore, ViewKey view,
                 std::function<void(PopupView&)> setPayload);

    // That asked for it, if it has appeared over the same one: what has come up beside it by chance does not count.
    Handle<WindowBase> Window() const { return _hasAppeared ? _window : Handle<WindowBase>(); }

    void Process();     // it is the current one now
    void HideForSwap(); // and now no more
    void Close();
    void Terminate(); // whoever waits for it ends cancelled
    bool IsAnswered() const { return _isClosing || _isFinished; }

    Task<PopupShowResult<PopupView>> AwaitShown() const { return _shown.Result(); }
    Task<PopupCloseResult<std::any>> AwaitClosed() const { return _closed.Result(); }

    std::function<void(PopupRequest&)> onClosing;  // it begins to leave the screen
    std::function<void(PopupRequest&)> onFinished; // not when it is terminated
    std::string news;                              // that needs to be read only once

private:
    Task<> LoadAndShowAsync();
    void CreateView();
    Task<> ShowFirstTimeAsync();
    void Finish(PopupShowStatus shown, PopupCloseResult<std::any> closed);
    void Release();
    void Dim() const; // what lies behind the view

    AssetLoaderService& _assetLoader;
    UICoreProvider& _uiCore;
    const ViewKey _key;
    const std::function<void(PopupView&)> _setPayload;

    Completion<PopupShowResult<PopupView>> _shown;
    Completion<PopupCloseResult<std::any>> _closed;
    AssetReference<PopupView> _template;
    Handle<PopupView> _view;
    Handle<WindowBase> _window;
    InputBlock _loader; // while it is the current one and not yet to be seen
    bool _isCurrent = false;
    bool _isBeingMade = false;
    bool _hasAppeared = false;
    bool _isClosing = false;
    bool _isFinished = false;
};

} // namespace vettle
