#include "Services/Robots/RobotContainer.h"

#include "Services/StaticData/ModuleData.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

void RobotElements::Add(ElementType element) {
    if (element == ElementType::None) return;
    const int count = ++counts.at(static_cast<std::size_t>(element));
    if (count <= maxSameElementCount) return; // of two elements with the same count, the first to reach it stays
    maxSameElementType = element;
    maxSameElementCount = count;
}

RobotContainer::RobotContainer(std::shared_ptr<const ModuleContainer> skeletonModule, Ref<const RobotSaveData> data)
    : skeletonModule(std::move(skeletonModule)), _data(std::move(data)) {}

const Text& RobotContainer::Id() const { return _data->id; }

Rarity RobotContainer::GetRarity() const { return skeletonModule->SharedData().rarity; }
SpriteId RobotContainer::GetRobotIcon() const {
    const auto head = GetInstalledModuleContainerByType(ModuleType::Head);
    const SpriteId icon = head ? head->GetSprite() : SpriteId();
    return icon.IsNull() ? enemyIcon : icon;
}
const SkeletonStaticData* RobotContainer::GetSkeletonStaticData() const {
    return dynamic_cast<const SkeletonStaticData*>(skeletonModule->staticData);
}

Text RobotContainer::GetSkinName(ModuleType type) const {
    const auto module = GetInstalledModuleContainerByType(type);
    return module ? module->GetSkin() : Text();
}
std::vector<Text> RobotContainer::GetIdleAnimations() const {
    std::vector<Text> animations;
    for (const auto& module : modules)
        if (module->staticData && !module->staticData->idleAnimation.IsEmpty())
            animations.push_back(module->staticData->idleAnimation);
    return animations;
}

// Modules

ModuleContainers RobotContainer::GetAllModules() const {
    ModuleContainers all{skeletonModule};
    all.insert(all.end(), modules.begin(), modules.end());
    return all;
}

std::shared_ptr<const ModuleContainer> RobotContainer::GetInstalledModuleContainerByType(ModuleType type) const {
    if (type == ModuleType::Skeleton) return skeletonModule;
    const auto found = std::ranges::find(modules, type, &ModuleContainer::Type);
    return found == modules.end() ? nullptr : *found;
}
std::shared_ptr<const ModuleContainer> RobotContainer::GetModuleOrSkeleton(ModuleType type) const {
    auto module = GetInstalledModuleContainerByType(type);
    return module && module->IsDefault() ? nullptr : module;
}

bool RobotContainer::HasEquippedModules() const { return !std::ranges::all_of(modules, &ModuleContainer::IsDefault); }
int RobotContainer::CountInstalledModules() const {
    if (IsEnemy()) return CountRobotElements().maxSameElementCount;
    return static_cast<int>(1 + std::ssize(modules) - std::ranges::count_if(modules, &ModuleContainer::IsDefault));
}

RobotElements RobotContainer::CountRobotElements() const {
    RobotElements elements;
    if (!IsEnemy())
        for (const auto& module : GetAllModules()) elements.Add(module->SharedData().element);
    else if (enemyElement != ElementType::None) // counts as a full set of this element
        elements = {.maxSameElementType = enemyElement,
                    .maxSameElementCount = skeletonModule->Config().powerConstants->elementSetSix};
    return elements;
}
ElementType RobotContainer::GetElementType() const {
    if (IsEnemy()) return enemyElement;
    const RobotElements elements = CountRobotElements();
    const bool isSet = elements.maxSameElementCount >= skeletonModule->Config().powerConstants->elementSetFour;
    return isSet ? elements.maxSameElementType : ElementType::None;
}

int RobotContainer::GetUsedEnergy() const {
    int used = 0;
    for (const auto& module : GetAllModules()) used += std::max(-module->GetTotalEnergy(), 0);
    return used;
}
int RobotContainer::GetAvailableEnergy() const {
    int available = 0;
    for (const auto& module : GetAllModules())
        if (!module->IsDefault()) available += std::max(module->GetTotalEnergy(), 0);
    return available;
}

// Characteristics and power

