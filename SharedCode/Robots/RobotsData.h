#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class Text;
struct ModuleSharedData;
struct ModuleTemplateId;
struct RobotSaveData;

// The player's robots, oldest first. No two have the same skeleton.
struct RobotsData {
    List<Owned<RobotSaveData>> robots = Empty;

    RobotSaveData* TryGetRobot(const Text& robotId);
    const RobotSaveData* TryGetRobot(const Text& robotId) const;
    RobotSaveData* TryGetRobotBySkeleton(const ModuleTemplateId& skeletonId);
    const RobotSaveData* TryGetRobotBySkeleton(const ModuleTemplateId& skeletonId) const;

    Owned<RobotSaveData>& AddRobot(Text id, Text name, const ModuleSharedData& skeleton);
    // Returns false if there is no such robot or if no slot fits.
    bool AttachModule(const Text& robotId, const ModuleSharedData& module);
    // Detaches the module from the robot that has it, and returns that robot. Null if no robot has it. A skeleton is
    // not detached, but its robot is returned.
    RobotSaveData* DetachModule(const ModuleTemplateId& templateId);

    static void Describe(Record<RobotsData>& record);
};

} // namespace vettle
