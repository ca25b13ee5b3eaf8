#include "Services/Robots/ModuleContainer.h"

#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/ModuleData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Power/PowerCalculators.h"

namespace vettle {

ModuleContainer::ModuleContainer(Ref<const ModuleSaveData> data, const SharedGameConfig& config,
                                 const ModuleStaticData* staticData)
    : staticData(staticData), _data(std::move(data)), _config(&config) {}

ModuleContainer::ModuleContainer(const LevelCharacteristics& characteristics, int level, const SharedGameConfig& config,
                                 const SkeletonStaticData* staticData)
    : ModuleContainer(Owned<ModuleSaveData>(ModuleSaveData{.level = level}), config, staticData) {
    _enemyCharacteristics = &characteristics;
}

void ModuleContainer::UpdateSubmodel(Ref<const ModuleSaveData> data, const SharedGameConfig& config) {
    _data = std::move(data);
    _config = &config;
}

bool ModuleContainer::HasSharedData() const { return !_data->sharedData.IsNull(); }
const ModuleSharedData& ModuleContainer::SharedData() const { return *_data->sharedData; }
const ModuleTemplateId& ModuleContainer::TemplateId() const { return SharedData().templateId; }
ModuleType ModuleContainer::Type() const { return HasSharedData() ? SharedData().type : ModuleType::Skeleton; }

bool ModuleContainer::IsDefault() const { return staticData && staticData->isDefault; }
SpriteId ModuleContainer::GetSprite() const { return staticData ? staticData->baseIcon : SpriteId(); }
SpriteId ModuleContainer::GetBorderlessIcon() const {
    return staticData && staticData->useBorderlessIcon ? staticData->borderlessIcon : GetSprite();
}
Text ModuleContainer::GetSkin() const { return staticData ? staticData->skin : Text(); }

const LevelCharacteristics& ModuleContainer::Characteristics() const {
    return _enemyCharacteristics ? *_enemyCharacteristics : SharedData().characteristics->levelCharacteristics;
}

int ModuleContainer::GetLevelIndex() const { return _data->level; }
int ModuleContainer::GetMaxLevel() const { return Characteristics().Last()->level; }
CharacteristicsData ModuleContainer::GetCharacteristics(int levelDelta) const {
    return GetForLevel(Characteristics(), _data->level, levelDelta);
}
std::vector<MetaResourcePrice> ModuleContainer::GetLevelUpPrice() const {
    return SharedData().GetLevelUpPrice(_data->level);
}

const ModuleMilestoneData* ModuleContainer::GetMilestone(int levelDelta) const {
    const ModuleMilestoneData* reached = nullptr;
    for (const auto& milestone : SharedData().milestones->milestoneData)
        if (milestone->level <= _data->level + levelDelta) reached = &*milestone;
    return reached;
}
const ModuleMilestoneData* ModuleContainer::TryGetNextMilestone() const {
    for (const auto& milestone : SharedData().milestones->milestoneData)
        if (milestone->level > _data->level) return &*milestone;
    return nullptr;
}

ModuleDataOverride ModuleContainer::OverrideIn(const LevelOverrides& overrides) const {
    return HasSharedData() ? overrides.GetOverride(TemplateId()) : ModuleDataOverride();
}
int ModuleContainer::GetRank(const LevelOverrides& overrides) const {
    return _data->rank + OverrideIn(overrides).rankOverrideDiff;
}
const RankData& ModuleContainer::GetModuleRank(int rankDelta) const {
    return SharedData().ranks->GetRank(_data->rank, rankDelta);
}
const AbilityLevelData& ModuleContainer::GetAbilityDataForCurrentRank(const LevelOverrides& overrides) const {
    return SharedData().initialAbility->abilityLevels->GetDataForRank(_data->rank,
                                                                      OverrideIn(overrides).rankOverrideDiff);
}
int ModuleContainer::GetTotalEnergy() const { return SharedData().GetEnergy(_data->rank); }

ModulePowerData ModuleContainer::CreatePowerData(const LevelOverrides& overrides) const {
    const ModuleDataOverride diff = OverrideIn(overrides);
    return ModulePowerData::FromSharedData(SharedData(), _data->level, _data->rank, IsDefault(), diff.levelOverrideDiff,
                                           diff.rankOverrideDiff);
}
int ModuleContainer::GetTotalPower(const LevelOverrides& overrides) const {
    return ModuleTotalPower::Base(CreatePowerData(overrides), Config()).RoundToInt();
}
int ModuleContainer::GetTotalPower(const RobotContainer& robot, const LevelOverrides& overrides) const {
    if (Type() == ModuleType::Skeleton && !robot.HasEquippedModules()) return GetTotalPower(overrides);
    return ModuleTotalPower::General(robot.CreatePowerData(overrides), CreatePowerData(overrides), Config())
        .RoundToInt();
}

} // namespace vettle
