#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {
namespace {

void CheckSlots(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "ArtifactSlotsConfig");
    if (config.artifactSlotsConfig.Count() == 0) report.Error("", "", "No artifact slots defined");
    for (const ArtifactSlotConfig& slot : config.artifactSlotsConfig) {
        if (IsAbsentOrEmpty(slot.staticDataAddressableKey))
            report.Error(slot.slotId, "StaticDataAddressableKey",
                         "StaticDataAddressableKey is empty, so the slot's static data can never be loaded");
        if (!slot.unlockRequirement || slot.unlockRequirement->requiredModulesCount < 1)
            report.Error(slot.slotId, "UnlockRequirement",
                         "UnlockRequirement is missing or requires less than 1 module");
        if (slot.dropWeight < 0)
            report.Error(slot.slotId, "DropWeight", "{0} is negative ({1})", "DropWeight", slot.dropWeight);
    }
    for (const ArtifactSlotType type : ValuesOf<ArtifactSlotType>()) {
        const auto count = std::ranges::count(config.artifactSlotsConfig, type, &ArtifactSlotConfig::slotType);
        if (count != 1)
            report.Error("", "SlotType",
                         "{0} rows have {1} {2}, expected exactly 1. Static data references slots by ArtifactSlotType, "
                         "so it must map one-to-one onto the rows",
                         count, "SlotType", type);
    }
}

void CheckUnlockRequirements(const ArtifactSetConfig& set, const SheetReport& report) {
    constexpr const char* kMember = "AbilityUnlockRequirements";
    if (set.abilityUnlockRequirements.IsEmpty()) report.Error(set.setId, kMember, "AbilityUnlockRequirements is empty");
    int previous = 0;
    for (const Owned<SetBonusUnlockRequirement>& requirement : set.abilityUnlockRequirements) {
        if (!requirement) {
            report.Error(set.setId, kMember, "SetBonusUnlockRequirement is missing");
            continue;
        }
        const int count = requirement->requiredArtifactsCount;
        if (count <= previous)
            report.Error(set.setId, kMember, "{0} must be positive and ascending, got {1} after {2}",
                         "RequiredArtifactsCount", count, previous);
        previous = count;
    }
}

void CheckPassiveAbility(const SharedGameConfig& config, const ArtifactSetConfig& set, const SheetReport& report) {
    constexpr const char* kMember = "PassiveAbility";
    if (!set.passiveAbility) return report.Error(set.setId, kMember, "PassiveAbility is not set");
    const Text& key = set.passiveAbility.Key();
    const PassiveAbilityConfig* ability = config.passiveAbilitiesConfig.Find(PassiveAbilityId(key));
    const auto& requirements = set.abilityUnlockRequirements;
    if (!ability)
        report.Error(set.setId, kMember, "{0} '{1}' is not defined", kMember, key);
    else if (!requirements.IsNull() && ability->LevelsCount() != requirements.Size())
        report.Error(set.setId, kMember, "{0} '{1}' has {2} levels, the set has {3} unlock requirements", kMember, key,
                     ability->LevelsCount(), requirements.Size());
}

void CheckSets(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "ArtifactSetsConfig");
    if (config.artifactSetsConfig.Count() == 0) report.Error("", "", "No artifact sets defined");
    for (const ArtifactSetConfig& set : config.artifactSetsConfig) {
        if (IsAbsentOrEmpty(set.staticDataAddressableKey))
            report.Error(set.setId, "StaticDataAddressableKey",
                         "StaticDataAddressableKey is empty, so the set's static data can never be loaded");
        CheckUnlockRequirements(set, report);
        CheckPassiveAbility(config, set, report);
        if (set.dropWeight < 0)
            report.Error(set.setId, "DropWeight", "{0} is negative ({1})", "DropWeight", set.dropWeight);
    }
}

void CheckRarities(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "ArtifactRaritiesConfig");
    for (const Rarity rarity : ValuesOf<Rarity>())
        if (!config.artifactRaritiesConfig.ContainsKey(rarity))
            report.Error(rarity, "", "No row for rarity {0}, so artifacts of that rarity can never be granted", rarity);
    for (const ArtifactRarityConfig& row : config.artifactRaritiesConfig) {
        const auto require = [&](const char* member, auto value, bool isGood, const char* text) {
            if (!isGood) report.Error(row.rarity, member, text, member, value);
        };
        constexpr const char *kAtLeast0 = "{0} is {1}, expected 0 or more",
                             *kAbove0 = "{0} is {1}, expected more than 0";
        const int maxCount = row.maxSecondaryCharacteristicsCount;
        require("MaxLevel", row.maxLevel, row.maxLevel >= 0, kAtLeast0);
        require("MaxSecondaryCharacteristicsCount", maxCount, maxCount >= 0, kAtLeast0);
        require("LevelUpCostMultiplier", row.levelUpCostMultiplier, row.levelUpCostMultiplier > 0, kAbove0);
        require("SparePartsValueMultiplier", row.sparePartsValueMultiplier, row.sparePartsValueMultiplier > 0, kAbove0);
        require("FuseSparePartsBaseValue", row.fuseSparePartsBaseValue, row.fuseSparePartsBaseValue >= 1, kAbove0);
    }
}

