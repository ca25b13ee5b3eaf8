#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// Views for the robot on the stage and for its neighbours in the squad, who are dressed before the player asks for
// them.
class RobotViewsLoader {
public:
    explicit RobotViewsLoader(std::vector<RobotPortrait*> views);

    RobotPortrait& SwitchToRobot(const std::shared_ptr<RobotContainer>& robot);
    RobotPortrait* TryGetExistingActiveHandler(const Text& robotId) const; // null if none shows it

private:
    RobotPortrait& FindHandler(const Text& robotId, const RobotContainers& expected) const;

    const std::vector<RobotPortrait*> _views;
};

} // namespace vettle
