// A pop-up is a class with parts, a payload to show and a result:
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
    std::exception_ptr error = {}; // set if failed
    TResult output{};              // set if completed

    bool IsCompleted() const { return status == PopupCloseStatus::Completed; }
};

struct NoPopupPayload {};
struct NoPopupResult {};

// The part of a pop-up that the queue uses.
class PopupView : public View {
public:
    Task<> CloseAsync() { return CloseInternalAsync({.status = PopupCloseStatus::Cancelled}); }

    Event<> closing; // raised when the pop-up begins to disappear
    Event<PopupCloseResult<std::any>> closed;

protected:
    virtual void DoInitialize() {} // called when `payload` is set
    virtual void DoDispose() {}    // called once, even if the pop-up is terminated
    virtual Task<> DoShowFirstTimeAnimationAsync();
    virtual Task<> DoShowFromQueueAnimationAsync();
    virtual Task<> DoHideForSwapAnimationAsync() { co_return; }
    virtual Task<> DoHideBeforeCloseAnimationAsync();

    // For a sequence of pop-ups in the same frame: when this one closes, only its panels leave, with this motion. The
    // rest stays until the next pop-up covers it.
    void LeaveFrameForNextPopup(std::string motion) { _leaveMotion = std::move(motion); }

    void CloseOn(Button& button);        // the button and the back key close the pop-up without a result
    void PressOnBackKey(Button& button); // for pop-ups whose exit button returns a result
    void CloseWith(Subject subject);     // for pop-ups that always have the same kind of subject

    Task<> CloseWithFailureAsync(std::exception_ptr error) {
        return CloseInternalAsync({.status = PopupCloseStatus::Failed, .error = std::move(error)});
    }
    Task<> CloseInternalAsync(PopupCloseResult<std::any> result); // only the first call counts

private:
    friend class PopupRequest;

    void Initialize(int order);
    Task<> ShowFirstTimeAnimationAsync();
    Task<> ShowFromQueueAnimationAsync();
    void HideForSwapAnimation();
    Task<> HideAsync();
    void Terminate(); // ends the pop-up without animation, events and result
    void Dispose();
    Task<> LeaveAsync();
    void Try(const std::function<void()>& step) const;

    Setting<std::string> _veil{this, "veil", "shade"}; // the colour of the background
    Part<PopupAsker> _asker{this, "asker", Absent};    // absent if the layout has no room for it

    std::string _leaveMotion;
    bool _isClosing = false;
    bool _isDisposed = false;
    Latest _hidingForSwap;
};

template <class TPayload = NoPopupPayload, class TResult = NoPopupResult> class PopupViewBase : public PopupView {
public:
    using PayloadType = TPayload;
    using ResultType = TResult;

    TPayload payload{}; // set by the caller

protected:
    Task<> CloseWithResultAsync(TResult output = {}) { return CloseInternalAsync({.output = std::move(output)}); }
};

} // namespace vettle