CharacteristicsData RobotContainer::GetBaseCharacteristics() const {
    CharacteristicsData sum = CharacteristicsData() + skeletonModule->GetCharacteristics();
    for (const auto& module : modules) sum += module->GetCharacteristics();
    return sum;
}

int RobotContainer::SumWithModule(const ModuleContainer& other, int CharacteristicsData::* value) const {
    int sum = skeletonModule->GetCharacteristics().*value + other.GetCharacteristics().*value;
    for (const auto& module : modules)
        if (module->Type() != other.Type()) sum += module->GetCharacteristics().*value;
    return sum;
}
int RobotContainer::GetTotalHpWithModule(const ModuleContainer& module) const {
    return SumWithModule(module, &CharacteristicsData::health);
}
int RobotContainer::GetTotalInitiativeWithModule(const ModuleContainer& module) const {
    return SumWithModule(module, &CharacteristicsData::initiative);
}
int RobotContainer::GetTotalCriticalRateByModule(const ModuleContainer& module) const {
    return SumWithModule(module, &CharacteristicsData::critRate);
}

static void Scale(int& value, float factor) { value = static_cast<int>(factor * static_cast<float>(value)); }
static void Raise(int& value, float amount) { value = static_cast<int>(amount + static_cast<float>(value)); }

CharacteristicsData RobotContainer::SumOfModules(const LevelOverrides& overrides) const {
    return IsEnemy() ? GetBaseCharacteristics() : CreatePowerData(overrides, 0).characteristics;
}
CharacteristicsData RobotContainer::GetCharacteristics(const LevelOverrides& overrides) const {
    CharacteristicsData sum = _frozenCharacteristics && overrides.moduleOverrides.IsEmpty() ? *_frozenCharacteristics
                                                                                            : SumOfModules(overrides);
    if (nerf > 0) Scale(sum.attack, 1 - nerf);
    if (targeting > 0) Scale(sum.defense, 1 - targeting);
    if (pump > 0) Raise(sum.attack, pump);
    if (increaseCritRate > 0) Raise(sum.critRate, increaseCritRate);
    if (berserkAttack > 0) Scale(sum.attack, 1 + berserkAttack);
    if (isInSquad) sum.ApplyTeamBonus(squadElementBonus);
    return sum;
}

RobotPowerData RobotContainer::CreatePowerData(const LevelOverrides& overrides, Fix64 bonus) const {
    std::vector<ModulePowerData> data;
    data.reserve(1 + modules.size());
    data.push_back(skeletonModule->CreatePowerData(overrides));
    for (const auto& module : modules) data.push_back(module->CreatePowerData(overrides));
    return RobotPowerData::Of(std::move(data), _data->EquippedArtifacts(), bonus,
                              *skeletonModule->Config().powerConstants);
}
RobotPowerData RobotContainer::CreatePowerData(const LevelOverrides& overrides) const {
    return CreatePowerData(overrides, isInSquad ? squadElementBonus : 0);
}
int RobotContainer::GetTotalPower(const LevelOverrides& overrides) const {
    return GetTotalRobotPower(CreatePowerData(overrides), *skeletonModule->Config().powerConstants).RoundToInt();
}

Fix64 GetSquadPowerBonus(const RobotContainers& robots) {
    std::vector<ElementType> elements;
    const PowerConstants* constants = nullptr;
    for (const auto& robot : robots) {
        if (!robot) continue;
        constants = &*robot->skeletonModule->Config().powerConstants;
        for (const auto& module : robot->GetAllModules()) elements.push_back(module->SharedData().element);
    }
    return constants ? GetSquadBonus(elements, *constants) : 0;
}

void ApplySquadBonus(const RobotContainers& squad) {
    const Fix64 bonus = GetSquadPowerBonus(squad);
    for (const auto& robot : squad) {
        robot->isInSquad = true;
        robot->squadElementBonus = bonus;
    }
}

int GetSquadPower(const RobotContainers& robots) {
    int power = 0;
    for (const auto& robot : robots)
        if (robot) power += robot->GetTotalPower();
    return power;
}

} // namespace vettle
