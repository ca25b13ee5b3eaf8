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
    Handle<TView> view = {};       // set if shown
    std::exception_ptr error = {}; // set if failed

    bool IsShown() const { return status == PopupShowStatus::Shown; }
};

// One pop-up on its way through the queue. It loads only once, and keeps its view while another pop-up is in front.
class PopupRequest : public std::enable_shared_from_this<PopupRequest> {
public:
    PopupRequest(AssetLoaderService& assetLoader, UICoreProvider& uiCore, ViewKey view,
                 std::function<void(PopupView&)> setPayload);

    // The window from which the pop-up was requested. Empty until the pop-up appears, and also if another window was on
    // top by then: the pop-up then belongs to no window.
    Handle<WindowBase> Window() const { return _hasAppeared ? _window : Handle<WindowBase>(); }

    void Process();     // the pop-up becomes the current one
    void HideForSwap(); // another pop-up becomes the current one
    void Close();
    void Terminate(); // cancels the tasks that wait for the pop-up
    bool IsAnswered() const { return _isClosing || _isFinished; }

    Task<PopupShowResult<PopupView>> AwaitShown() const { return _shown.Result(); }
    Task<PopupCloseResult<std::any>> AwaitClosed() const { return _closed.Result(); }

    std::function<void(PopupRequest&)> onClosing;  // called when the pop-up begins to disappear
    std::function<void(PopupRequest&)> onFinished; // not called after `Terminate`
    std::string news;                              // the message of the pop-up; see `PopupService::EnqueueNews`

private:
    Task<> LoadAndShowAsync();
    void CreateView();
    Task<> ShowFirstTimeAsync();
    void Finish(PopupShowStatus shown, PopupCloseResult<std::any> closed);
    void Release();
    void SetBackgroundColor() const;

    AssetLoaderService& _assetLoader;
    UICoreProvider& _uiCore;
    const ViewKey _key;
    const std::function<void(PopupView&)> _setPayload;

    Completion<PopupShowResult<PopupView>> _shown;
    Completion<PopupCloseResult<std::any>> _closed;
    AssetReference<PopupView> _template;
    Handle<PopupView> _view;
    Handle<WindowBase> _window;
    InputBlock _loader; // blocks the input until the current pop-up appears
    bool _isCurrent = false;
    bool _isLoading = false;
    bool _hasAppeared = false;
    bool _isClosing = false;
    bool _isFinished = false;
};

} // namespace vettle
