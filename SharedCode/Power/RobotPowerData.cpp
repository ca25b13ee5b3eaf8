#include "SharedCode/Power/RobotPowerData.h"

#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/RobotArtifacts.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

ModulePowerData ModulePowerData::FromSharedData(const ModuleSharedData& module, int level, int rank, bool isDefault,
                                                int levelDelta, int rankDelta) {
    ModulePowerData data{.element = module.element,
                         .type = module.type,
                         .rarity = module.rarity,
                         .templateId = module.templateId,
                         .characteristics =
                             GetForLevel(module.characteristics->levelCharacteristics, level, levelDelta),
                         .rank = rank + rankDelta,
                         .isDefault = isDefault};
    if (module.initialAbility) {
        data.initialAbility = &*module.initialAbility;
        data.abilityLevel = &data.initialAbility->abilityLevels->GetDataForRank(rank, rankDelta);
    }
    return data;
}

RobotPowerData RobotPowerData::Of(std::vector<ModulePowerData> modules, std::vector<const ArtifactItem*> artifacts,
                                  Fix64 squadElementBonus, const PowerConstants& constants) {
    RobotPowerData robot{
        .modules = std::move(modules), .artifacts = std::move(artifacts), .squadElementBonus = squadElementBonus};
    std::vector<Rarity> rarities;
    for (const ModulePowerData& module : robot.modules) {
        robot.characteristics += module.characteristics;
        if (!module.isDefault) rarities.push_back(module.rarity);
    }
    if (!robot.artifacts.empty()) {
        const ElementType element = RobotPowerElementsFormulas::GetDominantElement(robot.modules, constants);
        robot.characteristics += RobotArtifactCharacteristicsUtils::GetTotal(robot.artifacts, element, rarities);
    }
    if (squadElementBonus != 0) robot.characteristics.ApplyTeamBonus(squadElementBonus);
    return robot;
}

const ModulePowerData* RobotPowerData::Skeleton() const {
    const auto skeleton = std::ranges::find(modules, ModuleType::Skeleton, &ModulePowerData::type);
    return skeleton == modules.end() ? nullptr : &*skeleton;
}

bool RobotPowerData::HasEquippedModules() const {
    if (hasEquippedModules) return *hasEquippedModules;
    return std::ranges::any_of(modules, [](const ModulePowerData& module) {
        return module.type != ModuleType::Skeleton && !module.isDefault;
    });
}

// Selects the value for the robot's largest set of modules with the same element.
static Fix64 SelectBySetSize(const RobotPowerData& robot, const PowerConstants& constants, Fix64 six, Fix64 four,
                             Fix64 none) {
    if (robot.isElementalNpc) return *robot.isElementalNpc ? six : none;
    const int count = RobotPowerElementsFormulas::GetMaxSameElementCount(robot.modules);
    if (count == 0) return none;
    return count == constants.elementSetSix ? six : count >= constants.elementSetFour ? four : none;
}

Fix64 RobotPowerData::GetElementBonus(const PowerConstants& c) const {
    return SelectBySetSize(*this, c, c.elementalBonusTrueM6, c.elementalBonusTrueM4, c.elementalBonusFalse);
}

Fix64 RobotPowerData::GetElementFine(const PowerConstants& c) const {
    return SelectBySetSize(*this, c, c.elementalTrueFineM6, c.elementalTrueFineM4, c.elementalFalseFine);
}

static std::vector<ModulePowerData> CopyWithout(const std::vector<ModulePowerData>& modules, ModuleType without) {
    std::vector<ModulePowerData> remaining;
    std::ranges::copy_if(modules, std::back_inserter(remaining),
                         [&](const ModulePowerData& module) { return module.type != without; });
    return remaining;
}

RobotPowerData RobotPowerData::With(ModulePowerData module, const PowerConstants& constants) const {
    std::vector<ModulePowerData> changed = CopyWithout(modules, module.type);
    changed.push_back(std::move(module));
    return Of(std::move(changed), artifacts, squadElementBonus, constants);
}

RobotPowerData RobotPowerData::Without(ModuleType type, const PowerConstants& constants) const {
    if (type == ModuleType::Skeleton) throw std::logic_error("a robot cannot lose its skeleton");
    return Of(CopyWithout(modules, type), artifacts, squadElementBonus, constants);
}

namespace RobotPowerElementsFormulas {

int GetMaxSameElementCount(std::span<const ModulePowerData> modules) {
    std::array<int, 4> counts{}; // by element, `None` first
    for (const ModulePowerData& module : modules)
        if (module.element != ElementType::None) ++counts.at(static_cast<std::size_t>(module.element));
    return *std::ranges::max_element(counts);
}

ElementType GetDominantElement(std::span<const ModulePowerData> modules, const PowerConstants& constants) {
    std::array<int, 4> counts{};
    for (const ModulePowerData& module : modules) {
        if (module.element == ElementType::None) continue;
        if (++counts.at(static_cast<std::size_t>(module.element)) == constants.elementSetFour) return module.element;
    }
    return ElementType::None;
}

} // namespace RobotPowerElementsFormulas

} // namespace vettle
