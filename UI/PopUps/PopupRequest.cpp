#include "UI/PopUps/PopupRequest.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "UI/PopUps/PopupBackgroundComponent.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

constexpr int kSortedOrder = 1; // above the background

PopupRequest::PopupRequest(AssetLoaderService& assetLoader, UICoreProvider& uiCore, ViewKey view,
                           std::function<void(PopupView&)> setPayload)
    : _assetLoader(assetLoader), _uiCore(uiCore), _key(std::move(view)), _setPayload(std::move(setPayload)) {
    _window = _uiCore.TopWindow();
}

void PopupRequest::Process() {
    _isCurrent = true;
    if (_hasAppeared) {
        SetBackgroundColor();
        _view->ShowFromQueueAnimationAsync();
        return;
    }
    _loader = _uiCore.loaderWindow.Block();
    if (!_isLoading) LoadAndShowAsync(); // otherwise `LoadAndShowAsync` still runs and shows the view
}

void PopupRequest::HideForSwap() {
    _isCurrent = false;
    _loader = nullptr;
    if (_hasAppeared)
        _view->HideForSwapAnimation();
    else if (_view)
        _view->SetActive(false);
}

Task<> PopupRequest::LoadAndShowAsync() {
    try {
        _isLoading = true;
        if (!_template) {
            AssetReference<PopupView> loaded = co_await _assetLoader.LoadAsync<PopupView>(_key);
            if (_isFinished) co_return;
            if (!loaded) throw std::runtime_error("the pop-up " + _key.key + " cannot be loaded");
            _template = std::move(loaded);
        }
        if (_isCurrent && !_view) CreateView();
        _isLoading = false;
        // `setPayload` or `DoInitialize` may have requested another pop-up, which comes first
        if (_isCurrent && !_isFinished) co_await ShowFirstTimeAsync();
    } catch (const std::exception&) {
        if (_isFinished) co_return; // the pop-up was closed while it appeared
        const std::exception_ptr error = std::current_exception();
        LogException(error, _key.key);
        Finish(PopupShowStatus::Failed, {.status = PopupCloseStatus::Failed, .error = error});
    }
}

void PopupRequest::CreateView() {
    PopupView& view = Instantiate(_template, _uiCore.popupCanvas);
    _view = view;
    view.closing.Add([self = shared_from_this()] {
        self->_isClosing = true;
        if (self->onClosing) self->onClosing(*self);
    });
    view.closed.Add([self = shared_from_this()](const PopupCloseResult<std::any>& result) {
        self->_view = {}; // the view destroys itself
        self->Finish(PopupShowStatus::Cancelled, result);
    });
    _setPayload(view);
    view.Initialize(kSortedOrder);
}

Task<> PopupRequest::ShowFirstTimeAsync() {
    _hasAppeared = true;
    if (_window.Get() != _uiCore.TopWindow()) _window = {};
    SetBackgroundColor();
    co_await _view->ShowFirstTimeAnimationAsync();
    if (_isFinished) co_return;
    _loader = nullptr;
    _shown.Complete({.view = _view});
}

void PopupRequest::SetBackgroundColor() const {
    _uiCore.popupBackground.color = Stage::Current().look.GetColor(_view->_veil.Get());
}

void PopupRequest::Close() {
    if (_isFinished) return;
    if (_view)
        _view->CloseAsync();
    else
        Finish(PopupShowStatus::Cancelled, {.status = PopupCloseStatus::Cancelled});
}

// If the pop-up has already been shown, the result of `AwaitShown` stays.
void PopupRequest::Finish(PopupShowStatus shown, PopupCloseResult<std::any> closed) {
    if (_isFinished) return;
    Release();
    _shown.Complete({.status = shown, .error = closed.error});
    _closed.Complete(std::move(closed));
    if (onFinished) onFinished(*this);
}

void PopupRequest::Terminate() {
    _shown.Cancel();
    _closed.Cancel();
    Release();
}

void PopupRequest::Release() {
    _isFinished = true;
    _loader = nullptr;
    _template.Release();
    const Handle<PopupView> view = std::exchange(_view, {});
    if (!view) return;
    view->closing.Clear();
    view->closed.Clear();
    view->Terminate();
}

} // namespace vettle