void CheckBoxes(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "SparePartBoxesConfig");
    if (config.sparePartBoxesConfig.Count() == 0) report.Error("", "", "No spare part boxes defined");
    for (const SparePartBoxConfig& box : config.sparePartBoxesConfig) {
        const int value = box.sparePartsValue;
        if (IsAbsentOrEmpty(box.staticDataAddressableKey))
            report.Error(box.boxId, "StaticDataAddressableKey",
                         "StaticDataAddressableKey is empty, so the box's static data can never be loaded");
        if (value < 1)
            report.Error(box.boxId, "SparePartsValue", "{0} is {1}, expected more than 0", "SparePartsValue", value);
        if (value >= 10'000 && value < 1'000'000 && value % 1000 != 0)
            report.Warning(box.boxId, "SparePartsValue",
                           "{0} {1} is not a whole thousand, the box label will show {2}k", "SparePartsValue", value,
                           value / 1000);
    }
}

void CheckLevels(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "ArtifactLevelsConfig");
    int last = -1;
    for (const ArtifactRarityConfig& rarity : config.artifactRaritiesConfig) last = std::max(last, rarity.maxLevel);
    for (int level = 0; level <= last; ++level) {
        const ArtifactLevelConfig* row = config.artifactLevelsConfig.Find(level);
        if (!row) {
            report.Error(level, "",
                         "No row for level {0}, expected one for every level up to the highest rarity {1} {2}", level,
                         "MaxLevel", last);
            continue;
        }
        if (level > 0 && row->sparePartsCostToReach < 1)
            report.Error(level, "SparePartsCostToReach",
                         "Level {0} {1} is {2}, expected more than 0, otherwise levels are free", level,
                         "SparePartsCostToReach", row->sparePartsCostToReach);
        if (row->fuseValueMultiplier <= 0)
            report.Error(level, "FuseValueMultiplier", "Level {0} {1} is {2}, expected more than 0", level,
                         "FuseValueMultiplier", row->fuseValueMultiplier);
    }
}

void CheckConstants(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "ArtifactsConstants");
    const ArtifactsConstants& constants = *config.artifactsConstants;
    if (constants.vettleCostPerSparePart < 0)
        report.Error("VettleCostPerSparePart", "", "{0} is {1}, expected 0 or more", "VettleCostPerSparePart",
                     constants.vettleCostPerSparePart);
    if (constants.milestoneLevelInterval < 1)
        report.Error("MilestoneLevelInterval", "", "{0} is {1}, expected more than 0", "MilestoneLevelInterval",
                     constants.milestoneLevelInterval);
    for (const Poly<PlayerReward>& reward : constants.initialArtifacts) {
        const auto* artifact = reward.As<ArtifactReward>();
        if (!artifact)
            report.Error("InitialArtifacts", "", "{0} has {1}, which is not in the whitelist", "InitialArtifacts",
                         reward ? GetKindName(*reward) : "");
        else if (!config.artifactSetsConfig.ContainsKey(artifact->setId) ||
                 !config.artifactSlotsConfig.ContainsKey(artifact->slotId))
            report.Error("InitialArtifacts", "", "{0} has unknown set {1} or slot {2}", "InitialArtifacts",
                         artifact->setId, artifact->slotId);
    }
}

// Null if the entry has no growth table, or an unknown one.
const CharacteristicsGrowthTableConfig* TableOf(const Owned<CharacteristicRarityGrowthTable>& entry) {
    return entry ? entry->growthTableId.Get() : nullptr;
}

void WarnOfUnusedValues(const SharedGameConfig& config, ConfigValidationResult& problems) {
    struct Readable {
        int primary = 0, secondary = 0;
    };
    std::map<const CharacteristicsGrowthTableConfig*, Readable> readable;
    for (const ArtifactCharacteristicConfig& characteristic : config.artifactCharacteristicsConfig) {
        for (const Owned<CharacteristicRarityGrowthTable>& entry : characteristic.rarityGrowthTables) {
            const auto* table = TableOf(entry);
            const ArtifactRarityConfig* rarity = table ? config.artifactRaritiesConfig.Find(entry->rarity) : nullptr;
            if (!rarity) continue;
            Readable& counts = readable[table];
            counts.primary = std::max(counts.primary, rarity->maxLevel + 1);
            if (rarity->maxSecondaryCharacteristicsCount > 0)
                counts.secondary = config.artifactsConstants->secondaryCharacteristicMaxLevel + 1;
        }
    }
    const SheetReport report(problems, "CharacteristicsGrowthTables");
    for (const CharacteristicsGrowthTableConfig& table : config.characteristicsGrowthTables) {
        const auto warn = [&](const char* member, int count, int used) {
            if (count > used)
                report.Warning(table.growthTableId, member,
                               "{0} has {1} values, but only {2} can be read by the artifacts using this table, so the "
                               "rest are never used",
                               member, count, used);
        };
        const Readable counts = readable[&table];
        warn("CharacteristicValuesForPrimary", table.characteristicValuesForPrimary.Size(), counts.primary);
        warn("CharacteristicValuesForSecondary", table.characteristicValuesForSecondary.Size(), counts.secondary);
    }
}

