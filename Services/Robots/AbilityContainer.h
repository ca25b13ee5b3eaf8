#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

struct AbilityConfig;
struct AbilityLevelData;
struct AbilityStaticData;
struct CharacteristicsData;

struct AbilityRange {
    float min = 0, max = 0;

    float Roll() const; // advances the generator that battles share
};

// An active ability of a robot. It is as strong as the rank of the module that brings it, and rests after each use.
class AbilityContainer {
public:
    AbilityContainer(const AbilityConfig& config, const AbilityStaticData* staticData, int level);

    const AbilityConfig& Config() const { return _config; }
    bool IsSplash() const;
    bool IsPiercing() const;

    // Of the robot with these characteristics. A level delta shows another rank, and beyond the last one that.
    AbilityRange GetDamageRange(const CharacteristicsData& characteristics, int levelDelta = 0) const;
    AbilityRange GetSplashDamageRange(const CharacteristicsData& characteristics, int levelDelta = 0) const;
    AbilityRange GetHealRange(const CharacteristicsData& characteristics, int levelDelta = 0) const;
    float GetEffectRate(int effectIndex, int levelDelta = 0) const; // its chance, up to 1
    int GetEffectLevel(int effectIndex, int levelDelta = 0) const;
    const AbilityLevelData& GetLevelData(int levelDelta = 0) const;

    bool IsCooldown() const { return cooldown > 0; }
    int GetMaxCooldown() const { return _cooldownMax; }
    void UpdateMaxCooldown(int cooldownMax); // 0 leaves it as it is
    void UseSkill() { cooldown = _cooldownMax; }
    void CooldownRefresh(); // a turn has passed
    void ResetCooldown();

    const AbilityStaticData* const staticData; // null if nobody has drawn it
    int level;                                 // a rank, counted from 0
    int cooldown = 0;                          // turns until it is ready
    Event<int> onUpdate;                       // the turns that are left, when they become fewer

private:
    const AbilityConfig& _config;
    int _cooldownMax;
};

} // namespace vettle
