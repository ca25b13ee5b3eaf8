#include "SharedCode/Robots/RobotsData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

template <class Robots, class Predicate> static auto* First(Robots& robots, Predicate matches) {
    const auto found = std::ranges::find_if(robots, [&](const auto& robot) { return matches(*robot); });
    return found == robots.end() ? nullptr : &**found;
}

const RobotSaveData* RobotsData::TryGetRobot(const Text& robotId) const {
    return First(robots, [&](const RobotSaveData& robot) { return robot.id == robotId; });
}
RobotSaveData* RobotsData::TryGetRobot(const Text& robotId) {
    return const_cast<RobotSaveData*>(std::as_const(*this).TryGetRobot(robotId));
}

const RobotSaveData* RobotsData::TryGetRobotBySkeleton(const ModuleTemplateId& skeletonId) const {
    return First(robots, [&](const RobotSaveData& robot) { return robot.skeletonModuleId == skeletonId; });
}
RobotSaveData* RobotsData::TryGetRobotBySkeleton(const ModuleTemplateId& skeletonId) {
    return const_cast<RobotSaveData*>(std::as_const(*this).TryGetRobotBySkeleton(skeletonId));
}

Owned<RobotSaveData>& RobotsData::AddRobot(Text id, Text name, const ModuleSharedData& skeleton) {
    RobotSaveData robot(std::move(id), skeleton.templateId);
    robot.name = std::move(name);
    return robots.Add(std::move(robot));
}

bool RobotsData::AttachModule(const Text& robotId, const ModuleSharedData& module) {
    RobotSaveData* robot = TryGetRobot(robotId);
    return robot && robot->AttachModule(module);
}

RobotSaveData* RobotsData::DetachModule(const ModuleTemplateId& templateId) {
    RobotSaveData* robot = First(robots, [&](const RobotSaveData& each) { return each.IsModuleAttached(templateId); });
    if (robot) robot->DetachModule(templateId);
    return robot;
}

void RobotsData::Describe(Record<RobotsData>& record) { record.Member(1, "robots", &RobotsData::robots); }

} // namespace vettle
