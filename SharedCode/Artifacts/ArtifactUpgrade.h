// An artifact grows by spare parts. Each milestone level that it passes rolls a secondary characteristic: a new one
// while there is room, a higher level of one that it has afterwards.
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
    int upgradeProgress = 0;    // for the level after that
    int absorbedSpareParts = 0; // the rest is lost, and costs nothing
    int milestoneLevelsReached = 0;
    int vettleCost = 0;
    bool isMaxLevel = false;

    bool operator==(const ArtifactUpgradePreview&) const = default;
};

ArtifactUpgradePreview PreviewSparePartsAdded(const ArtifactItem& artifact, int spareParts,
                                              const SharedGameConfig& config);

// The artifact as it becomes; the one that is given stays as it is.
ArtifactItem WithLevel(ArtifactItem artifact, int level);
ArtifactItem WithSparePartsAdded(const ArtifactItem& artifact, int spareParts, const SharedGameConfig& config,
                                 PcgRandom& random);
ArtifactItem WithSecondaryCharacteristicRolled(ArtifactItem artifact, const SharedGameConfig& config,
                                               PcgRandom& random);
ArtifactItem WithSecondaryCharacteristicAddedOrUpgraded(ArtifactItem artifact,
                                                        const ArtifactCharacteristicConfig& characteristic);
// Whether it may become a secondary characteristic of the artifact.
bool IsLockedCandidate(const ArtifactItem& artifact, const ArtifactCharacteristicConfig& characteristic);

using ArtifactCounts = OrderedMap<Owned<ArtifactItem>, int>;
using SparePartBoxCounts = OrderedMap<SparePartBoxId, int>;

// Upgrades what the robot wears in that slot, and spends what it takes. The caller has made all checks.
void ApplyArtifactUpgrade(PlayerModel& player, RobotSaveData& robot, ArtifactSlotType slot,
                          const ArtifactCounts& artifacts, const SparePartBoxCounts& boxes, int vettleCost,
                          int spareParts);

} // namespace vettle
