#pragma once

#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// Views for the robots on the stage. Each robot keeps its own for as long as it is shown.
class RobotViewsLoader {
public:
    explicit RobotViewsLoader(std::vector<RobotPortrait*> views);

    void Assign(const RobotContainers& robots);                            // at most one for each view
    RobotPortrait* TryGetExistingActiveHandler(const Text& robotId) const; // null if none shows it

private:
    const std::vector<RobotPortrait*> _views;
};

} // namespace vettle
