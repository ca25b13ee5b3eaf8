#include "Reserve/UI/ButtonGroup.h"

namespace vettle {

void UIButtonToggle::ChangeState(bool isActive) {
    SetBox(_isDisableClick ? _inactiveBox.Get() : isActive ? _activeBox.Get() : _defaultBox.Get());
    if (_isDisableClick) interactable = isActive;
}

void IndicatorButtonUI::Initialize(int index) {
    _index = index;
    if (index == 0) UpdateState(true);
}

void IndicatorButtonUI::UpdateState(bool isChosen) {
    SetSubViewsState(isChosen);
    const float before = std::exchange(_height, isChosen ? 6.0f : 0.0f);
    anchoredPosition = *anchoredPosition + Vector3(0, _height - before);
}

} // namespace vettle
