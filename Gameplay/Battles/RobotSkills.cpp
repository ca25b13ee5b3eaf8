#include "Gameplay/Battles/RobotSkills.h"

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/Unit.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Abilities/SkillEffects.h"

namespace vettle {

constexpr int kArenaPassiveEffectDuration = 9999;

constexpr std::array kEffectRules{
    EffectRule{.effect = SkillEffectName::Toxic, .impact = EffectImpact::Damage},
    EffectRule{.effect = SkillEffectName::Burning, .impact = EffectImpact::Damage},
    EffectRule{.effect = SkillEffectName::Discharge, .impact = EffectImpact::Damage},
    EffectRule{.effect = SkillEffectName::Stun, .roll = EffectRoll::Control}, // the robot misses its turn
    EffectRule{.effect = SkillEffectName::Nerfing, .roll = EffectRoll::Debuff, .modifier = &RobotContainer::nerf},
    EffectRule{
        .effect = SkillEffectName::Targeting, .roll = EffectRoll::Debuff, .modifier = &RobotContainer::targeting},
    EffectRule{
        .effect = SkillEffectName::Pump, .modifier = &RobotContainer::pump, .valueOf = &CharacteristicsData::attack},
    EffectRule{.effect = SkillEffectName::IncreaseCrit,
               .modifier = &RobotContainer::increaseCritRate,
               .valueOf = &CharacteristicsData::critRate},
    EffectRule{
        .effect = SkillEffectName::HpRegen, .impact = EffectImpact::Heal, .valueOf = &CharacteristicsData::health},
};

const EffectRule& EffectRule::Of(SkillEffectName effect) {
    const auto rule = std::ranges::find(kEffectRules, effect, &EffectRule::effect);
    if (rule == kEffectRules.end()) throw std::invalid_argument("no such skill effect: " + ToName(effect));
    return *rule;
}

std::string SkillEffect::GetDurationText() const {
    return isArenaPassiveEffect ? "∞" : std::to_string(currentDuration);
}

float EffectResult::TotalDamage() const {
    float total = 0;
    for (const auto& [effect, value] : damage) total += value;
    return total;
}
void EffectResult::Add(SkillEffectName effect, float value) {
    const auto known = std::ranges::find(damage, effect, [](const auto& entry) { return entry.first; });
    if (known == damage.end())
        damage.emplace_back(effect, value);
    else
        known->second += value;
}

// The list of effects

bool RobotSkills::Has(SkillEffectName effect) const {
    return std::ranges::any_of(_skillEffects, [effect](const auto& own) { return own->Name() == effect; });
}
bool RobotSkills::HasDotEffect() const {
    return std::ranges::any_of(_skillEffects, [](const auto& own) { return IsDotEffect(own->Name()); });
}

void RobotSkills::AddSkillEffect(const EffectConfig& config, Value value, int levelIndex, float chance) {
    // the arena's own effect stays separate
    const auto known = std::ranges::find_if(_skillEffects, [&](const auto& own) {
        return own->config->effectId == config.effectId && !own->isArenaPassiveEffect;
    });
    const SkillEffectPtr effect =
        known == _skillEffects.end() ? _skillEffects.emplace_back(std::make_shared<SkillEffect>(config)) : *known;
    if (effect->levelIndex <= levelIndex) {
        const bool isStronger = effect->levelIndex < levelIndex;
        if (isStronger && effect->levelIndex >= 0) End(*effect);
        effect->currentDuration = config.duration;
        effect->value = value.value;
        effect->valuePreview = value.preview;
        effect->levelIndex = levelIndex;
        effect->chance = chance;
        effect->isTickEnabled = false;
        if (isStronger) {
            Start(*effect);
            _effectsToApply.push_back(effect);
        }
    }
    _unit.battle.onSkillEffectAdded.Raise(_unit.shared_from_this(), config.effectName);
    Refresh();
}

void RobotSkills::SetArenaPassiveEffect(const EffectConfig& config, int levelIndex, float value) {
    ClearArenaPassiveEffect(config.effectId);
    const auto effect = std::make_shared<SkillEffect>(config);
    effect->value = effect->valuePreview = value;
    effect->currentDuration = kArenaPassiveEffectDuration;
    effect->levelIndex = levelIndex;
    effect->chance = 1;
    effect->isArenaPassiveEffect = true;
    Start(*effect);
    _skillEffects.push_back(effect);
    _unit.battle.onSkillEffectAdded.Raise(_unit.shared_from_this(), config.effectName);
    Refresh();
}
void RobotSkills::ClearArenaPassiveEffect(const EffectId& id) {
    RemoveWhere(
        [&](const SkillEffect& effect) { return effect.isArenaPassiveEffect && effect.config->effectId == id; });
}

void RobotSkills::RemoveExpiredEffects() {
    RemoveWhere([](const SkillEffect& effect) { return effect.currentDuration < 1; });
}
void RobotSkills::RemoveAllEffects() {
    RemoveWhere([](const SkillEffect&) { return true; });
    _effectsToApply.clear();
}
void RobotSkills::RemoveWhere(const std::function<bool(const SkillEffect&)>& isGone) {
    bool hasRemoved = false;
    for (std::size_t i = _skillEffects.size(); i-- > 0;) {
        const SkillEffectPtr effect = _skillEffects[i];
        if (!isGone(*effect)) continue;
        End(*effect);
        _skillEffects.erase(_skillEffects.begin() + static_cast<std::ptrdiff_t>(i));
        _unit.battle.onSkillEffectRemoved.Raise(_unit.shared_from_this(), effect->Name());
        hasRemoved = true;
    }
    if (hasRemoved) Refresh();
}
void RobotSkills::Refresh() { _unit.battle.Notify<&BattlePresentation::OnEffectsChanged>(_unit.shared_from_this()); }

// The impact of effects

// Effects of one kind share a modifier. Their values don't add up, and the first one that ends resets it.
void RobotSkills::SetModifier(const SkillEffect& effect, float value) const {
    if (effect.rule->modifier) (*_unit.container).*effect.rule->modifier = value;
}

void RobotSkills::EnableEffectsTick() {
    for (const SkillEffectPtr& effect : _skillEffects) effect->isTickEnabled = true;
}
std::vector<SkillEffectPtr> RobotSkills::GetTickingEffects(EffectTickTrigger trigger) const {
    std::vector<SkillEffectPtr> ticking;
    for (const SkillEffectPtr& effect : _skillEffects)
        if (effect->isTickEnabled && effect->config->tickTrigger == trigger) ticking.push_back(effect);
    return ticking;
}

void RobotSkills::Tick(SkillEffect& effect) {
    effect.currentDuration = std::max(effect.currentDuration - 1, 0);
    effect.onTick.Raise();
    ApplyImpact(effect);
    Refresh();
}
void RobotSkills::Apply(SkillEffect& effect) { ApplyImpact(effect); }

void RobotSkills::ApplyImpact(const SkillEffect& effect) {
    if (effect.value == 0) return;
    if (effect.rule->impact == EffectImpact::Damage) {
        _result.Add(effect.Name(), effect.value);
        _unit.hp.UpdateHp(-effect.value);
    } else if (effect.rule->impact == EffectImpact::Heal) {
        _result.healed += effect.value;
        _unit.hp.UpdateHp(effect.value);
    }
}

} // namespace vettle
