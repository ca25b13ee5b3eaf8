#include "UI/PopUps/PopupViewBase.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"

namespace vettle {

void PopupView::Initialize(int order) {
    auto& canvas = Attach<Canvas>();
    canvas.overridesSorting = true;
    canvas.layer = SortingLayer::Popup;
    canvas.order = order;
    DoInitialize();
}

// Both arrive with a little swing, for which nobody waits.
Task<> PopupView::DoShowFirstTimeAnimationAsync() {
    scale = Vector3(0.85f, 0.85f, 1);
    Play(ScaleTo(*this, 1, Seconds(0.25)).With(Ease::OutBack), {.clock = Clock::Real});
    co_return;
}
Task<> PopupView::DoShowFromQueueAnimationAsync() { return PopupView::DoShowFirstTimeAnimationAsync(); }

Task<> PopupView::ShowFirstTimeAnimationAsync() {
    SetActive(true);
    return DoShowFirstTimeAnimationAsync();
}

Task<> PopupView::ShowFromQueueAnimationAsync() {
    _hidingForSwap.End(); // else its late end would hide the one that is back
    SetActive(true);
    return DoShowFromQueueAnimationAsync();
}

void PopupView::HideForSwapAnimation() {
    _hidingForSwap.Start([this] { return HideAsync(); });
}

Task<> PopupView::HideAsync() {
    co_await DoHideForSwapAnimationAsync();
    SetActive(false);
}

// An error on the way out must not leave it on the screen, where it would hold up the queue.
Task<> PopupView::CloseInternalAsync(PopupCloseResult<std::any> result) {
    if (std::exchange(_isClosing, true)) co_return;
    try {
        if (IsActiveSelf()) co_await DoHideBeforeCloseAnimationAsync();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "closing " + name);
    }
    SetActive(false);
    Dispose();
    Destroy();
    closed.Raise(std::move(result));
}

// Also when it is terminated while it closes: its flow ends with it and comes no further.
void PopupView::Dispose() {
    if (std::exchange(_isDisposed, true)) return;
    try {
        DoDispose();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "disposing of " + name);
    }
}

void PopupView::Terminate() {
    _isClosing = true;
    Dispose();
    Destroy();
}

} // namespace vettle
