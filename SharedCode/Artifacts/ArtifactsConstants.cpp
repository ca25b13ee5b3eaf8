#include "SharedCode/Artifacts/ArtifactsConstants.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"

namespace vettle {

int ArtifactsConstants::GetVettleCost(int spareParts) const {
    return (spareParts * vettleCostPerSparePart).RoundToInt();
}
bool ArtifactsConstants::IsMilestoneLevel(int level) const {
    return milestoneLevelInterval > 0 && (level + 1) % milestoneLevelInterval == 0;
}
int ArtifactsConstants::GetSecondaryCharacteristicUnlockLevel(int index) const {
    return milestoneLevelInterval * (index + 1) - 1;
}
bool ArtifactsConstants::IsRewardTypeWhitelisted(const PlayerReward* reward) {
    return dynamic_cast<const ArtifactReward*>(reward);
}

void ArtifactsConstants::Describe(Record<ArtifactsConstants>& record) {
    record.Member(1, "SecondaryCharacteristicMaxLevel", &ArtifactsConstants::secondaryCharacteristicMaxLevel);
    record.Member(2, "VettleCostPerSparePart", &ArtifactsConstants::vettleCostPerSparePart);
    record.Member(3, "MilestoneLevelInterval", &ArtifactsConstants::milestoneLevelInterval);
    record.Member(4, "InitialArtifacts", &ArtifactsConstants::initialArtifacts);
}

} // namespace vettle
