// The changes of an artifact's upgrade, with levels and values as the player sees them.
#pragma once

#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Robots/SingleCharacteristicType.h"

namespace vettle {

struct ArtifactUpgradeMainStat {
    SingleCharacteristicType type{};
    int previousValue = 0;
    int newValue = 0;

    int Increase() const { return newValue - previousValue; }
};

struct ArtifactUpgradeAdditionalStat {
    SingleCharacteristicType type{};
    bool isNew = false;
    int value = 0; // before the upgrade, or at the first level if the characteristic is new
    int previousUpgrades = 0;
    std::vector<int> increases = {}; // one for each gained level

    int FinalValue() const { return std::accumulate(increases.begin(), increases.end(), value); }
    int FinalUpgrades() const { return previousUpgrades + static_cast<int>(increases.size()); }
    bool operator==(const ArtifactUpgradeAdditionalStat&) const = default;
};

struct ArtifactUpgradeResultData {
    ArtifactItem artifact; // after the upgrade
    std::string artifactName;
    std::string art; // sprite of the artifact
    Rarity rarity{};
    int previousLevel = 0;
    int newLevel = 0;
    ArtifactUpgradeMainStat mainStat;
    std::vector<ArtifactUpgradeAdditionalStat> additionalStats; // only those that have changed

    bool HasNewStats() const;
    bool HasUpgradedStats() const;
};

ArtifactUpgradeResultData CompareArtifacts(const ArtifactItem& previous, const ArtifactItem& upgraded,
                                           std::string artifactName, std::string art, float elementMultiplier);

} // namespace vettle
