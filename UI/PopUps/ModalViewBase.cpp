#include "UI/PopUps/ModalViewBase.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

Node& PresentableService::Canvas() const { return _uiCore.modalCanvas; }

void PresentableService::Initialize(ModalView& view) {
    view.Stretch();
    SetSorting(view, SortingLayer::Popup, static_cast<int>(view._layer));
    view.SetActive(false);
    view.InitializeView();
}

Task<> ModalView::ShowAsync(CancelToken token) {
    SetActive(true);
    // the view takes touches even while the input is blocked, for example by a lesson
    _inputException = Screen::Current().events->AddException(*this);
    co_await DoShowAsync(token);
}

Task<> ModalView::HideAsync(CancelToken token) {
    co_await DoHideAsync(token);
    _inputException.reset();
    SetActive(false);
}

} // namespace vettle
