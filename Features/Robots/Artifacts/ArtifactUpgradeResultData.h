// What a level-up did to an artifact, in the numbers that the player sees. Levels are told as they are shown.
#pragma once

#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Modules/SingleCharacteristicType.h"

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
    int value = 0; // where it began: before the level-up, or at its first level
    int previousUpgrades = 0;
    std::vector<int> increases = {}; // one for each level that it gained

    int FinalValue() const { return std::accumulate(increases.begin(), increases.end(), value); }
    int FinalUpgrades() const { return previousUpgrades + static_cast<int>(increases.size()); }
    bool operator==(const ArtifactUpgradeAdditionalStat&) const = default;
};

struct ArtifactUpgradeResultData {
    ArtifactItem artifact; // as it is now
    std::string artifactName;
    std::string art; // its picture
    Rarity rarity{};
    int previousLevel = 0;
    int newLevel = 0;
    ArtifactUpgradeMainStat mainStat;
    std::vector<ArtifactUpgradeAdditionalStat> additionalStats; // those that have changed

    bool HasNewStats() const;
    bool HasUpgradedStats() const;
};

ArtifactUpgradeResultData CompareArtifacts(const ArtifactItem& previous, const ArtifactItem& upgraded,
                                           std::string artifactName, std::string art, float elementMultiplier);

} // namespace vettle
