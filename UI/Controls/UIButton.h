#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// Grows while it is the selected one of several.
class UIButton : public Button {
public:
    void Select();
    void Deselect();

private:
    LatestTween _scaling;
    Setting<float> _selectedSize{this, "selectedSize", 1.2f};
    Setting<float> _animationDuration{this, "animationDuration", 0.5f}; // seconds
};

} // namespace vettle
