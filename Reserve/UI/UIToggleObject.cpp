#include "Reserve/UI/UIToggleObject.h"

#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

void UIToggleObject::OnCreated() {
    _object->SetActive(false);
    _button->OnClick([this] { Show(!_isVisible); });
}

void UIToggleObject::OnUpdate() {
    const MobileInput& input = Services().input;
    if (!_isVisible || !input.IsTouchDown()) return;
    const bool isOnToggle = std::ranges::any_of(input.GetHits(), [](const Node* hit) {
        const auto* const toggle = hit->FindAbove<UIToggleObject>();
        return toggle && (hit == &*toggle->_button || hit->IsBelow(*toggle->_button));
    });
    if (!isOnToggle) Show(false);
}

void UIToggleObject::Show(bool isVisible) {
    _isVisible = isVisible;
    _object->SetActive(isVisible);
}

} // namespace vettle
