#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// The views for the robots on the stage. Each robot keeps its view while it is shown.
class RobotViewsLoader {
public:
    explicit RobotViewsLoader(std::vector<RobotPortrait*> views);

    void Assign(const RobotContainers& robots);                            // at most as many robots as views
    RobotPortrait* TryGetExistingActiveHandler(const Text& robotId) const; // null if none shows the robot

private:
    const std::vector<RobotPortrait*> _views;
};

} // namespace vettle
