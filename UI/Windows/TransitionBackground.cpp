#include "UI/Windows/TransitionBackground.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/GameServices.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void TransitionBackgroundViewBase::OnBuilt() { Stretch(); }

Motion TransitionBackgroundViewBase::FadeOut() {
    return FadeTo(*this, 0, Seconds(_hideAnimationDurationSeconds)).With(Ease::InCubic);
}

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
    passing.Append(FadeTo(*this, 1, Seconds(_appearAnimationDurationSeconds)).With(Ease::OutCubic));
    passing.Append(FadeOut());
    _fade.Start(passing, {.onCompleted = [this] { Hide(); }});
}

void TransitionBackgroundViewBase::Hide() {
    _fade.Kill();
    group.alpha = 0;
    SetActive(false);
}

void TransitionBackgroundViewBase::HideAndDestroy() {
    if (!IsActive()) return Destroy();
    _fade.Start(FadeOut(), {.onCompleted = [this] { Destroy(); }});
}

Task<> TransitionBackgroundController::PreloadAsync() {
    if (_view) co_return;
    auto loaded = co_await Services().assetLoader.LoadAsync<TransitionBackgroundViewBase>(_key);
    if (_view || !loaded) co_return;
    _assetReference = std::move(loaded);
    _view = Instantiate(_assetReference, Services().uiCore.uiCanvas);
    _view->Hide();
}

void TransitionBackgroundController::Show(int roomNumber, TransitionBackgroundVisualType visual,
                                          TransitionBackgroundIconType icon) const {
    if (_view) _view->Show(Services().ui.GetCurrentWindowSortingOrder() + 1, roomNumber, visual, icon);
}

void TransitionBackgroundController::Hide() const {
    if (_view) _view->Hide();
}

void TransitionBackgroundController::Dispose() {
    _assetReference.Release();
    if (_view) std::exchange(_view, {})->HideAndDestroy();
}

} // namespace vettle
