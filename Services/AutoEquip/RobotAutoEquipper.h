#pragma once

#include "Services/AutoEquip/AutoEquipRunner.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

class BackendClient;
class ModuleService;
class RobotService;
class SquadService;

// `Declined`: the player refused to lose artifacts
VETTLE_ENUM(RobotAutoEquipStatus, Applied, NotImproved, NoCandidates, Failed, Declined);

struct RobotAutoEquipResult {
    RobotAutoEquipStatus status{};
    std::optional<AutoEquipOutcome> outcome;      // none if the search could not start
    ActionOutcome answer = ActionResult::Success; // the reason for `Failed`
};

// Asks the player before the robot loses artifacts that its new modules can't carry. Returns whether the player agrees.
using ArtifactLossQuestion = std::function<Task<bool>(std::vector<ArtifactItem> lost)>;

// Equips the player's current robot with the strongest modules, if this increases its total power. Block other changes
// to the robot until the task completes.
Task<RobotAutoEquipResult> AutoEquipCurrentRobotAsync(ByWaiter, RobotService& robots, const ModuleService& modules,
                                                      const SquadService& squads, const BackendClient& backend,
                                                      ArtifactLossQuestion confirmArtifactLoss,
                                                      AutoEquipSearchOptions searchOptions = {},
                                                      AutoEquipExecutionOptions executionOptions = {});

} // namespace vettle
