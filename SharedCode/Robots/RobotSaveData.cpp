#include "SharedCode/Robots/RobotSaveData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

void RobotSaveData::Describe(Record<RobotSaveData>& record) {
    record.Member(1, "id", &RobotSaveData::id);
    record.Member(4, "modules", &RobotSaveData::modules);
    record.Member(5, "level", &RobotSaveData::level).Flags(Transient);
    record.Member(9, "skeletonSharedData", &RobotSaveData::skeletonSharedData);
    record.Member(10, "name", &RobotSaveData::name);
    record.Member(11, "SkeletonModuleId", &RobotSaveData::skeletonModuleId);
    record.Member(12, "TorsoModuleId", &RobotSaveData::torsoModuleId);
    record.Member(13, "HeadModuleId", &RobotSaveData::headModuleId);
    record.Member(14, "LegsModuleId", &RobotSaveData::legsModuleId);
    record.Member(15, "LeftHandModuleId", &RobotSaveData::leftHandModuleId);
    record.Member(16, "RightHandModuleId", &RobotSaveData::rightHandModuleId);
    record.Member(17, "ChipArtifact", &RobotSaveData::chipArtifact);
    record.Member(18, "PumpArtifact", &RobotSaveData::pumpArtifact);
    record.Member(19, "PlateArtifact", &RobotSaveData::plateArtifact);
    record.Member(20, "BatteryArtifact", &RobotSaveData::batteryArtifact);
    record.Member(21, "StorageArtifact", &RobotSaveData::storageArtifact);
    record.Member(22, "OpticArtifact", &RobotSaveData::opticArtifact);
}

} // namespace vettle
