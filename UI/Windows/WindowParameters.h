// What windows are opened with by those who don't know their classes.
#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// What the robot window is opened for, and what its section with the modules shows.
VETTLE_ENUM(RobotWindowLayerType, CreateRobot = 0, SelectModules, RobotModules, Robot, SquadRobot, Artifacts);
VETTLE_ENUM(RobotSortingMode, None = 0, ByPowerDescending, ByPowerAscending); // in which the player steps through them

// Without one it shows the current robot among those of his squad, or builds one where there is none.
struct RobotWindowParameter {
    RobotWindowLayerType layerType = RobotWindowLayerType::Robot;
    ModuleType autoSelectModuleType = ModuleType::None;
    bool isSquadActive = false; // the player steps through his squad
    RobotSortingMode robotSortingMode = RobotSortingMode::None;
};

struct ShopWindowParameter {
    std::string source;         // who opened it, for analytics
    std::string sectionId = {}; // "Currency"; none: as the shop likes
    std::string tabId = {};
    std::string offerId = {}; // to which the section scrolls
};

struct TrophyRoadWindowParameters {
    std::string previousAnalyticsScreenName;
};

} // namespace vettle
