// A robot as its power is computed: one of the player, a copy of it with other modules, one from a battle's squad, or
// an enemy without modules of its own.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Modules/CharacteristicsData.h"

namespace vettle {

struct AbilityConfig;
struct AbilityLevelData;
struct ArtifactItem;
struct ModuleSharedData;
struct PowerConstants;

struct ModulePowerData {
    ElementType element{};
    ModuleType type{};
    Rarity rarity{};
    ModuleTemplateId templateId{};
    const AbilityConfig* initialAbility = nullptr; // may be none, and so its level
    const AbilityLevelData* abilityLevel = nullptr;
    CharacteristicsData characteristics{};
    int rank = 0;
    bool isDefault = false; // stands in for a module that the player does not own

    // The deltas show a neighbouring level or rank, as previews do.
    static ModulePowerData FromSharedData(const ModuleSharedData& module, int level, int rank, bool isDefault,
                                          int levelDelta = 0, int rankDelta = 0);
};

struct RobotPowerData {
    CharacteristicsData characteristics{};        // of the whole robot
    std::vector<ModulePowerData> modules{};       // with the skeleton
    std::vector<const ArtifactItem*> artifacts{}; // stay with the robot
    Fix64 squadElementBonus{};
    std::optional<bool> isElementalNpc{}; // these decide instead of the modules
    std::optional<bool> hasEquippedModules{};

    // Computes the characteristics from the modules, the artifacts and the bonus.
    static RobotPowerData Of(std::vector<ModulePowerData> modules, std::vector<const ArtifactItem*> artifacts,
                             Fix64 squadElementBonus, const PowerConstants& constants);

    const ModulePowerData* Skeleton() const; // null if there is none
    bool HasEquippedModules() const;
    Fix64 GetElementBonus(const PowerConstants& constants) const;
    Fix64 GetElementFine(const PowerConstants& constants) const;

    // Copies with another module in that slot. The module comes last.
    RobotPowerData With(ModulePowerData module, const PowerConstants& constants) const;
    RobotPowerData Without(ModuleType type, const PowerConstants& constants) const; // a skeleton stays
};

namespace RobotPowerElementsFormulas {
int GetMaxSameElementCount(std::span<const ModulePowerData> modules);
// The first element with enough modules for a set.
ElementType GetDominantElement(std::span<const ModulePowerData> modules, const PowerConstants& constants);
} // namespace RobotPowerElementsFormulas

} // namespace vettle
