#include "Reserve/UI/UIButton.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

void UIButton::Select() {
    _scaling.Start(ScaleTo(*this, _selectedSize, Seconds(_animationDuration)));
    if (_selectedBox->empty() || _ownBox) return;
    _ownBox = box;
    SetBox(_selectedBox.Get());
}

void UIButton::Deselect() {
    _scaling.Start(ScaleTo(*this, 1, Seconds(_animationDuration)));
    if (_ownBox) box = *std::exchange(_ownBox, std::nullopt);
}

} // namespace vettle
