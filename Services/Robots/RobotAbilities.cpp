// The abilities of a robot, and copies of the robot with other modules.
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

void RobotContainer::UpdateSkills(AbilityContainers skills) {
    if (!skills.empty()) _skills = std::move(skills);
    if (_skills.empty()) return;
    currentAbilityContainer = _skills.front();
    std::ranges::stable_sort(_skills, std::greater(), [](const auto& skill) { return skill->Config().skillType; });
}

void RobotContainer::ResetSkillsCooldown() const {
    for (const auto& skill : _skills) skill->ResetCooldown();
}

static auto ProvidesAbility(const AbilityContainer& ability) {
    return [&ability](const std::shared_ptr<const ModuleContainer>& module) {
        const AbilityConfig* const brought = module->SharedData().initialAbility.Get();
        return brought && brought->abilityId == ability.Config().abilityId;
    };
}

std::shared_ptr<const ModuleContainer> RobotContainer::GetAbilityModule(const AbilityContainer& ability) const {
    const auto found = std::ranges::find_if(modules, ProvidesAbility(ability));
    return found == modules.end() ? nullptr : *found;
}

std::shared_ptr<const ModuleContainer> RobotContainer::GetModuleContainerWithCurrentAbility() const {
    if (!currentAbilityContainer || IsEnemy()) return nullptr;
    if (auto module = GetAbilityModule(*currentAbilityContainer)) return module;
    return ProvidesAbility(*currentAbilityContainer)(skeletonModule) ? skeletonModule : nullptr;
}

std::vector<PassiveAbilityGrant> RobotContainer::GetPassiveAbilityGrants() const {
    std::vector<PassiveAbilityGrant> grants;
    std::set<const ArtifactSetConfig*> seen;
    for (const ArtifactItem* artifact : _data->EquippedArtifacts()) {
        const ArtifactSetConfig* const set = artifact->setConfig.Get();
        if (!set || !seen.insert(set).second) continue;
        const int level = set->GetBonusMechanicLevel(*_data);
        if (level != ArtifactSetConfig::InactiveAbilityLevel) grants.push_back({&*set->passiveAbility, level});
    }
    return grants;
}

std::shared_ptr<RobotContainer> RobotContainer::CopyWith(std::shared_ptr<const ModuleContainer> skeleton,
                                                         ModuleContainers modules) const {
    RobotSaveData saved = _data->CreateCopyWithArtifacts(GenerateRobotName(), skeleton->TemplateId());
    saved.level = _data->level;
    auto copy = std::make_shared<RobotContainer>(std::move(skeleton), Owned<RobotSaveData>(std::move(saved)));
    copy->modules = std::move(modules);
    AbilityContainers skills;
    for (const auto& skill : _skills)
        skills.push_back(std::make_shared<AbilityContainer>(skill->Config(), skill->staticData, skill->level));
    copy->UpdateSkills(std::move(skills));
    return copy;
}

std::shared_ptr<RobotContainer>
RobotContainer::GetNewRobotContainerWithModule(std::shared_ptr<const ModuleContainer> module) const {
    if (module->Type() == ModuleType::Skeleton) return CopyWith(std::move(module), modules);
    ModuleContainers changed = modules;
    std::erase_if(changed, [&](const auto& other) { return other->Type() == module->Type(); });
    changed.push_back(std::move(module));
    return CopyWith(skeletonModule, std::move(changed));
}

std::shared_ptr<RobotContainer> RobotContainer::GetNewRobotContainerWithoutModule(const ModuleContainer& module) const {
    if (module.Type() != ModuleType::Skeleton) {
        ModuleContainers others = modules;
        std::erase_if(others, [&](const auto& other) { return other->TemplateId() == module.TemplateId(); });
        return CopyWith(skeletonModule, std::move(others));
    }
    // A robot needs a skeleton, so the copy gets a new one.
    const Owned<ModuleSaveData> asNew(ModuleSaveData{.sharedData = &skeletonModule->SharedData()});
    return CopyWith(std::make_shared<ModuleContainer>(asNew, skeletonModule->Config(), skeletonModule->staticData), {});
}

std::string GenerateRobotName() { return GetRandomString(9, "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789"); }

} // namespace vettle
