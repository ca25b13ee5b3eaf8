#include "SharedCode/Artifacts/ArtifactItem.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Config/DataOutOfRange.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

static std::optional<Rarity> RarityOf(const ArtifactItem& artifact) {
    return artifact.rarityConfig ? std::optional(artifact.rarityConfig->rarity) : std::nullopt;
}

static const ArtifactLevelConfig& LevelRow(const SharedGameConfig& config, int level) {
    const auto& rows = config.artifactLevelsConfig;
    if (const ArtifactLevelConfig* row = rows.Find(level)) return *row;
    throw LevelOutOfRangeException(level, 0, 0, rows.Count(), "ArtifactLevelConfig");
}

ArtifactCharacteristicId ArtifactSecondaryCharacteristic::CharacteristicId() const {
    return characteristic ? characteristic->characteristicId : ArtifactCharacteristicId();
}

ArtifactSlotId ArtifactItem::SlotId() const { return slotConfig ? slotConfig->slotId : ArtifactSlotId(); }
ArtifactSetId ArtifactItem::SetId() const { return setConfig ? setConfig->setId : ArtifactSetId(); }
ArtifactSlotType ArtifactItem::SlotType() const { return slotConfig->slotType; }
bool ArtifactItem::IsMaxLevel() const { return level >= rarityConfig->maxLevel; }
std::string ArtifactItem::GetAnalyticsId() const { return Format("{0}_{1}_{2}", SetId(), SlotId(), element); }

Fix64 ArtifactItem::GetMainCharacteristicValue() const {
    return slotConfig->mainCharacteristic->GetGrowthTable(rarityConfig->rarity).characteristicValuesForPrimary[level];
}

Fix64 ArtifactItem::GetSecondaryCharacteristicValue(const ArtifactSecondaryCharacteristic& secondary) const {
    const auto& growth = secondary.characteristic->GetGrowthTable(rarityConfig->rarity);
    return growth.characteristicValuesForSecondary[secondary.level];
}

const ArtifactSecondaryCharacteristic*
ArtifactItem::TryGetSecondaryCharacteristic(const ArtifactCharacteristicId& id) const {
    for (const auto& secondary : secondaryCharacteristicsList)
        if (secondary->CharacteristicId() == id) return &*secondary;
    return nullptr;
}

CharacteristicsDataFloat ArtifactItem::GetCharacteristics(ElementType robotElement) const {
    const bool sharesElement = element != ElementType::None && element == robotElement;
    const Fix64 bonus = sharesElement ? PowerConstants::ArtifactSameElementBonusMultiplier : Fix64(1);
    auto total = CharacteristicsDataFloat::FromSingle(slotConfig->mainCharacteristic->characteristicType,
                                                      GetMainCharacteristicValue() * bonus);
    for (const auto& secondary : secondaryCharacteristicsList)
        total[secondary->characteristic->characteristicType] += GetSecondaryCharacteristicValue(*secondary) * bonus;
    return total;
}

int ArtifactItem::GetSparePartsCostToReachLevelFromPrevious(int reached, const SharedGameConfig& config) const {
    const int cost = LevelRow(config, reached).sparePartsCostToReach;
    return (cost * rarityConfig->levelUpCostMultiplier).RoundToInt();
}

int ArtifactItem::GetSparePartsCostToNextLevel(const SharedGameConfig& config) const {
    return GetSparePartsCostToReachLevelFromPrevious(level + 1, config);
}

int ArtifactItem::GetSparePartsToLevel(int target, const SharedGameConfig& config) const {
    int missing = -upgradeProgress;
    for (int next = level + 1; next <= target; ++next)
        missing += GetSparePartsCostToReachLevelFromPrevious(next, config);
    return missing;
}

int ArtifactItem::GetSparePartsToMaxLevel(const SharedGameConfig& config) const {
    return GetSparePartsToLevel(rarityConfig->maxLevel, config);
}

int ArtifactItem::GetFuseSparePartsValue(const SharedGameConfig& config) const {
    const Fix64 multiplier = LevelRow(config, level).fuseValueMultiplier;
    return (rarityConfig->fuseSparePartsBaseValue + rarityConfig->sparePartsValueMultiplier * multiplier).RoundToInt();
}

bool ArtifactItem::operator==(const ArtifactItem& other) const {
    const auto hasSame = [&other](const auto& thisSecondary) {
        return std::ranges::any_of(other.secondaryCharacteristicsList, [&](const auto& otherSecondary) {
            return otherSecondary->level == thisSecondary->level &&
                   otherSecondary->CharacteristicId() == thisSecondary->CharacteristicId();
        });
    };
    return element == other.element && level == other.level && upgradeProgress == other.upgradeProgress &&
           RarityOf(*this) == RarityOf(other) && SlotId() == other.SlotId() && SetId() == other.SetId() &&
           secondaryCharacteristicsList.Size() == other.secondaryCharacteristicsList.Size() &&
           std::ranges::all_of(secondaryCharacteristicsList, hasSame);
}

std::size_t ArtifactItem::Hash() const {
    std::size_t secondaries = 0; // a sum, because equality ignores their order
    for (const auto& secondary : secondaryCharacteristicsList)
        secondaries += HashOf(secondary->CharacteristicId(), secondary->level);
    return HashOf(SlotId(), SetId(), element, level, upgradeProgress, secondaries);
}

std::string ToText(const ArtifactItem& artifact) {
    return Format("{0}/{1}/{2}/{3} L{4} CHAR{5} SP{6}", artifact.SetId(), artifact.SlotId(),
                  artifact.rarityConfig->rarity, artifact.element, artifact.level,
                  artifact.secondaryCharacteristicsList.Size(), artifact.upgradeProgress);
}

void ArtifactSecondaryCharacteristic::Describe(Record<ArtifactSecondaryCharacteristic>& record) {
    record.Member(1, "Characteristic", &ArtifactSecondaryCharacteristic::characteristic);
    record.Member(2, "Level", &ArtifactSecondaryCharacteristic::level);
}

void ArtifactItem::Describe(Record<ArtifactItem>& record) {
    record.Member(1, "SlotConfig", &ArtifactItem::slotConfig);
    record.Member(2, "SetConfig", &ArtifactItem::setConfig);
    record.Member(3, "RarityConfig", &ArtifactItem::rarityConfig);
    record.Member(4, "Element", &ArtifactItem::element);
    record.Member(5, "Level", &ArtifactItem::level);
    record.Member(6, "SecondaryCharacteristicsList", &ArtifactItem::secondaryCharacteristicsList);
    record.Member(7, "UpgradeProgress", &ArtifactItem::upgradeProgress);
}

} // namespace vettle
