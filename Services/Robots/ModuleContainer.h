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

// A module as screens and battles see it: what is saved of it, its row of the configuration, and how it looks. A module
// of the player has one container, so whoever shows it sees it change. Levels and ranks count from 0.
class ModuleContainer {
public:
    ModuleContainer(Ref<const ModuleSaveData> data, const SharedGameConfig& config, const ModuleStaticData* staticData);
    // An enemy's skeleton. It has characteristics, but no row of its own: ask only for those, its level and its look.
    ModuleContainer(const LevelCharacteristics& characteristics, int level, const SharedGameConfig& config,
                    const SkeletonStaticData* staticData);

    // The same module in the model of another session.
    void UpdateSubmodel(Ref<const ModuleSaveData> data, const SharedGameConfig& config);

    const ModuleSaveData& Data() const { return *_data; }
    bool HasSharedData() const; // all but enemies
    const ModuleSharedData& SharedData() const;
    const ModuleTemplateId& TemplateId() const;
    ModuleType Type() const;
    const SharedGameConfig& Config() const { return *_config; }

    const ModuleStaticData* const staticData; // there from the launch; null if nobody has drawn the module
    bool IsDefault() const;                   // it only fills an empty slot of a robot
    SpriteId GetSprite() const;
    SpriteId GetBorderlessIcon() const;
    Text GetSkin() const;

    int GetLevelIndex() const;
    int GetUILevelIndex() const { return GetLevelIndex() + 1; }
    int GetMaxLevel() const; // the last one with characteristics
    bool IsMaxLevelReached() const { return GetLevelIndex() >= GetMaxLevel(); }
    CharacteristicsData GetCharacteristics(int levelDelta = 0) const;
    std::vector<MetaResourcePrice> GetLevelUpPrice() const;
    const ModuleMilestoneData* GetMilestone(int levelDelta = 0) const; // the last one reached, if any
    const ModuleMilestoneData* TryGetNextMilestone() const;

    int GetRank(const LevelOverrides& overrides = {}) const;
    int GetUiModuleRankIndex() const { return GetRank() + 1; }
    const RankData& GetModuleRank(int rankDelta = 0) const;
    const AbilityLevelData& GetAbilityDataForCurrentRank(const LevelOverrides& overrides = {}) const;
    int GetTotalEnergy() const; // below 0 if the module takes energy

    ModulePowerData CreatePowerData(const LevelOverrides& overrides = {}) const;
    int GetTotalPower(const LevelOverrides& overrides = {}) const; // by itself
    // What it adds to the robot, in place of what the robot has there.
    int GetTotalPower(const RobotContainer& robot, const LevelOverrides& overrides = {}) const;

private:
    const LevelCharacteristics& Characteristics() const;
    ModuleDataOverride OverrideIn(const LevelOverrides& overrides) const;

    Ref<const ModuleSaveData> _data;
    const SharedGameConfig* _config; // the backend keeps each that there was
    const LevelCharacteristics* _enemyCharacteristics = nullptr;
};

using ModuleContainers = std::vector<std::shared_ptr<const ModuleContainer>>;

} // namespace vettle
