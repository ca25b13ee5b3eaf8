#pragma once

#include "Services/AutoEquip/AutoEquipRunner.h"

namespace vettle {

class BackendClient;
class ModuleService;
class RobotService;

VETTLE_ENUM(RobotAutoEquipStatus, Applied, NotImproved, NoCandidates, Failed);

struct RobotAutoEquipResult {
    RobotAutoEquipStatus status{};
    std::optional<AutoEquipOutcome> outcome; // none if there was nothing to search for
};

// Puts the player's strongest modules on his current robot. Keep him from other changes meanwhile.
Task<RobotAutoEquipResult> AutoEquipCurrentRobotAsync(ByWaiter, RobotService& robots, const ModuleService& modules,
                                                      const BackendClient& backend,
                                                      AutoEquipSearchOptions searchOptions = {},
                                                      AutoEquipExecutionOptions executionOptions = {});

} // namespace vettle
