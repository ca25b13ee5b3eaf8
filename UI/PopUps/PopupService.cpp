#include "UI/PopUps/PopupService.h"

#include "Platform/Engine/Core/Log.h"
#include "UI/PopUps/PopupBackgroundComponent.h"
#include "UI/PopUps/PressMemory.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

PopupService::Request PopupService::Enqueue(ViewKey view, std::function<void(PopupView&)> setPayload,
                                            bool insertAtStart) {
    const auto request = std::make_shared<PopupRequest>(_assetLoader, _uiCore, std::move(view), std::move(setPayload));
    request->onClosing = [this](PopupRequest& closing) { // the background disappears together with the last pop-up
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
    for (Covered& covered : _covered) std::erase(covered.requests, finished);
    if (_currentRequest == finished) {
        _currentRequest = nullptr;
        TryProcessNext();
    }
    if (!HasActivePopup()) _uiCore.popupBackground.Hide();
}

// Puts the pop-ups away for a new window, if the player has touched the current one. If not, the window has opened by
// itself and stays below the pop-ups. It also stays below if the current pop-up still loads or belongs to no window.
void PopupService::HideForNewWindow() {
    if (!_currentRequest || !_currentRequest->Window()) return;
    const auto isPressed = [](const PressMemory* memory) { return memory->Owner().IsActive() && memory->wasPressed; };
    if (std::ranges::none_of(_uiCore.popupCanvas.FindAllBelow<PressMemory>(), isPressed)) return;
    _currentRequest->HideForSwap();
    _queue.push_front(std::move(_currentRequest));
    _covered.push_back({_queue.front()->Window(), std::exchange(_queue, {})});
    _uiCore.popupBackground.Hide();
}

void PopupService::HandleWindowClosed() {
    // later, because callers that waited for the window may close their pop-ups now
    CallLater({}, [this] { RestoreCoveredPopups(); });
}

void PopupService::RestoreCoveredPopups() {
    const WindowBase* const top = _uiCore.TopWindow();
    while (!_covered.empty() && (!_covered.back().window || _covered.back().window.Get() == top)) {
        std::ranges::move(_covered.back().requests, std::back_inserter(_queue));
        _covered.pop_back();
    }
    if (!_queue.empty()) EnsureBackgroundVisible();
    TryProcessNext();
}

// Closes the window's pop-ups at the end of the frame, so that a pop-up that closes its own window can still return its
// result.
void PopupService::HandleWindowClosing(Handle<WindowBase> window) {
    CallLater({}, [this, window] {
        for (const Request& request : GetAllRequests())
            if (window && request->Window() == window) request->Close();
    });
}

std::vector<PopupService::Request> PopupService::GetAllRequests() const {
    std::vector<Request> all(_queue.begin(), _queue.end());
    for (const Covered& covered : _covered) all.insert(all.end(), covered.requests.begin(), covered.requests.end());
    if (_currentRequest) all.push_back(_currentRequest);
    return all;
}

void PopupService::EnsureBackgroundVisible() {
    if (!_uiCore.popupBackground.IsVisible()) _uiCore.popupBackground.Show();
}

void PopupService::TerminateAll() {
    const std::vector<Request> all = GetAllRequests();
    _queue.clear();
    _covered.clear();
    _currentRequest = nullptr;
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
