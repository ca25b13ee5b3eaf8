#include "SharedCode/Artifacts/ArtifactUpgrade.h"

#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {
namespace {

using Candidates = std::vector<const ArtifactCharacteristicConfig*>;

Candidates LockedCandidates(const ArtifactItem& artifact, const SharedGameConfig& config) {
    Candidates candidates;
    for (const ArtifactCharacteristicConfig& row : config.artifactCharacteristicsConfig)
        if (IsLockedCandidate(artifact, row)) candidates.push_back(&row);
    return candidates;
}

Candidates UpgradableCandidates(const ArtifactItem& artifact, int maxLevel) {
    Candidates candidates;
    for (const auto& secondary : artifact.secondaryCharacteristicsList)
        if (secondary->level < maxLevel) candidates.push_back(&*secondary->characteristic);
    return candidates;
}

} // namespace

ArtifactUpgradePreview PreviewSparePartsAdded(const ArtifactItem& artifact, int spareParts,
                                              const SharedGameConfig& config) {
    const int maxLevel = artifact.rarityConfig->maxLevel;
    ArtifactUpgradePreview preview{.level = artifact.level};
    std::int64_t pool = std::int64_t{spareParts} + artifact.upgradeProgress;
    while (preview.level < maxLevel) {
        const int cost = artifact.GetSparePartsCostToReachLevelFromPrevious(preview.level + 1, config);
        if (pool < cost) break;
        pool -= cost;
        ++preview.level;
        if (config.artifactsConstants->IsMilestoneLevel(preview.level)) ++preview.milestoneLevelsReached;
    }
    preview.isMaxLevel = preview.level >= maxLevel;
    preview.upgradeProgress = preview.isMaxLevel ? 0 : static_cast<int>(pool);
    preview.absorbedSpareParts = std::min(spareParts, artifact.GetSparePartsToMaxLevel(config));
    preview.vettleCost = config.artifactsConstants->GetVettleCost(preview.absorbedSpareParts);
    return preview;
}

ArtifactItem WithLevel(ArtifactItem artifact, int level) {
    artifact.level = level;
    if (artifact.IsMaxLevel()) artifact.upgradeProgress = 0;
    return artifact;
}

ArtifactItem WithSparePartsAdded(const ArtifactItem& artifact, int spareParts, const SharedGameConfig& config,
                                 PcgRandom& random) {
    const ArtifactUpgradePreview preview = PreviewSparePartsAdded(artifact, spareParts, config);
    ArtifactItem upgraded = artifact;
    for (int i = 0; i < preview.milestoneLevelsReached; ++i)
        upgraded = WithSecondaryCharacteristicRolled(std::move(upgraded), config, random);
    upgraded.level = preview.level;
    upgraded.upgradeProgress = preview.upgradeProgress;
    return upgraded;
}

ArtifactItem WithSecondaryCharacteristicRolled(ArtifactItem artifact, const SharedGameConfig& config,
                                               PcgRandom& random) {
    const bool hasRoom =
        artifact.secondaryCharacteristicsList.Size() < artifact.rarityConfig->maxSecondaryCharacteristicsCount;
    const Candidates candidates =
        hasRoom ? LockedCandidates(artifact, config)
                : UpgradableCandidates(artifact, config.artifactsConstants->secondaryCharacteristicMaxLevel);
    if (candidates.empty()) return artifact; // draws no random number
    const int chosen = random.NextInt(static_cast<int>(candidates.size()));
    return WithSecondaryCharacteristicAddedOrUpgraded(std::move(artifact),
                                                      *candidates[static_cast<std::size_t>(chosen)]);
}

ArtifactItem WithSecondaryCharacteristicAddedOrUpgraded(ArtifactItem artifact,
                                                        const ArtifactCharacteristicConfig& characteristic) {
    for (auto& secondary : artifact.secondaryCharacteristicsList) {
        if (secondary->CharacteristicId() != characteristic.characteristicId) continue;
        ++secondary->level;
        return artifact;
    }
    artifact.secondaryCharacteristicsList.Add(ArtifactSecondaryCharacteristic{&characteristic});
    return artifact;
}

bool IsLockedCandidate(const ArtifactItem& artifact, const ArtifactCharacteristicConfig& characteristic) {
    const ArtifactCharacteristicId& id = characteristic.characteristicId;
    return artifact.slotConfig->mainCharacteristic.Key() != id.AsText() && !artifact.TryGetSecondaryCharacteristic(id);
}

void ApplyArtifactUpgrade(PlayerModel& player, RobotSaveData& robot, ArtifactSlotType slot,
                          const ArtifactCounts& artifacts, const SparePartBoxCounts& boxes, int vettleCost,
                          int spareParts) {
    ArtifactsData& owned = player.Artifacts();
    ArtifactItem upgraded =
        WithSparePartsAdded(*robot.TryGetEquippedArtifact(slot), spareParts, player.Config(), *owned.random);
    const RewardSource source{
        .source = "upgrade_artifact", .extraInfo = upgraded.GetAnalyticsId(), .extraValue = upgraded.DisplayLevel()};
    for (const auto& [spent, count] : artifacts) {
        owned.TryRemoveArtifact(*spent, count);
        ReportTransaction(player,
                          {.itemId = spent->GetAnalyticsId(),
                           .category = ItemCategory::Artifact,
                           .amount = -count,
                           .balance = owned.CountOf(*spent),
                           .rarity = spent->rarityConfig->rarity},
                          source);
    }
    for (const auto& [box, count] : boxes) player.SparePartBoxes().TrySpendSparePartBoxes(player, box, count, source);
    if (vettleCost > 0) player.Currencies().AddCurrency(CurrenciesType::Vettle, -vettleCost, player, source);
    robot.SetEquippedArtifact(slot, std::move(upgraded));
}

} // namespace vettle
