// What skills leave on a robot for some turns.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Event.h"
#include "SharedCode/Abilities/AbilityConfigs.h"

namespace vettle {

class RobotContainer;
struct CharacteristicsData;

enum class EffectRoll { Plain, Control, Debuff }; // the last two are harder against a robot that resists
enum class EffectImpact { None, Damage, Heal };   // each turn

// All that tells one kind of effect from another.
struct EffectRule {
    SkillEffectName effect;
    EffectRoll roll = EffectRoll::Plain;
    EffectImpact impact = EffectImpact::None;
    float RobotContainer::* modifier = nullptr;   // holds the value while the effect lasts
    int CharacteristicsData::* valueOf = nullptr; // the value is a share of this characteristic of its target

    static const EffectRule& Of(SkillEffectName effect); // refuses what is no effect
};

struct SkillEffect {
    explicit SkillEffect(const EffectConfig& config) : config(&config), rule(&EffectRule::Of(config.effectName)) {}

    const EffectConfig* config;
    const EffectRule* rule;
    float value = 0;         // damage or healing a turn, or the modifier
    float valuePreview = 0;  // as the player reads it: shares in per cent
    int currentDuration = 0; // turns left
    int levelIndex = -1;
    float chance = 0;                  // with which it was put on
    bool isArenaPassiveEffect = false; // lasts as long as the battle
    bool isTickEnabled = false;        // from the next turn of its robot on
    Event<> onTick;

    SkillEffectName Name() const { return config->effectName; }
    std::string GetDurationText() const;
};
using SkillEffectPtr = std::shared_ptr<SkillEffect>;

// What effects have done to a robot in one step of the battle, for whoever counts it.
struct EffectResult {
    float healed = 0;
    std::vector<std::pair<SkillEffectName, float>> damage; // by kind

    float TotalDamage() const;
    void Add(SkillEffectName effect, float value);
};

class RobotSkills {
public:
    explicit RobotSkills(Unit& unit) : _unit(unit) {}

    struct Value {
        float value = 0, preview = 0;
    };
    // The same effect again counts only at the same level, which renews it, or at a higher one, which replaces it.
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
    void Tick(SkillEffect& effect);  // a turn has passed
    void Apply(SkillEffect& effect); // at the end of the turn in which it was put on
    EffectResult TakeResult() { return std::exchange(_result, {}); }
    void RemoveExpiredEffects();
    void RemoveAllEffects();

private:
    void Start(const SkillEffect& effect) const { Modify(effect, effect.value); }
    void End(const SkillEffect& effect) const { Modify(effect, 0); }
    void Modify(const SkillEffect& effect, float value) const;
    void Impact(const SkillEffect& effect);
    void RemoveWhere(const std::function<bool(const SkillEffect&)>& isGone); // the last one first
    void Refresh();

    Unit& _unit;
    std::vector<SkillEffectPtr> _skillEffects; // in the order in which they came
    std::vector<SkillEffectPtr> _effectsToApply;
    EffectResult _result;
};

} // namespace vettle
