#include "SharedCode/Battles/SquadSnapshot.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

void FullModuleData::Describe(Record<FullModuleData>& record) {
    record.Member(1, "SharedData", &FullModuleData::sharedData);
    record.Member(2, "Level", &FullModuleData::level);
    record.Member(3, "Rank", &FullModuleData::rank);
    record.Member(4, "IsDefault", &FullModuleData::isDefault);
    record.Member(5, "Characteristics", &FullModuleData::characteristics);
}

void FullRobotData::Describe(Record<FullRobotData>& record) {
    record.Member(1, "SkeletonModule", &FullRobotData::skeletonModule);
    record.Member(2, "TorsoModule", &FullRobotData::torsoModule);
    record.Member(3, "HeadModule", &FullRobotData::headModule);
    record.Member(4, "LegsModule", &FullRobotData::legsModule);
    record.Member(5, "LeftHandModule", &FullRobotData::leftHandModule);
    record.Member(6, "RightHandModule", &FullRobotData::rightHandModule);
    record.Member(7, "SquadElementBonus", &FullRobotData::squadElementBonus);
    record.Member(8, "Characteristics", &FullRobotData::characteristics);
    record.Member(9, "ArtifactsCharacteristics", &FullRobotData::artifactsCharacteristics);
    record.Member(10, "ArtifactsList", &FullRobotData::artifactsList);
}

} // namespace vettle
