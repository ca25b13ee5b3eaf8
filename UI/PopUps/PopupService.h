#pragma once

#include "UI/PopUps/PopupRequest.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

// What becomes of a pop-up, for who has asked for it. Dropping this changes nothing.
template <class TView> class PopupHandle {
    using Request = std::shared_ptr<PopupRequest>;
    using Result = typename TView::ResultType;

public:
    explicit PopupHandle(Request request) : _request(std::move(request)) {}

    void Close() const { _request->Close(); }
    bool IsAnswered() const { return _request->IsAnswered(); } // or closing for another reason
    const PopupHandle& About(Subject subject) const {          // closes with it
        const Request request = _request;
        CloseWithAsync(
            std::move(subject), [request] { return request->IsAnswered(); }, [request] { request->Close(); });
        return *this;
    }
    Task<PopupShowResult<TView>> AwaitShown() const { return GetShownAsync(ByWaiter{}, _request); }
    Task<PopupCloseResult<Result>> AwaitClosed() const { return GetClosedAsync(ByWaiter{}, _request); }
    // Throws when it could not be shown: who is still to hear of it hears it another time.
    Task<Result> AwaitAnswer() const { return GetAnswerAsync(ByWaiter{}, _request); }
    // Until it is on the screen. Throws when it does not come to that.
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

// Shows one pop-up after the other. A new first one takes the place of the one on the screen, which comes back
// afterwards as it was. So it does when a window has opened over its own: what the player has asked for lies on top.
// With its own window it goes.
class PopupService : public Service {
public:
    PopupService(AssetLoaderService& assetLoader, UICoreProvider& uiCore)
        : _assetLoader(assetLoader), _uiCore(uiCore) {}

    bool HasActivePopup() const { return _currentRequest || !_queue.empty(); } // that no window covers
    void TerminateAll(); // without answers: whoever waits for one ends cancelled

    // The view is the class's own, or what the catalogue has under the key.
    template <std::derived_from<PopupView> TView>
    PopupHandle<TView> EnqueueFirst(typename TView::PayloadType payload = {}, std::string key = {}) {
        return PopupHandle<TView>(Enqueue(ViewKey::Of<TView>(std::move(key)), Give<TView>(std::move(payload)), true));
    }
    template <std::derived_from<PopupView> TView>
    PopupHandle<TView> EnqueueLast(typename TView::PayloadType payload = {}, std::string key = {}) {
        return PopupHandle<TView>(Enqueue(ViewKey::Of<TView>(std::move(key)), Give<TView>(std::move(payload)), false));
    }
    // What several notice at the same time is told once. `news` is what it tells.
    template <std::derived_from<PopupView> TView>
    PopupHandle<TView> EnqueueNews(typename TView::PayloadType payload, const std::string& news) {
        for (const Request& request : All())
            if (request->news == news && !request->IsAnswered()) return PopupHandle<TView>(request);
        const Request request = Enqueue(ViewKey::Of<TView>(), Give<TView>(std::move(payload)), false);
        request->news = news;
        return PopupHandle<TView>(request);
    }

    void StepAside();                              // for a window that opens
    void HandleClosing(Handle<WindowBase> window); // takes those along that lie over it
    void HandleGone();                             // those that stepped aside for it come back

private:
    using Request = std::shared_ptr<PopupRequest>;
    struct Covered { // by a window that has opened over theirs
        Handle<WindowBase> window;
        std::deque<Request> requests;
    };

    template <class TView> static std::function<void(PopupView&)> Give(typename TView::PayloadType payload) {
        return [payload = std::move(payload)](PopupView& view) { dynamic_cast<TView&>(view).payload = payload; };
    }
    Request Enqueue(ViewKey view, std::function<void(PopupView&)> setPayload, bool insertAtStart);
    void TryProcessNext();
    void OnRequestFinished(PopupRequest& request);
    void ComeBack();
    void EnsureBackgroundVisible();
    std::vector<Request> All() const;

    AssetLoaderService& _assetLoader;
    UICoreProvider& _uiCore;
    std::deque<Request> _queue;
    Request _currentRequest;
    std::vector<Covered> _covered;
};

} // namespace vettle
