#include "UI/PopUps/PopupViewBase.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/PopUps/PopupAnimation.h"
#include "UI/PopUps/PressMemory.h"
#include "UI/Windows/LoaderWindow.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

constexpr Duration kNextPopupDelay = Seconds(0.3); // enough for the next pop-up to load

void PopupView::Initialize(int order) {
    SetSorting(*this, SortingLayer::Popup, order);
    KeepInSafeZone(*this, {.horizontal = SafeAreaHorizontalMode::Symmetrical}); // keeps the panels centred
    Attach<PopupAnimation>(); // after the safe area, because it remembers the place
    Attach<PressMemory>();
    DoInitialize();
}

void PopupView::CloseOn(Button& button) {
    button.OnClick([this] {
        GivePressFeedback(GameSound::ClickBack);
        CloseAsync();
    });
    PressOnBackKey(button);
}

// The back key works only if a finger could press the button, too.
void PopupView::PressOnBackKey(Button& button) {
    const auto press = [this, &button] {
        const bool isInReach = IsActive() && group.blocksTouches && !Services().uiCore.loaderWindow.IsActive();
        if (isInReach && button.CanBePressed()) button.Click();
    };
    Listen(Services().input.onBackButton, press);
    // during a lesson, which may have covered the button
    Listen(Services().input.onBlockedBackButton, [press, &button] {
        if (Services().input.IsTouchable(button)) press();
    });
}

void PopupView::CloseWith(Subject subject) {
    if (subject.HasEnded()) { // before the pop-up appeared: the player needs no explanation
        CloseAsync();
        return;
    }
    const Handle<PopupView> self(*this);
    CloseWithAsync(std::move(subject), [self] { return !self || self->_isClosing; }, [self] { self->CloseAsync(); });
}

// Starts the animation and does not wait for its end.
Task<> PopupView::DoShowFirstTimeAnimationAsync() {
    Find<PopupAnimation>()->ShowAsync();
    co_return;
}
Task<> PopupView::DoShowFromQueueAnimationAsync() { return PopupView::DoShowFirstTimeAnimationAsync(); }

Task<> PopupView::DoHideBeforeCloseAnimationAsync() { return Find<PopupAnimation>()->HideAsync(); }

Task<> PopupView::ShowFirstTimeAnimationAsync() {
    SetActive(true);
    return DoShowFirstTimeAnimationAsync();
}

Task<> PopupView::ShowFromQueueAnimationAsync() {
    _hidingForSwap.End(); // otherwise the end of this animation would hide the pop-up again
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

// Logs errors of the step. A pop-up that fails to close would stay on the screen and hold up the queue.
void PopupView::Try(const std::function<void()>& step) const {
    try {
        step();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "closing " + name);
    }
}

Task<> PopupView::CloseInternalAsync(PopupCloseResult<std::any> result) {
    if (std::exchange(_isClosing, true)) co_return;
    Try([this] { closing.Raise(); });
    try {
        if (IsActiveSelf()) co_await LeaveAsync();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "closing " + name);
    }
    const bool stays = !_leaveMotion.empty();
    SetActive(stays);
    Dispose();
    Try([&] { closed.Raise(std::move(result)); });
    stays ? DestroyAfter(kNextPopupDelay) : Destroy();
}

Task<> PopupView::LeaveAsync() {
    if (_leaveMotion.empty()) return DoHideBeforeCloseAnimationAsync();
    group.interactable = false;
    return Play(MotionOf(*this, _leaveMotion)).Ended();
}

// Also called by `Terminate`, because a pop-up that is terminated while it closes does not finish `CloseInternalAsync`.
void PopupView::Dispose() {
    if (!std::exchange(_isDisposed, true)) Try([this] { DoDispose(); });
}

void PopupView::Terminate() {
    _isClosing = true;
    Dispose();
    Destroy();
}

} // namespace vettle
