#include "SharedCode/Robots/RobotActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotMessages.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

ActionOutcome CreateRobotAction::Execute(PlayerModel& player, bool commit) const {
    if (!player.Inventory().IsModuleUnlocked(_skeletonTemplateId)) return ActionResult::ModuleNotInInventory;
    if (const RobotSaveData* owner = player.Robots().TryGetRobotBySkeleton(_skeletonTemplateId)) {
        player.Log().Warning("CreateRobotAction: Attempted to create robot with skeleton {0} which is already used by "
                             "robot {1}",
                             _skeletonTemplateId, owner->id);
        return ActionResult::ModuleAlreadyUsed;
    }
    const ModuleSharedData* skeleton = player.Config().modulesConfig.Find(_skeletonTemplateId);
    if (!skeleton) {
        player.Log().Error("CreateRobotAction: Attempted to create robot with skeleton {0} which not existing in "
                           "ModulesConfig",
                           _skeletonTemplateId);
        return ActionResult::ModuleDoesntExist;
    }
    if (skeleton->type != ModuleType::Skeleton) return ActionResult::InvalidModuleType;
    if (!commit) return ActionResult::Success;

    const Ref<const RobotSaveData> robot = player.Robots().AddRobot(_id, _name, *skeleton);
    player.PublishTaskUpdateData(NewRobotCreated());
    player.Publish(RobotCreatedMessage{robot, _analyticsItemType});
    return ActionResult::Success;
}

ActionOutcome ChangeRobotSkeletonAction::Execute(PlayerModel& player, bool commit) const {
    const ModuleSaveData* module = player.Inventory().FindModule(_templateId);
    if (!module) return ActionResult::ModuleNotInInventory;
    const ModuleSharedData* skeleton = player.Config().modulesConfig.Find(_templateId);
    if (!skeleton) return ActionResult::ModuleDoesntExist;
    if (const RobotSaveData* owner = player.Robots().TryGetRobotBySkeleton(_templateId)) {
        player.Log().Warning("ChangeRobotSkeletonAction: Attempted to change robot {0} to skeleton {1} which is "
                             "already used by robot {2}",
                             _id, _templateId, owner->id);
        return ActionResult::ModuleIsInUse;
    }
    RobotSaveData* robot = player.Robots().TryGetRobot(_id);
    if (!robot) return ActionResult::RobotDoesntExist;
    if (!EnergyUtils::IsEnoughEnergyToEquip(player, *robot, *module)) return ActionResult::InvalidEnergy;
    if (!commit) return ActionResult::Success;

    robot->AttachModule(*skeleton);
    RobotModuleEquipUtils::ReturnInvalidArtifacts(player, {robot});
    return ActionResult::Success;
}

void RemoveRobotAction::RemoveRobot(PlayerModel& player, const Text& robotId) {
    const Text id = robotId; // a copy, because `robotId` may belong to the robot that is removed here
    for (auto& squad : player.Squads().squads) squad->ClearRobot(id);
    if (RobotSaveData* robot = player.Robots().TryGetRobot(id)) {
        player.Artifacts().ReturnAllEquipped(*robot);
        player.Publish(ArtifactInventoryChangedMessage());
    }
    player.Robots().robots.RemoveIf([&id](const auto& robot) { return robot->id == id; });
    TournamentDivisionClientState* tournament = player.TournamentState();
    if (tournament && tournament->defenceSquad)
        tournament->defenceSquad->robots.RemoveIf([&id](const Text& position) { return position == id; });
}

ActionOutcome RemoveRobotAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) RemoveRobot(player, _robotId);
    return ActionResult::Success;
}

ActionOutcome RemoveAllRobotsAction::Execute(PlayerModel& player, bool commit) const {
    auto& robots = player.Robots().robots;
    if (!commit || (_leaveOnlyOne && robots.Size() < 2)) return ActionResult::Success;

    const int kept = _leaveOnlyOne ? 1 : 0;
    for (int i = kept; i < robots.Size(); ++i) player.Artifacts().ReturnAllEquipped(*robots[i]);
    player.Publish(ArtifactInventoryChangedMessage());
    while (robots.Size() > kept) robots.RemoveAt(robots.Size() - 1);
    return ActionResult::Success;
}

ActionOutcome RenameRobotCheatAction::Execute(PlayerModel& player, bool commit) const {
    for (auto& robot : player.Robots().robots) {
        if (robot->name != _name) continue;
        if (commit) robot->name = _newName;
        return ActionResult::Success;
    }
    return ActionResult::RobotDoesntExist;
}

void CreateRobotAction::Describe(Record<CreateRobotAction>& record) {
    record.Code(122);
    record.Member(1, "_id", &CreateRobotAction::_id);
    record.Member(2, "_name", &CreateRobotAction::_name);
    record.Member(3, "_skeletonTemplateId", &CreateRobotAction::_skeletonTemplateId);
    record.Member(4, "_analyticsItemType", &CreateRobotAction::_analyticsItemType);
}

void ChangeRobotSkeletonAction::Describe(Record<ChangeRobotSkeletonAction>& record) {
    record.Code(156);
    record.Member(1, "_id", &ChangeRobotSkeletonAction::_id);
    record.Member(2, "_templateId", &ChangeRobotSkeletonAction::_templateId);
}

void RemoveRobotAction::Describe(Record<RemoveRobotAction>& record) {
    record.Code(127);
    record.Member(1, "_robotId", &RemoveRobotAction::_robotId);
}

void RemoveAllRobotsAction::Describe(Record<RemoveAllRobotsAction>& record) {
    record.Code(128);
    record.Member(1, "_leaveOnlyOne", &RemoveAllRobotsAction::_leaveOnlyOne);
}

void RenameRobotCheatAction::Describe(Record<RenameRobotCheatAction>& record) {
    record.Code(183);
    record.Member(1, "_name", &RenameRobotCheatAction::_name);
    record.Member(2, "_newName", &RenameRobotCheatAction::_newName);
}

} // namespace vettle
