#include "UI/Windows/TransitionBackground.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/GameServices.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void TransitionBackgroundViewBase::OnBuilt() { Stretch(); }

Motion TransitionBackgroundViewBase::Appear(Duration length) { return FadeTo(*this, 1, length).With(Ease::OutCubic); }
Motion TransitionBackgroundViewBase::Disappear(Duration length) { return FadeTo(*this, 0, length).With(Ease::InCubic); }

void TransitionBackgroundViewBase::Show(int order, int roomNumber, TransitionBackgroundVisualType visual,
                                        TransitionBackgroundIconType icon) {
    SetSorting(*this, SortingLayer::UI, order);
    SetActive(true);
    const bool isResult = visual == TransitionBackgroundVisualType::Result && _resultVisualRoot;
    _battleVisualRoot->SetActive(!isResult);
    if (_resultVisualRoot) _resultVisualRoot->SetActive(isResult);
    ApplyIconType(icon);
    SetRoomNumberText(roomNumber);

    Sequence passing;
    passing.Append(Appear(Seconds(_appearAnimationDurationSeconds)));
    passing.Pause(Seconds(_stayDurationSeconds));
    passing.Append(Leave());
    _fade.Start(passing, {.clock = Clock::Real, .onCompleted = [this] { HideAtOnce(); }});
}

void TransitionBackgroundViewBase::Hide() {
    if (IsActive()) _fade.Start(Leave(), {.clock = Clock::Real, .onCompleted = [this] { HideAtOnce(); }});
}

void TransitionBackgroundViewBase::HideAtOnce() {
    _fade.Kill();
    group.alpha = 0;
    SetActive(false);
}

void TransitionBackgroundViewBase::HideAndDestroy() {
    if (!IsActive()) return Destroy();
    _fade.Start(Leave(), {.clock = Clock::Real, .onCompleted = [this] { Destroy(); }});
}

Task<> TransitionBackgroundController::PreloadAsync() {
    if (_view) co_return;
    auto loaded = co_await Services().assetLoader.LoadAsync<TransitionBackgroundViewBase>(_key);
    if (_view || !loaded) co_return;
    _assetReference = std::move(loaded);
    _view = Instantiate(_assetReference, Services().uiCore.uiCanvas);
    _view->HideAtOnce();
}

void TransitionBackgroundController::Show(int roomNumber, TransitionBackgroundVisualType visual,
                                          TransitionBackgroundIconType icon) const {
    // leaves room for windows that open and close behind it
    const int order = Services().ui.GetCurrentWindowSortingOrder() + 5 * UIService::GetSortingStep();
    if (_view) _view->Show(order, roomNumber, visual, icon);
}

void TransitionBackgroundController::Hide() const {
    if (_view) _view->Hide();
}

void TransitionBackgroundController::Dispose() {
    _assetReference.Release();
    if (_view) std::exchange(_view, {})->HideAndDestroy();
}

} // namespace vettle
