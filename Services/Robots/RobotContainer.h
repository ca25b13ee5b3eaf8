#pragma once

#include "Platform/Values/Fix64.h"
#include "Services/Robots/ModuleContainer.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

class AbilityContainer;
struct PassiveAbilityConfig;
struct RobotPowerData;
struct RobotSaveData;

using AbilityContainers = std::vector<std::shared_ptr<AbilityContainer>>;

// The number of modules of each element in a robot.
struct RobotElements {
    std::array<int, 4> counts{}; // by element; modules without an element are not counted
    ElementType maxSameElementType{};
    int maxSameElementCount = 0;

    void Add(ElementType element);
};

struct PassiveAbilityGrant {
    const PassiveAbilityConfig* config;
    int level; // counted from 1
};

// A robot as screens and battles see it: its modules, its characteristics and the effects of the current battle. An
// enemy has only a skeleton. Its element, icon and name are set directly.
class RobotContainer {
public:
    RobotContainer(std::shared_ptr<const ModuleContainer> skeletonModule, Ref<const RobotSaveData> data);

    const RobotSaveData& Data() const { return *_data; }
    const Text& Id() const;
    // Switches to the same robot in the player model of another session.
    void UpdateSubmodel(Ref<const RobotSaveData> data) { _data = std::move(data); }

    std::shared_ptr<const ModuleContainer> skeletonModule;
    ModuleContainers modules; // from torso to right hand, without the skeleton; an empty slot has a default module

    ElementType enemyElement{};
    SpriteId enemyIcon;
    Text enemyName;

    // Changed by skill effects until they end.
    float nerf = 0;             // the share of attack that is lost
    float targeting = 0;        // the share of defense that is lost
    float pump = 0;             // added to attack
    float increaseCritRate = 0; // added to crit rate
    float berserkAttack = 0;    // the share of attack that is gained
    void ResetBattleModifiers() { nerf = targeting = pump = increaseCritRate = berserkAttack = 0; }
    // Keeps the sum of the modules' characteristics during a battle. They do not change then, and each hit needs them.
    void FreezeModuleStats() { _frozenCharacteristics = SumOfModules({}); }
    void UnfreezeModuleStats() { _frozenCharacteristics.reset(); }

    bool isInSquad = false;
    Fix64 squadElementBonus; // applies only while the robot is in the squad

    bool IsEnemy() const { return !skeletonModule->HasSharedData(); }
    Rarity GetRarity() const;
    SpriteId GetRobotIcon() const;
    const SkeletonStaticData* GetSkeletonStaticData() const; // null: the skeleton has no static data
    Text GetSkinName(ModuleType type) const;                 // the skin of the module of this type
    std::vector<Text> GetIdleAnimations() const;             // the animations of all modules

    ModuleContainers GetAllModules() const; // the skeleton first
    // The module of this type. `GetModuleOrSkeleton` returns null for a default module,
    // `GetInstalledModuleContainerByType` returns that, too.
    std::shared_ptr<const ModuleContainer> GetModuleOrSkeleton(ModuleType type) const;
    std::shared_ptr<const ModuleContainer> GetInstalledModuleContainerByType(ModuleType type) const;
    bool HasEquippedModules() const;   // without the skeleton and default modules
    int CountInstalledModules() const; // with the skeleton, without default modules
    RobotElements CountRobotElements() const;
    ElementType GetElementType() const; // `None` unless enough modules share an element
    int GetUsedEnergy() const;
    int GetAvailableEnergy() const;
    bool ExceedsEnergy() const { return GetUsedEnergy() > GetAvailableEnergy(); }

    CharacteristicsData GetBaseCharacteristics() const; // the sum of its modules
    CharacteristicsData GetCharacteristics(const LevelOverrides& overrides = {}) const;
    int GetTotalHp() const { return GetCharacteristics().health; }
    // The modules' total if `module` replaces the one of the same type. A skeleton is added to the robot's own
    // skeleton.
    int GetTotalHpWithModule(const ModuleContainer& module) const;
    int GetTotalInitiativeWithModule(const ModuleContainer& module) const;
    int GetTotalCriticalRateByModule(const ModuleContainer& module) const;

    RobotPowerData CreatePowerData(const LevelOverrides& overrides = {}) const;
    int GetTotalPower(const LevelOverrides& overrides = {}) const;

    // The ability that the robot uses next; null if it has none.
    std::shared_ptr<AbilityContainer> currentAbilityContainer;
    const AbilityContainers& GetSkills() const { return _skills; } // sorted: buffs, heals, attacks
    // The first ability becomes the current one. If `skills` is empty, the robot keeps its abilities.
    void UpdateSkills(AbilityContainers skills);
    void ResetSkillsCooldown() const;
    // The module that provides the ability; null if it is the skeleton.
    std::shared_ptr<const ModuleContainer> GetAbilityModule(const AbilityContainer& ability) const;
    std::shared_ptr<const ModuleContainer> GetModuleContainerWithCurrentAbility() const; // can be the skeleton
    std::vector<PassiveAbilityGrant> GetPassiveAbilityGrants() const;                    // from its artifacts

    // Copies of the robot with one change, for previews. They belong to no squad and no battle.
    std::shared_ptr<RobotContainer> GetNewRobotContainerWithModule(std::shared_ptr<const ModuleContainer> module) const;
    std::shared_ptr<RobotContainer> GetNewRobotContainerWithoutModule(const ModuleContainer& module) const;

private:
    CharacteristicsData SumOfModules(const LevelOverrides& overrides) const;
    int SumWithModule(const ModuleContainer& other, int CharacteristicsData::* value) const;
    RobotPowerData CreatePowerData(const LevelOverrides& overrides, Fix64 bonus) const;
    std::shared_ptr<RobotContainer> CopyWith(std::shared_ptr<const ModuleContainer> skeleton,
                                             ModuleContainers modules) const;

    Ref<const RobotSaveData> _data;
    AbilityContainers _skills;
    std::optional<CharacteristicsData> _frozenCharacteristics;
};

using RobotContainers = std::vector<std::shared_ptr<RobotContainer>>;

// The bonus that each robot of this squad gets for the elements of all modules. Null robots are ignored.
Fix64 GetSquadPowerBonus(const RobotContainers& robots);
void ApplySquadBonus(const RobotContainers& squad); // to each of its robots
int GetSquadPower(const RobotContainers& robots);   // the sum of all robots

std::string GenerateRobotName(); // nine random capital letters and digits; the id of robots that are not saved

} // namespace vettle
