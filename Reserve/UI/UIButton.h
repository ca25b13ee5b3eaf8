#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A button that grows while it is selected, and can have another look then.
class UIButton : public Button {
public:
    void Select();
    void Deselect();

private:
    LatestTween _scaling;
    std::optional<BoxStyle> _ownBox; // the usual look, while another one is shown
    Setting<float> _selectedSize{this, "selectedSize", 1.2f};
    Setting<float> _animationDuration{this, "animationDuration", 0.5f}; // in seconds
    Setting<std::string> _selectedBox{this, "selectedBox"};             // empty: the look does not change
};

} // namespace vettle
