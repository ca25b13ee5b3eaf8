#pragma once

#include "Platform/Values/Fix64.h"
#include "Services/Robots/ModuleContainer.h"
#include "SharedCode/Modules/CharacteristicsData.h"

namespace vettle {

class AbilityContainer;
struct PassiveAbilityConfig;
struct RobotPowerData;
struct RobotSaveData;

using AbilityContainers = std::vector<std::shared_ptr<AbilityContainer>>;

// How many modules of a robot have each element.
struct RobotElements {
    std::array<int, 4> counts{}; // by element; modules without one are not counted
    ElementType maxSameElementType{};
    int maxSameElementCount = 0;

    void Add(ElementType element);
};

struct PassiveAbilityGrant {
    const PassiveAbilityConfig* config;
    int level; // counted from 1
};

// A robot as screens and battles see it: what it wears, what that comes to, and what a battle does to it. An enemy
// wears nothing, and is told its element, icon and name.
class RobotContainer {
public:
    RobotContainer(std::shared_ptr<const ModuleContainer> skeletonModule, Ref<const RobotSaveData> data);

    const RobotSaveData& Data() const { return *_data; }
    const Text& Id() const;
    // The same robot in the model of another session.
    void UpdateSubmodel(Ref<const RobotSaveData> data) { _data = std::move(data); }

    std::shared_ptr<const ModuleContainer> skeletonModule;
    ModuleContainers modules; // on the skeleton, from torso to right hand, with a default module in each empty slot

    ElementType enemyElement{};
    SpriteId enemyIcon;
    Text enemyName;

    // What skill effects do to it until they end.
    float nerf = 0;             // the share of attack that is lost
    float targeting = 0;        // the share of defense that is lost
    float pump = 0;             // attack on top
    float increaseCritRate = 0; // crit rate on top
    float berserkAttack = 0;    // the share of attack that is gained
    void ResetBattleModifiers() { nerf = targeting = pump = increaseCritRate = berserkAttack = 0; }
    // What its modules come to stays as it is while it fights, and a fight asks for it at every blow.
    void HoldModulesForBattle() { _heldSum = SumOfModules({}); }
    void LetGoOfModules() { _heldSum.reset(); }

    bool isInSquad = false;
    Fix64 squadElementBonus; // counts while it is in the squad

    bool IsEnemy() const { return !skeletonModule->HasSharedData(); }
    Rarity GetRarity() const;
    SpriteId GetRobotIcon() const;
    const SkeletonStaticData* GetSkeletonStaticData() const; // null if nobody has drawn it
    Text GetSkinName(ModuleType type) const;                 // of what stands there
    std::vector<Text> GetIdleAnimations() const;             // that its modules bring

    ModuleContainers GetAllModules() const; // the skeleton first
    // What is fitted there, null if it is a default module. The other one returns that too.
    std::shared_ptr<const ModuleContainer> GetModuleOrSkeleton(ModuleType type) const;
    std::shared_ptr<const ModuleContainer> GetInstalledModuleContainerByType(ModuleType type) const;
    bool HasEquippedModules() const;   // on the skeleton, besides default ones
    int CountInstalledModules() const; // with the skeleton, without default ones
    RobotElements CountRobotElements() const;
    ElementType GetElementType() const; // none unless enough modules share it
    int GetUsedEnergy() const;
    int GetAvailableEnergy() const;
    bool ExceedsEnergy() const { return GetUsedEnergy() > GetAvailableEnergy(); }

    CharacteristicsData GetBaseCharacteristics() const; // of its modules alone
    CharacteristicsData GetCharacteristics(const LevelOverrides& overrides = {}) const;
    int GetTotalHp() const { return GetCharacteristics().health; }
    // With another module in its place, or a second skeleton: of the modules alone.
    int GetTotalHpWithModule(const ModuleContainer& module) const;
    int GetTotalInitiativeWithModule(const ModuleContainer& module) const;
    int GetTotalCriticalRateByModule(const ModuleContainer& module) const;

    RobotPowerData CreatePowerData(const LevelOverrides& overrides = {}) const;
    int GetTotalPower(const LevelOverrides& overrides = {}) const;

    std::shared_ptr<AbilityContainer> currentAbilityContainer;     // the next that it uses; null if it has none
    const AbilityContainers& GetSkills() const { return _skills; } // buffs, heals, attacks
    // The first becomes the current one. A robot that would have none keeps those that it has.
    void UpdateSkills(AbilityContainers skills);
    void ResetSkillsCooldown() const;
    std::shared_ptr<const ModuleContainer> GetAbilityModule(const AbilityContainer& ability) const; // on the skeleton
    std::shared_ptr<const ModuleContainer> GetModuleContainerWithCurrentAbility() const; // or the skeleton itself
    std::vector<PassiveAbilityGrant> GetPassiveAbilityGrants() const;                    // of its artifacts

    // The robot as it would be, for previews: another one, outside of the squad and of any battle.
    std::shared_ptr<RobotContainer> GetNewRobotContainerWithModule(std::shared_ptr<const ModuleContainer> module) const;
    std::shared_ptr<RobotContainer> GetNewRobotContainerWithoutModule(const ModuleContainer& module) const;

private:
    CharacteristicsData SumOfModules(const LevelOverrides& overrides) const;
    int SumWith(const ModuleContainer& other, int CharacteristicsData::* value) const;
    RobotPowerData CreatePowerData(const LevelOverrides& overrides, Fix64 bonus) const;
    std::shared_ptr<RobotContainer> CopyWith(std::shared_ptr<const ModuleContainer> skeleton,
                                             ModuleContainers modules) const;

    Ref<const RobotSaveData> _data;
    AbilityContainers _skills;
    std::optional<CharacteristicsData> _heldSum;
};

using RobotContainers = std::vector<std::shared_ptr<RobotContainer>>;

// What the elements of all their modules earn each robot of a squad. A position may be null.
Fix64 GetSquadPowerBonus(const RobotContainers& robots);
int GetSquadPower(const RobotContainers& robots); // of all together

std::string GenerateRobotName(); // nine capitals and digits, by which what-if copies are known

} // namespace vettle
