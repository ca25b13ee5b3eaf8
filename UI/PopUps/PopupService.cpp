#include "UI/PopUps/PopupService.h"

#include "Platform/Engine/Core/Log.h"
#include "UI/PopUps/PopupBackgroundComponent.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

PopupService::Request PopupService::Enqueue(ViewKey view, std::function<void(PopupView&)> setPayload,
                                            bool insertAtStart) {
    const auto request = std::make_shared<PopupRequest>(_assetLoader, _uiCore, std::move(view), std::move(setPayload));
    request->onClosing = [this](PopupRequest& closing) { // the shade goes with the last one
        if (_currentRequest.get() == &closing && _queue.empty()) _uiCore.popupBackground.Hide();
    };
    request->onFinished = [this](PopupRequest& finished) { OnRequestFinished(finished); };
    if (insertAtStart && _currentRequest) {
        _currentRequest->HideForSwap();
        _queue.push_front(std::move(_currentRequest));
    }
    _queue.insert(insertAtStart ? _queue.begin() : _queue.end(), request);
    EnsureBackgroundVisible();
    TryProcessNext();
    return request;
}

void PopupService::TryProcessNext() {
    if (_currentRequest || _queue.empty()) return;
    const Request next = _queue.front();
    _queue.pop_front();
    _currentRequest = next;
    next->Process();
}

void PopupService::OnRequestFinished(PopupRequest& request) {
    const Request finished = request.shared_from_this();
    std::erase(_queue, finished);
    if (_currentRequest == finished) {
        _currentRequest = nullptr;
        TryProcessNext();
    }
    if (!HasActivePopup()) _uiCore.popupBackground.Hide();
}

void PopupService::EnsureBackgroundVisible() {
    if (!_uiCore.popupBackground.IsVisible()) _uiCore.popupBackground.Show();
}

void PopupService::TerminateAll() {
    std::deque<Request> all = std::exchange(_queue, {});
    if (_currentRequest) all.push_back(std::exchange(_currentRequest, nullptr));
    for (const Request& request : all) {
        try {
            request->Terminate();
        } catch (...) {
            LogException(std::current_exception(), "ending a pop-up");
        }
    }
    _uiCore.popupBackground.HideImmediate();
}

} // namespace vettle
