#include "UI/Controls/TwoStatesButton.h"

namespace vettle {

void TwoStatesButton::SetSubViewsState(bool isActive, bool affectsInteraction) {
    _isActive = isActive;
    interactable = isActive || !affectsInteraction;
    SetBox(isActive ? _activeBox.Get() : _inactiveBox.Get());
    if (!_activeSprite->empty()) sprite = isActive ? _activeSprite.Get() : _inactiveSprite.Get();
}

} // namespace vettle
