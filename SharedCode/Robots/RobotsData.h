#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class Text;
struct ModuleSharedData;
struct ModuleTemplateId;
struct RobotSaveData;

// The player's robots, the oldest first. No two have the same skeleton.
struct RobotsData {
    List<Owned<RobotSaveData>> robots = Empty;

    RobotSaveData* TryGetRobot(const Text& robotId);
    const RobotSaveData* TryGetRobot(const Text& robotId) const;
    RobotSaveData* TryGetRobotBySkeleton(const ModuleTemplateId& skeletonId);
    const RobotSaveData* TryGetRobotBySkeleton(const ModuleTemplateId& skeletonId) const;

    Owned<RobotSaveData>& AddRobot(Text id, Text name, const ModuleSharedData& skeleton);
    bool AttachModule(const Text& robotId, const ModuleSharedData& module); // false if there is no such robot
    // Takes the module off the first robot that has it, and returns that robot. A skeleton is found, but stays.
    RobotSaveData* DetachModule(const ModuleTemplateId& templateId);

    static void Describe(Record<RobotsData>& record);
};

} // namespace vettle
