#pragma once

#include "UI/Robots/RobotCharacteristics.h"

namespace vettle {

// Tells what a change of modules has done: the robot's power counts to its new value, and where the bonus of an element
// has changed, that is shown, too. A touch skips it.
class RobotModuleChangeAnimationContainer : public View {
public:
    // Of the robot after the change. The elements are those of the module that came and of the one that went.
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
