#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// Grows while it is the selected one of several, and may look different then.
class UIButton : public Button {
public:
    void Select();
    void Deselect();

private:
    LatestTween _scaling;
    std::optional<BoxStyle> _ownBox; // while it is selected
    Setting<float> _selectedSize{this, "selectedSize", 1.2f};
    Setting<float> _animationDuration{this, "animationDuration", 0.5f}; // seconds
    Setting<std::string> _selectedBox{this, "selectedBox"};             // none: it keeps its own
};

} // namespace vettle
