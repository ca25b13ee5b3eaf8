#pragma once

#include "Platform/Values/Owned.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Modules/LevelOverrides.h"

namespace vettle {

class RobotContainer;
class SharedGameConfig;
struct AbilityLevelData;
struct CharacteristicsData;
struct LevelCharacteristicsData;
struct MetaResourcePrice;
struct ModuleMilestoneData;
struct ModulePowerData;
struct ModuleSaveData;
struct ModuleSharedData;
struct ModuleStaticData;
struct RankData;
struct SkeletonStaticData;

using LevelCharacteristics = List<Owned<LevelCharacteristicsData>>;

// A module as screens and battles see it: its saved data, its configuration row and its appearance. Each module of the
// player has one container, which everything that displays it shares. Levels and ranks are counted from 0.
class ModuleContainer {
public:
    ModuleContainer(Ref<const ModuleSaveData> data, const SharedGameConfig& config, const ModuleStaticData* staticData);
    // Creates an enemy's skeleton. It has no configuration row: use only its characteristics, level and appearance.
    ModuleContainer(const LevelCharacteristics& characteristics, int level, const SharedGameConfig& config,
                    const SkeletonStaticData* staticData);

    // Switches to the same module in the player model of another session.
    void UpdateSubmodel(Ref<const ModuleSaveData> data, const SharedGameConfig& config);

    const ModuleSaveData& Data() const { return *_data; }
    bool HasSharedData() const; // false for enemies
    const ModuleSharedData& SharedData() const;
    const ModuleTemplateId& TemplateId() const;
    ModuleType Type() const;
    const SharedGameConfig& Config() const { return *_config; }

    const ModuleStaticData* const staticData; // null: the module has no static data
    bool IsDefault() const;                   // default modules only fill the empty slots of a robot
    SpriteId GetSprite() const;
    SpriteId GetBorderlessIcon() const;
    Text GetSkin() const;

    int GetLevelIndex() const;
    int GetUILevelIndex() const { return GetLevelIndex() + 1; }
    int GetMaxLevel() const; // the last level with characteristics
    bool IsMaxLevelReached() const { return GetLevelIndex() >= GetMaxLevel(); }
    CharacteristicsData GetCharacteristics(int levelDelta = 0) const;
    std::vector<MetaResourcePrice> GetLevelUpPrice() const;
    // The last milestone reached; null if there is none.
    const ModuleMilestoneData* GetMilestone(int levelDelta = 0) const;
    const ModuleMilestoneData* TryGetNextMilestone() const;

    int GetRank(const LevelOverrides& overrides = {}) const;
    int GetUiModuleRankIndex() const { return GetRank() + 1; }
    const RankData& GetModuleRank(int rankDelta = 0) const;
    const AbilityLevelData& GetAbilityDataForCurrentRank(const LevelOverrides& overrides = {}) const;
    int GetTotalEnergy() const; // negative: the module consumes energy

    ModulePowerData CreatePowerData(const LevelOverrides& overrides = {}) const;
    int GetTotalPower(const LevelOverrides& overrides = {}) const; // the power of the module alone
    // The power that the module adds to the robot, if it replaces the robot's module of the same type.
    int GetTotalPower(const RobotContainer& robot, const LevelOverrides& overrides = {}) const;

private:
    const LevelCharacteristics& Characteristics() const;
    ModuleDataOverride OverrideIn(const LevelOverrides& overrides) const;

    Ref<const ModuleSaveData> _data;
    const SharedGameConfig* _config; // stays valid: the backend keeps all earlier configurations
    const LevelCharacteristics* _enemyCharacteristics = nullptr;
};

using ModuleContainers = std::vector<std::shared_ptr<const ModuleContainer>>;

} // namespace vettle
