// A pop-up is a class with parts, what it shall show and what it answers:
//
//     class BuyPopup : public PopupViewBase<BuyPayload, bool> {
//         void DoInitialize() override {
//             _price->text = payload.price;
//             _buyButton->OnClick([this] { CloseWithResultAsync(true); });
//             CloseOn(*_closeButton);
//         }
//         ...
//     };
//
//     const auto answer = co_await Services().popups.EnqueueLast<BuyPopup>({price}).AwaitClosed();
#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"
#include "UI/PopUps/PopupAsker.h"
#include "UI/PopUps/Subject.h"

namespace vettle {

enum class PopupCloseStatus { Completed, Cancelled, Failed };

template <class TResult> struct PopupCloseResult {
    PopupCloseStatus status = PopupCloseStatus::Completed;
    std::exception_ptr error = {}; // only when it failed
    TResult output{};              // only when it completed

    bool IsCompleted() const { return status == PopupCloseStatus::Completed; }
};

struct NoPopupPayload {};
struct NoPopupResult {};

// What the queue does with every pop-up.
class PopupView : public View {
public:
    Task<> CloseAsync() { return CloseInternalAsync({.status = PopupCloseStatus::Cancelled}); }

    Event<> closing; // it begins to leave
    Event<PopupCloseResult<std::any>> closed;

protected:
    virtual void DoInitialize() {} // its payload is there
    virtual void DoDispose() {}    // once, however it ends
    virtual Task<> DoShowFirstTimeAnimationAsync();
    virtual Task<> DoShowFromQueueAnimationAsync();
    virtual Task<> DoHideForSwapAnimationAsync() { co_return; }
    virtual Task<> DoHideBeforeCloseAnimationAsync();

    // What comes next takes place where this one stands: only its panels leave, by that motion, and the rest stays
    // until the next pop-up covers it.
    void PassPlaceOnBy(std::string motion) { _passingOn = std::move(motion); }

    void CloseOn(Button& button);        // without an answer; so does the back key
    void PressOnBackKey(Button& button); // for those whose way out is an answer
    void CloseWith(Subject subject);     // that it always asks about

    Task<> CloseWithFailureAsync(std::exception_ptr error) {
        return CloseInternalAsync({.status = PopupCloseStatus::Failed, .error = std::move(error)});
    }
    Task<> CloseInternalAsync(PopupCloseResult<std::any> result); // the first one counts

private:
    friend class PopupRequest;

    void Initialize(int order);
    Task<> ShowFirstTimeAnimationAsync();
    Task<> ShowFromQueueAnimationAsync();
    void HideForSwapAnimation();
    Task<> HideAsync();
    void Terminate(); // without a word
    void Dispose();
    Task<> LeaveAsync();
    void Try(const std::function<void()>& step) const;

    Setting<std::string> _veil{this, "veil", "shade"}; // the colour over all that lies behind it
    Part<PopupAsker> _asker{this, "asker", Absent};    // where the layout has room for him

    std::string _passingOn;
    bool _isClosing = false;
    bool _isDisposed = false;
    Latest _hidingForSwap;
};

template <class TPayload = NoPopupPayload, class TResult = NoPopupResult> class PopupViewBase : public PopupView {
public:
    using PayloadType = TPayload;
    using ResultType = TResult;

    TPayload payload{}; // given by who opens it

protected:
    Task<> CloseWithResultAsync(TResult output = {}) { return CloseInternalAsync({.output = std::move(output)}); }
};

} // namespace vettle
