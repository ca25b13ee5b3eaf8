#pragma once

#include "Reserve/UI/UpgradeAnimations.h"
#include "UI/Controls/CountingText.h"

namespace vettle {

// The value of a robot's parameter. 0 is shown as a dash.
class ParameterUI : public View {
public:
    void SetValue(int value, bool isAnimated = false);
    void PlayAnimation() { _animation->PlayAnimation(); }

private:
    Part<ParameterUpgradeAnimation> _animation{this, "animation"};
    Part<TextValueTweener> _value{this, "value", Required, "animation"};
};

} // namespace vettle
