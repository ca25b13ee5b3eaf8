#pragma once

#include "Services/AutoEquip/AutoEquipRunner.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

class BackendClient;
class ModuleService;
class RobotService;
class SquadService;

VETTLE_ENUM(RobotAutoEquipStatus, Applied, NotImproved, NoCandidates, Failed, Declined); // by the player

struct RobotAutoEquipResult {
    RobotAutoEquipStatus status{};
    std::optional<AutoEquipOutcome> outcome;      // none if there was nothing to search for
    ActionOutcome answer = ActionResult::Success; // of the rules: why it has failed
};

// Some artifacts are worn by rare modules only. The player is asked before such a robot loses them.
using AutoEquipQuestion = std::function<Task<bool>(std::vector<ArtifactItem> lost)>;

// Puts the player's strongest modules on his current robot, if all of it gains by them. Keep him from other changes
// meanwhile.
Task<RobotAutoEquipResult> AutoEquipCurrentRobotAsync(ByWaiter, RobotService& robots, const ModuleService& modules,
                                                      const SquadService& squads, const BackendClient& backend,
                                                      AutoEquipQuestion mayLoseArtifacts,
                                                      AutoEquipSearchOptions searchOptions = {},
                                                      AutoEquipExecutionOptions executionOptions = {});

} // namespace vettle
