#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/UnitViewHandler.h"

namespace vettle {

// Views for the robot on the stage and for its neighbours in the squad, who are dressed before the player asks for
// them.
class RobotViewsLoader {
public:
    explicit RobotViewsLoader(std::vector<UnitViewHandler*> views);

    UnitViewHandler& SwitchToRobot(const std::shared_ptr<RobotContainer>& robot);
    UnitViewHandler* TryGetExistingActiveHandler(const Text& robotId) const; // null if none shows it

private:
    UnitViewHandler& FindHandler(const Text& robotId, const RobotContainers& expected) const;

    const std::vector<UnitViewHandler*> _views;
};

} // namespace vettle
