#pragma once

#include "Services/Robots/RobotService.h"
#include "SharedCode/Player/ActionResult.h"

#include <gtest/gtest.h>

namespace vettle {

inline std::shared_ptr<RobotContainer> NewRobot(RobotService& robots, const ModuleTemplateId& skeleton) {
    EXPECT_EQ(robots.TryCreateRobot(skeleton), ActionResult::Success);
    return robots.GetCurrentRobotContainer();
}

} // namespace vettle
