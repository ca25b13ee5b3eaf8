#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

// Puts the module into its slot, in place of the previous one. If another robot uses the module, that robot loses it.
class AttachModuleAction : public PlayerAction {
public:
    AttachModuleAction() = default;
    AttachModuleAction(Text robotId, ModuleTemplateId templateId)
        : _robotId(std::move(robotId)), _templateId(std::move(templateId)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AttachModuleAction>& record);

private:
    Text _robotId;
    ModuleTemplateId _templateId;
};

class DetachModuleAction : public PlayerAction {
public:
    DetachModuleAction() = default;
    explicit DetachModuleAction(ModuleTemplateId moduleId) : _moduleId(std::move(moduleId)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<DetachModuleAction>& record);

private:
    ModuleTemplateId _moduleId;
};

// Replaces all modules of the robot except the skeleton.
class SetRobotModulesAction : public PlayerAction {
public:
    SetRobotModulesAction() = default;
    SetRobotModulesAction(Text robotId, List<ModuleTemplateId> moduleIds)
        : _robotId(std::move(robotId)), _moduleIds(std::move(moduleIds)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetRobotModulesAction>& record);

private:
    Text _robotId;
    List<ModuleTemplateId> _moduleIds;
};

} // namespace vettle
