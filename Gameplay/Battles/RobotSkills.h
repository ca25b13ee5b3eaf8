// The lasting effects of skills on a robot.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Event.h"
#include "SharedCode/Abilities/AbilityConfigs.h"

namespace vettle {

class RobotContainer;
struct CharacteristicsData;

enum class EffectRoll { Plain, Control, Debuff }; // a robot can resist the last two
enum class EffectImpact { None, Damage, Heal };   // in each turn

// The differences between the kinds of effects.
struct EffectRule {
    SkillEffectName effect;
    EffectRoll roll = EffectRoll::Plain;
    EffectImpact impact = EffectImpact::None;
    float RobotContainer::* modifier = nullptr;   // has the effect's value while the effect lasts
    int CharacteristicsData::* valueOf = nullptr; // if set, the value is a share of this characteristic of the target

    static const EffectRule& Of(SkillEffectName effect); // throws if there is no such effect
};

struct SkillEffect {
    explicit SkillEffect(const EffectConfig& config) : config(&config), rule(&EffectRule::Of(config.effectName)) {}

    const EffectConfig* config;
    const EffectRule* rule;
    float value = 0;         // damage or healing per turn, or the modifier
    float valuePreview = 0;  // as the player sees it; shares are in percent
    int currentDuration = 0; // remaining turns
    int levelIndex = -1;
    float chance = 0;                  // with which it was applied
    bool isArenaPassiveEffect = false; // caused by the arena; does not expire
    bool isTickEnabled = false;        // true from the robot's next turn on
    Event<> onTick;

    SkillEffectName Name() const { return config->effectName; }
    std::string GetDurationText() const;
};
using SkillEffectPtr = std::shared_ptr<SkillEffect>;

// The damage and healing by effects in one step of the battle, for reports.
struct EffectResult {
    float healed = 0;
    std::vector<std::pair<SkillEffectName, float>> damage; // by kind of effect

    float TotalDamage() const;
    void Add(SkillEffectName effect, float value);
};

class RobotSkills {
public:
    explicit RobotSkills(Unit& unit) : _unit(unit) {}

    struct Value {
        float value = 0, preview = 0;
    };
    // If the robot already has the effect, the same level renews it, a higher level replaces it, and a lower level is
    // ignored.
    void AddSkillEffect(const EffectConfig& config, Value value, int levelIndex, float chance);
    void SetArenaPassiveEffect(const EffectConfig& config, int levelIndex, float value);
    void ClearArenaPassiveEffect(const EffectId& id);

    const std::vector<SkillEffectPtr>& GetSkillEffects() const { return _skillEffects; }
    bool Has(SkillEffectName effect) const;
    bool HasDotEffect() const;

    // Steps of a turn
    void EnableEffectsTick();
    std::vector<SkillEffectPtr> GetTickingEffects(EffectTickTrigger trigger) const;
    std::vector<SkillEffectPtr> TakeEffectsToApply() { return std::exchange(_effectsToApply, {}); }
    void ClearEffectsToApply() { _effectsToApply.clear(); }
    void Tick(SkillEffect& effect);  // one turn has passed
    void Apply(SkillEffect& effect); // at the end of the turn in which the effect was added
    EffectResult TakeResult() { return std::exchange(_result, {}); }
    void RemoveExpiredEffects();
    void RemoveAllEffects();

private:
    void Start(const SkillEffect& effect) const { SetModifier(effect, effect.value); }
    void End(const SkillEffect& effect) const { SetModifier(effect, 0); }
    void SetModifier(const SkillEffect& effect, float value) const;
    void ApplyImpact(const SkillEffect& effect);
    void RemoveWhere(const std::function<bool(const SkillEffect&)>& isGone); // removes the latest ones first
    void Refresh();

    Unit& _unit;
    std::vector<SkillEffectPtr> _skillEffects; // in the order in which they were added
    std::vector<SkillEffectPtr> _effectsToApply;
    EffectResult _result;
};

} // namespace vettle