void CheckDropWeights(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const auto canDrop = [](const auto& row) { return row.dropWeight > 0; };
    if (std::ranges::none_of(config.artifactSlotsConfig, canDrop))
        problems.Error("ArtifactSlotsConfig", "", "No slot has a positive DropWeight, so a slot can never be rolled");
    if (std::ranges::none_of(config.artifactSetsConfig, canDrop))
        problems.Error("ArtifactSetsConfig", "", "No set has a positive DropWeight, so a set can never be rolled");
}

void CheckGrowthTable(const SharedGameConfig& config, const CharacteristicsGrowthTableConfig& table,
                      const ArtifactRarityConfig& rarity, const SheetReport& report) {
    const int primary = table.characteristicValuesForPrimary.Size();
    if (primary <= rarity.maxLevel)
        report.Error(table.growthTableId, "CharacteristicValuesForPrimary",
                     "{0} has {1} values, expected more than {2} {3} {4}", "CharacteristicValuesForPrimary", primary,
                     rarity.rarity, "MaxLevel", rarity.maxLevel);
    const int secondary = table.characteristicValuesForSecondary.Size();
    const int last = config.artifactsConstants->secondaryCharacteristicMaxLevel;
    if (rarity.maxSecondaryCharacteristicsCount != 0 && secondary <= last)
        report.Error(table.growthTableId, "CharacteristicValuesForSecondary",
                     "{0} has {1} values, expected more than {2} {3}", "CharacteristicValuesForSecondary", secondary,
                     "SecondaryCharacteristicMaxLevel", last);
}

void CheckCharacteristics(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "ArtifactCharacteristicsConfig"),
        growthReport(problems, "CharacteristicsGrowthTables");
    constexpr const char* kMember = "RarityGrowthTables";
    for (const SingleCharacteristicType type : ValuesOf<SingleCharacteristicType>()) {
        const auto count = std::ranges::count(config.artifactCharacteristicsConfig, type,
                                              &ArtifactCharacteristicConfig::characteristicType);
        if (count > 1)
            report.Error("", "CharacteristicType", "{0} rows have {1} {2}, expected at most 1", count,
                         "CharacteristicType", type);
    }
    for (const ArtifactCharacteristicConfig& characteristic : config.artifactCharacteristicsConfig) {
        for (const ArtifactRarityConfig& rarity : config.artifactRaritiesConfig) {
            const auto isOfRarity = [&](const auto& entry) { return entry && entry->rarity == rarity.rarity; };
            const auto& entries = characteristic.rarityGrowthTables;
            const auto count = std::ranges::count_if(entries, isOfRarity);
            const auto* table = count == 1 ? TableOf(*std::ranges::find_if(entries, isOfRarity)) : nullptr;
            if (count != 1)
                report.Error(characteristic.characteristicId, kMember,
                             "{0} {1} entries have rarity {2}, expected exactly 1", count, kMember, rarity.rarity);
            else if (!table)
                report.Error(characteristic.characteristicId, kMember, "{0} {1} is missing or does not resolve",
                             rarity.rarity, "GrowthTableId");
            else
                CheckGrowthTable(config, *table, rarity, growthReport);
        }
    }
}

} // namespace

void ValidateArtifactConfigs(const SharedGameConfig& config, ConfigValidationResult& problems) {
    CheckSlots(config, problems);
    CheckSets(config, problems);
    CheckRarities(config, problems);
    CheckBoxes(config, problems);
    CheckLevels(config, problems);
    CheckConstants(config, problems);
    WarnOfUnusedValues(config, problems);
    CheckDropWeights(config, problems);
    CheckCharacteristics(config, problems);
    for (const ArtifactSlotConfig& slot : config.artifactSlotsConfig)
        if (!slot.mainCharacteristic.IsResolved())
            problems.Error("ArtifactSlotsConfig", slot.slotId, "MainCharacteristic is missing or does not resolve",
                           "MainCharacteristic");
}

} // namespace vettle
