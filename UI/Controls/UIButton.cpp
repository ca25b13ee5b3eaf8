#include "UI/Controls/UIButton.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

void UIButton::Select() { _scaling.Start(ScaleTo(*this, _selectedSize, Seconds(_animationDuration))); }
void UIButton::Deselect() { _scaling.Start(ScaleTo(*this, 1, Seconds(_animationDuration))); }

} // namespace vettle
