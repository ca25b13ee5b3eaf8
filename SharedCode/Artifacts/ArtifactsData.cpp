#include "SharedCode/Artifacts/ArtifactsData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

void ArtifactItemGroup::Describe(Record<ArtifactItemGroup>& record) {
    record.Member(1, "Count", &ArtifactItemGroup::count);
}

void ArtifactsData::Describe(Record<ArtifactsData>& record) {
    record.Member(1, "IsUnlocked", &ArtifactsData::isUnlocked);
    record.Member(2, "_artifactsGroups", &ArtifactsData::_artifactsGroups);
    record.Member(3, "Random", &ArtifactsData::random);
}

} // namespace vettle
