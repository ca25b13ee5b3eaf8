#include "Gameplay/BattleViews/BattleSounds.h"

#include "Gameplay/BattleViews/BattleLooks.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"

namespace vettle {
namespace {

class SoundCollector {
public:
    std::set<Text> names;

    void Add(const AudioContainer& sound) {
        if (!sound.name.IsEmpty()) names.insert(sound.name);
    }
    void Add(const AbilityStaticData* ability) {
        if (!ability) return;
        Add(ability->preparationSound);
        for (const AudioContainer& sound : ability->executeSound) Add(sound);
    }
    void Add(const SkeletonStaticData* skeleton) {
        if (!skeleton) return;
        for (const AudioContainer& sound : skeleton->damageSound) Add(sound);
        Add(skeleton->destroySound);
    }
    void Add(const AbilityConfig& ability) {
        for (const auto& effect : ability.effects)
            if (const auto* const look =
                    _abilities ? _abilities->GetAbilityEffectStaticData(effect->effectId) : nullptr)
                Add(look->execute);
    }
    void Add(const PassiveAbilityGrant& grant) {
        if (const auto* const look = FindLook(*grant.config)) Add(look->activationSound);
    }

private:
    const AbilitiesResourceProvider* const _abilities =
        Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
};

} // namespace

std::set<Text> GetSoundsOf(const RobotContainers& robots) {
    SoundCollector all;
    for (const auto& robot : robots) {
        for (const auto& skill : robot->GetSkills()) {
            all.Add(skill->staticData);
            all.Add(skill->Config());
        }
        for (const PassiveAbilityGrant& grant : robot->GetPassiveAbilityGrants()) all.Add(grant);
        all.Add(robot->GetSkeletonStaticData());
    }
    return std::move(all.names);
}

std::set<Text> GetSoundsOf(const LevelContainer& level) {
    SoundCollector all;
    for (const LevelWaveStaticData& wave : level.waves)
        for (const UnitLevelData& entry : wave.entities) {
            const EnemyStaticData* const enemy = entry.unit.Get();
            if (!enemy) continue;
            all.Add(enemy->music);
            all.Add(enemy->skeletonStaticData.Get());
            for (const auto& ability : enemy->abilityStaticData) all.Add(ability.Get());
        }
    return std::move(all.names);
}

Task<> LoadBattleSoundsAsync(std::set<Text> names) {
    const RobotService& robots = Services().robots;
    names.merge(GetSoundsOf(robots.GetRobotContainers()));
    names.merge(GetSoundsOf(robots.selectedRobots)); // includes borrowed robots
    try {
        co_await Services().audio.LoadSoundsAsync({names.begin(), names.end()});
    } catch (const Cancelled&) {
        throw;
    } catch (const std::exception&) {
        LogException(std::current_exception(), "a battle begins without some of its sounds");
    }
}

} // namespace vettle
