#pragma once

#include "UI/PopUps/PopupRequest.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

// Lets the caller close a pop-up or wait for its result. Destroying the handle does not affect the pop-up.
template <class TView> class PopupHandle {
    using Request = std::shared_ptr<PopupRequest>;
    using Result = typename TView::ResultType;

public:
    explicit PopupHandle(Request request) : _request(std::move(request)) {}

    void Close() const { _request->Close(); }
    bool IsAnswered() const { return _request->IsAnswered(); } // true as soon as the pop-up closes, for any reason
    const PopupHandle& About(Subject subject) const {          // closes the pop-up when the subject ends
        const Request request = _request;
        CloseWithAsync(
            std::move(subject), [request] { return request->IsAnswered(); }, [request] { request->Close(); });
        return *this;
    }
    Task<PopupShowResult<TView>> AwaitShown() const { return GetShownAsync(ByWaiter{}, _request); }
    Task<PopupCloseResult<Result>> AwaitClosed() const { return GetClosedAsync(ByWaiter{}, _request); }
    // Throws if the pop-up could not be shown, so that the caller can try again later.
    Task<Result> AwaitAnswer() const { return GetAnswerAsync(ByWaiter{}, _request); }
    // Ends when the pop-up is on the screen. Throws if it never gets there.
    Task<Handle<TView>> AwaitView() const { return GetViewAsync(ByWaiter{}, _request); }

private:
    static Task<PopupShowResult<TView>> GetShownAsync(ByWaiter, Request request) {
        const PopupShowResult<PopupView> shown = co_await request->AwaitShown();
        PopupShowResult<TView> result{.status = shown.status, .error = shown.error};
        if (shown.view) result.view = Handle<TView>(static_cast<TView&>(*shown.view));
        co_return result;
    }
    static Task<PopupCloseResult<Result>> GetClosedAsync(ByWaiter, Request request) {
        const PopupCloseResult<std::any> closed = co_await request->AwaitClosed();
        const Result* output = std::any_cast<Result>(&closed.output);
        co_return {closed.status, closed.error, output ? *output : Result{}};
    }
    static Task<Result> GetAnswerAsync(ByWaiter, Request request) {
        const PopupCloseResult<Result> closed = co_await GetClosedAsync(ByWaiter{}, std::move(request));
        if (closed.error) std::rethrow_exception(closed.error);
        co_return closed.output;
    }
    static Task<Handle<TView>> GetViewAsync(ByWaiter, Request request) {
        const PopupShowResult<TView> shown = co_await GetShownAsync(ByWaiter{}, std::move(request));
        if (shown.error) std::rethrow_exception(shown.error);
        if (!shown.IsShown()) throw Cancelled("Popup was cancelled before it was shown.");
        co_return shown.view;
    }

    Request _request;
};

// Shows pop-ups one after the other. `EnqueueFirst` replaces the current pop-up, which comes back afterwards unchanged.
// A window that the player opens from a pop-up hides the pop-up until the window closes. A pop-up closes together with
// its own window.
class PopupService : public Service {
public:
    PopupService(AssetLoaderService& assetLoader, UICoreProvider& uiCore)
        : _assetLoader(assetLoader), _uiCore(uiCore) {}

    // pop-ups below a covering window don't count
    bool HasActivePopup() const { return _currentRequest || !_queue.empty(); }
    void TerminateAll(); // closes all pop-ups without a result and cancels the tasks that wait for them

    // The view is the one that the catalogue has under the key. Without a key it is the class's own view.
    template <std::derived_from<PopupView> TView>
    PopupHandle<TView> EnqueueFirst(typename TView::PayloadType payload = {}, std::string key = {}) {
        return PopupHandle<TView>(
            Enqueue(ViewKey::Of<TView>(std::move(key)), MakePayloadSetter<TView>(std::move(payload)), true));
    }
    template <std::derived_from<PopupView> TView>
    PopupHandle<TView> EnqueueLast(typename TView::PayloadType payload = {}, std::string key = {}) {
        return PopupHandle<TView>(
            Enqueue(ViewKey::Of<TView>(std::move(key)), MakePayloadSetter<TView>(std::move(payload)), false));
    }
    // Shows the same message only once at a time, even if several callers report it. `news` identifies the message.
    template <std::derived_from<PopupView> TView>
    PopupHandle<TView> EnqueueNews(typename TView::PayloadType payload, const std::string& news) {
        for (const Request& request : GetAllRequests())
            if (request->news == news && !request->IsAnswered()) return PopupHandle<TView>(request);
        const Request request = Enqueue(ViewKey::Of<TView>(), MakePayloadSetter<TView>(std::move(payload)), false);
        request->news = news;
        return PopupHandle<TView>(request);
    }

    void HideForNewWindow();                             // call this before a window opens
    void HandleWindowClosing(Handle<WindowBase> window); // closes the pop-ups of a window that closes
    void HandleWindowClosed(); // shows the pop-ups again that were put away for a closed window

private:
    using Request = std::shared_ptr<PopupRequest>;
    struct Covered { // pop-ups that were put away for a window, with the window they belong to
        Handle<WindowBase> window;
        std::deque<Request> requests;
    };

    template <class TView>
    static std::function<void(PopupView&)> MakePayloadSetter(typename TView::PayloadType payload) {
        return [payload = std::move(payload)](PopupView& view) { dynamic_cast<TView&>(view).payload = payload; };
    }
    Request Enqueue(ViewKey view, std::function<void(PopupView&)> setPayload, bool insertAtStart);
    void TryProcessNext();
    void OnRequestFinished(PopupRequest& request);
    void RestoreCoveredPopups();
    void EnsureBackgroundVisible();
    std::vector<Request> GetAllRequests() const;

    AssetLoaderService& _assetLoader;
    UICoreProvider& _uiCore;
    std::deque<Request> _queue;
    Request _currentRequest;
    std::vector<Covered> _covered;
};

} // namespace vettle
