// Spare parts raise the level of an artifact. Each milestone level on the way adds a secondary characteristic. If the
// artifact has no room for another one, an existing one gains a level.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

class PcgRandom;
struct PlayerModel;
struct RobotSaveData;

struct ArtifactUpgradePreview {
    int level = 0;
    int upgradeProgress = 0;    // towards the next level
    int absorbedSpareParts = 0; // spare parts beyond the maximum level are lost, but cost no Vettle
    int milestoneLevelsReached = 0;
    int vettleCost = 0;
    bool isMaxLevel = false;

    bool operator==(const ArtifactUpgradePreview&) const = default;
};

ArtifactUpgradePreview PreviewSparePartsAdded(const ArtifactItem& artifact, int spareParts,
                                              const SharedGameConfig& config);

// These functions return a changed copy of the artifact.
ArtifactItem WithLevel(ArtifactItem artifact, int level);
ArtifactItem WithSparePartsAdded(const ArtifactItem& artifact, int spareParts, const SharedGameConfig& config,
                                 PcgRandom& random);
ArtifactItem WithSecondaryCharacteristicRolled(ArtifactItem artifact, const SharedGameConfig& config,
                                               PcgRandom& random);
ArtifactItem WithSecondaryCharacteristicAddedOrUpgraded(ArtifactItem artifact,
                                                        const ArtifactCharacteristicConfig& characteristic);
// Whether the characteristic can become a new secondary one of the artifact.
bool IsLockedCandidate(const ArtifactItem& artifact, const ArtifactCharacteristicConfig& characteristic);

using ArtifactCounts = OrderedMap<Owned<ArtifactItem>, int>;
using SparePartBoxCounts = OrderedMap<SparePartBoxId, int>;

// Upgrades the artifact in that slot, and spends the artifacts, boxes and Vettle. The caller has checked that the
// player has them.
void ApplyArtifactUpgrade(PlayerModel& player, RobotSaveData& robot, ArtifactSlotType slot,
                          const ArtifactCounts& artifacts, const SparePartBoxCounts& boxes, int vettleCost,
                          int spareParts);

} // namespace vettle
