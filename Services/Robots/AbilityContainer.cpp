#include "Services/Robots/AbilityContainer.h"

#include "Platform/Engine/Core/Loop.h"
#include "Services/StaticData/AbilityData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

static AbilityRange Scaled(Fix32 min, Fix32 max, int characteristic) {
    const auto factor = static_cast<float>(characteristic);
    return {min.ToFloat() * factor, max.ToFloat() * factor};
}

float AbilityRange::Roll() const { return Loop::Current().random.Range(min, max); }

AbilityContainer::AbilityContainer(const AbilityConfig& config, const AbilityStaticData* staticData, int level)
    : staticData(staticData), level(level), _config(config), _cooldownMax(config.cooldown) {}

bool AbilityContainer::IsSplash() const { return _config.target != TargetType::Single; }
bool AbilityContainer::IsPiercing() const { return staticData && staticData->isPiercing; }

const AbilityLevelData& AbilityContainer::GetLevelData(int levelDelta) const {
    const int last = _config.abilityLevels->abilityLevelData.Size() - 1;
    return _config.abilityLevels->GetDataForRank(std::clamp(level + levelDelta, 0, std::max(last, 0)), 0);
}

AbilityRange AbilityContainer::GetDamageRange(const CharacteristicsData& characteristics, int levelDelta) const {
    const AbilityLevelData& data = GetLevelData(levelDelta);
    return Scaled(data.typeValueMin, data.typeValueMax, characteristics.GetValueByName(_config.baseParam.View()));
}

AbilityRange AbilityContainer::GetSplashDamageRange(const CharacteristicsData& characteristics, int levelDelta) const {
    const AbilityLevelData& data = GetLevelData(levelDelta);
    return Scaled(data.splashValueMin, data.splashValueMax, characteristics.GetValueByName(_config.baseParam.View()));
}

AbilityRange AbilityContainer::GetHealRange(const CharacteristicsData& characteristics, int levelDelta) const {
    const AbilityLevelData& data = GetLevelData(levelDelta);
    return Scaled(data.typeValueMin, data.typeValueMax, characteristics.health);
}

float AbilityContainer::GetEffectRate(int effectIndex, int levelDelta) const {
    return GetLevelData(levelDelta).effectRelativeValue[effectIndex].ToFloat();
}
int AbilityContainer::GetEffectLevel(int effectIndex, int levelDelta) const {
    return GetLevelData(levelDelta).effectLevel[effectIndex];
}

void AbilityContainer::UpdateMaxCooldown(int cooldownMax) {
    if (cooldownMax != 0) _cooldownMax = cooldownMax;
}

void AbilityContainer::CooldownRefresh() {
    if (cooldown >= 1) onUpdate.Raise(--cooldown);
}

void AbilityContainer::ResetCooldown() {
    if (std::exchange(cooldown, 0) != 0) onUpdate.Raise(0);
}

} // namespace vettle
