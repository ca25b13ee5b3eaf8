#include "SharedCode/Artifacts/ArtifactsData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

void ArtifactItemGroup::Describe(Record<ArtifactItemGroup>& record) {
    record.Member(1, "Count", &ArtifactItemGroup::count);
}

void ArtifactsData::Describe(Record<ArtifactsData>& record) {
    record.Member(1, "IsUnlocked", &ArtifactsData::isUnlocked);
    record.Member(2, "_artifactsGroups", &ArtifactsData::artifactsGroups);
    record.Member(3, "Random", &ArtifactsData::random);
}

} // namespace vettle
