#pragma once

#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

class CreateRobotAction : public PlayerAction {
public:
    CreateRobotAction() = default;
    CreateRobotAction(Text id, Text name, ModuleTemplateId skeletonTemplateId, int analyticsItemType = 0)
        : _id(std::move(id)), _name(std::move(name)), _skeletonTemplateId(std::move(skeletonTemplateId)),
          _analyticsItemType(analyticsItemType) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<CreateRobotAction>& record);

private:
    Text _id;
    Text _name;
    ModuleTemplateId _skeletonTemplateId;
    int _analyticsItemType = 0;
};

class ChangeRobotSkeletonAction : public PlayerAction {
public:
    ChangeRobotSkeletonAction() = default;
    ChangeRobotSkeletonAction(Text id, ModuleTemplateId templateId)
        : _id(std::move(id)), _templateId(std::move(templateId)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ChangeRobotSkeletonAction>& record);

private:
    Text _id;
    ModuleTemplateId _templateId;
};

// The player keeps the robot's modules and artifacts. All squads lose the robot.
class RemoveRobotAction : public PlayerAction {
public:
    RemoveRobotAction() = default;
    explicit RemoveRobotAction(Text robotId) : _robotId(std::move(robotId)) {}

    static void RemoveRobot(PlayerModel& player, const Text& robotId);

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RemoveRobotAction>& record);

private:
    Text _robotId;
};

// Does not change the squads.
class RemoveAllRobotsAction : public PlayerAction {
public:
    RemoveAllRobotsAction() = default;
    explicit RemoveAllRobotsAction(bool leaveOnlyOne) : _leaveOnlyOne(leaveOnlyOne) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RemoveAllRobotsAction>& record);

private:
    bool _leaveOnlyOne = false;
};

class RenameRobotCheatAction : public CheatAction {
public:
    RenameRobotCheatAction() = default;
    RenameRobotCheatAction(Text name, Text newName) : _name(std::move(name)), _newName(std::move(newName)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RenameRobotCheatAction>& record);

private:
    Text _name;
    Text _newName;
};

} // namespace vettle
