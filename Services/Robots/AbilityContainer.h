#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

struct AbilityConfig;
struct AbilityLevelData;
struct AbilityStaticData;
struct CharacteristicsData;

struct AbilityRange {
    float min = 0, max = 0;

    float Roll() const; // advances the random generator that all battles share
};

// An active ability of a robot. Its strength depends on the rank of the module that provides it. After each use it has
// a cooldown.
class AbilityContainer {
public:
    AbilityContainer(const AbilityConfig& config, const AbilityStaticData* staticData, int level);

    const AbilityConfig& Config() const { return _config; }
    bool IsSplash() const;
    bool IsPiercing() const;

    // For a robot with these characteristics. `levelDelta` selects another rank, at most the last one.
    AbilityRange GetDamageRange(const CharacteristicsData& characteristics, int levelDelta = 0) const;
    AbilityRange GetSplashDamageRange(const CharacteristicsData& characteristics, int levelDelta = 0) const;
    AbilityRange GetHealRange(const CharacteristicsData& characteristics, int levelDelta = 0) const;
    float GetEffectRate(int effectIndex, int levelDelta = 0) const; // a probability, up to 1
    int GetEffectLevel(int effectIndex, int levelDelta = 0) const;
    const AbilityLevelData& GetLevelData(int levelDelta = 0) const;

    bool IsCooldown() const { return cooldown > 0; }
    int GetMaxCooldown() const { return _cooldownMax; }
    void UpdateMaxCooldown(int cooldownMax); // 0 changes nothing
    void UseSkill() { cooldown = _cooldownMax; }
    void CooldownRefresh(); // call this after each turn
    void ResetCooldown();

    const AbilityStaticData* const staticData; // null: the ability has no static data
    int level;                                 // the module's rank, counted from 0
    int cooldown = 0;                          // in turns; 0: the ability is ready
    Event<int> onUpdate;                       // raised with the remaining cooldown when it decreases

private:
    const AbilityConfig& _config;
    int _cooldownMax;
};

} // namespace vettle
