#pragma once

#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/RobotSetInfoWidgetView.h"

namespace vettle {

// The robot that a set of offered modules makes, and what he is worth.
class RobotSetView : public View {
public:
    // Hidden without a set, and for one that makes no robot. Without an element it shows the robot's own.
    void Show(const ModulesSetWidgetData* set, const std::string& animation = {});

private:
    Part<RobotPortrait> _robot{this, "robot"};
    Part<RobotSetInfoWidgetView> _info{this, "info"};
};

} // namespace vettle
