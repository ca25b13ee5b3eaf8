#pragma once

#include "UI/Robots/RobotCharacteristics.h"

namespace vettle {

// Shows the effect of a module change: the robot's power counts to its new value, and a changed element bonus appears.
// A touch skips the animation.
class RobotModuleChangeAnimationContainer : public View {
public:
    // `robot` is the state after the change, and `power` the difference. The elements are those of the new and the
    // removed module.
    void Show(const RobotContainer& robot, int power, bool isEquipped, ElementType newElement, ElementType oldElement);
    void SkipAnimationImmediately();

private:
    void OnUpdate() override;
    void CountPower(int from, int to);

    int _totalPower = 0;
    Duration _shownAt;
    LatestTween _counting, _leaving;
    Part<Label> _totalPowerText{this, "totalPowerText"};
    Part<Label> _powerChangeText{this, "powerChangeText"};
    Part<UiItemSingleElementBonusView> _element{this, "element"};
};

} // namespace vettle
