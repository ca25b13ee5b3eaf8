#pragma once

#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/RobotSetInfoWidgetView.h"

namespace vettle {

// The robot that a set of modules on offer forms, with its element, rarity and power.
class RobotSetView : public View {
public:
    // Hidden if `set` is null or forms no robot. If the set has no element, the view shows the robot's.
    void Show(const ModulesSetWidgetData* set, const std::string& animation = {});

private:
    Part<RobotPortrait> _robot{this, "robot"};
    Part<RobotSetInfoWidgetView> _info{this, "info"};
};

} // namespace vettle
