#pragma once

#include "Services/AutoEquip/AutoEquipRunner.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

class BackendClient;
class ModuleService;
class RobotService;
class SquadService;

VETTLE_ENUM(RobotAutoEquipStatus, Applied, NotImproved, NoCandidates, Failed);

struct RobotAutoEquipResult {
    RobotAutoEquipStatus status{};
    std::optional<AutoEquipOutcome> outcome;      // none if the search could not start
    ActionOutcome answer = ActionResult::Success; // the reason for `Failed`
};

// Equips the player's current robot with the strongest modules, if this increases its total power. Artifacts that no
// longer fit return to the stock. Block other changes to the robot until the task completes.
Task<RobotAutoEquipResult> AutoEquipCurrentRobotAsync(ByWaiter, RobotService& robots, const ModuleService& modules,
                                                      const SquadService& squads, const BackendClient& backend,
                                                      AutoEquipSearchOptions searchOptions = {},
                                                      AutoEquipExecutionOptions executionOptions = {});

} // namespace vettle
