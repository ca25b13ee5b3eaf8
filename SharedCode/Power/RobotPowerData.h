// The data from which the power of a robot is calculated. The robot may be the player's, a copy with other modules for
// a preview, a fighter in a battle, or an enemy without modules.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Robots/CharacteristicsData.h"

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
    // null if the module has no ability; then `abilityLevel` is also null
    const AbilityConfig* initialAbility = nullptr;
    const AbilityLevelData* abilityLevel = nullptr;
    CharacteristicsData characteristics{};
    int rank = 0;
    bool isDefault = false; // the skeleton's default module in an empty slot

    // The deltas are added to the level and the rank, for previews.
    static ModulePowerData FromSharedData(const ModuleSharedData& module, int level, int rank, bool isDefault,
                                          int levelDelta = 0, int rankDelta = 0);
};

struct RobotPowerData {
    CharacteristicsData characteristics{};        // of the whole robot
    std::vector<ModulePowerData> modules{};       // including the skeleton
    std::vector<const ArtifactItem*> artifacts{}; // not owned: the caller keeps them
    Fix64 squadElementBonus{};
    std::optional<bool> isElementalNpc{}; // if set, these two replace the values that the modules would give
    std::optional<bool> hasEquippedModules{};

    // Computes the characteristics from the modules, the artifacts and the bonus.
    static RobotPowerData Of(std::vector<ModulePowerData> modules, std::vector<const ArtifactItem*> artifacts,
                             Fix64 squadElementBonus, const PowerConstants& constants);

    const ModulePowerData* Skeleton() const; // null if there is none
    bool HasEquippedModules() const;
    Fix64 GetElementBonus(const PowerConstants& constants) const;
    Fix64 GetElementFine(const PowerConstants& constants) const;

    // Returns a copy with the module in its slot. The module is the last one in the list.
    RobotPowerData With(ModulePowerData module, const PowerConstants& constants) const;
    RobotPowerData Without(ModuleType type, const PowerConstants& constants) const; // throws for the skeleton
};

namespace RobotPowerElementsFormulas {
int GetMaxSameElementCount(std::span<const ModulePowerData> modules);
// Returns the first element with enough modules for a set, or `None`.
ElementType GetDominantElement(std::span<const ModulePowerData> modules, const PowerConstants& constants);
} // namespace RobotPowerElementsFormulas

} // namespace vettle
