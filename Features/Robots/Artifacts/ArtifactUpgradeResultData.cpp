#include "Features/Robots/Artifacts/ArtifactUpgradeResultData.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "UI/Robots/ArtifactCharacteristics.h"

namespace vettle {

using Stat = ArtifactUpgradeAdditionalStat;

bool ArtifactUpgradeResultData::HasNewStats() const { return std::ranges::any_of(additionalStats, &Stat::isNew); }
bool ArtifactUpgradeResultData::HasUpgradedStats() const {
    return std::ranges::any_of(additionalStats, [](const Stat& stat) { return !stat.increases.empty(); });
}

ArtifactUpgradeResultData CompareArtifacts(const ArtifactItem& previous, const ArtifactItem& upgraded,
                                           std::string artifactName, std::string art, float elementMultiplier) {
    ArtifactUpgradeResultData result;
    result.artifact = upgraded;
    result.artifactName = std::move(artifactName);
    result.art = std::move(art);
    result.rarity = upgraded.rarityConfig->rarity;
    result.previousLevel = previous.DisplayLevel();
    result.newLevel = upgraded.DisplayLevel();
    result.mainStat = {upgraded.slotConfig->mainCharacteristic->characteristicType,
                       GetDisplayedValue(previous.GetMainCharacteristicValue(), elementMultiplier),
                       GetDisplayedValue(upgraded.GetMainCharacteristicValue(), elementMultiplier)};
    for (const Owned<ArtifactSecondaryCharacteristic>& now : upgraded.secondaryCharacteristicsList) {
        const auto* const before = previous.TryGetSecondaryCharacteristic(now->CharacteristicId());
        if (before && before->level == now->level) continue;
        // Rounds the value at each level, so that the increases add up to the final value on the screen.
        const auto valueAt = [&](int level) {
            return GetDisplayedValue(upgraded.GetSecondaryCharacteristicValue({now->characteristic, level}),
                                     elementMultiplier);
        };
        const int start = before ? before->level : 0;
        Stat stat{now->characteristic->characteristicType, !before, valueAt(start), start};
        for (int level = start + 1; level <= now->level; ++level)
            stat.increases.push_back(valueAt(level) - valueAt(level - 1));
        result.additionalStats.push_back(std::move(stat));
    }
    return result;
}

} // namespace vettle
