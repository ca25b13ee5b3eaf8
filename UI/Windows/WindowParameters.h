// Parameters of windows, for callers that don't know the windows' classes.
#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// The purpose of the robot window, and the content of its section with the modules.
VETTLE_ENUM(RobotWindowLayerType, CreateRobot = 0, SelectModules, RobotModules, Robot, SquadRobot, Artifacts);
// the order in which the player browses the robots
VETTLE_ENUM(RobotSortingMode, None = 0, ByPowerDescending, ByPowerAscending);

// Without a parameter, the window shows the current robot among those of the squad. If there is no robot, the player
// builds one.
struct RobotWindowParameter {
    RobotWindowLayerType layerType = RobotWindowLayerType::Robot;
    ModuleType autoSelectModuleType = ModuleType::None;
    bool isSquadActive = false; // the player browses only the robots of the squad
    RobotSortingMode robotSortingMode = RobotSortingMode::None;
};

struct ShopWindowParameter {
    std::string source;         // the place that opens the shop, for analytics
    std::string sectionId = {}; // such as "Currency"; empty: the shop chooses
    std::string tabId = {};
    std::string offerId = {}; // the section scrolls to this offer
};

struct TrophyRoadWindowParameters {
    std::string previousAnalyticsScreenName;
};

} // namespace vettle
