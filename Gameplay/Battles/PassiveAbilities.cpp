#include "Gameplay/Battles/PassiveAbilities.h"

#include "Gameplay/Battles/Unit.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"

namespace vettle {

float AbilityUsedContext::GetHitDamage(const Unit& victim) const {
    const auto hit = hitDamage.find(&victim);
    return hit == hitDamage.end() ? 0 : hit->second;
}

namespace {

// A robot with few hit points attacks harder for some of its turns.
class BerserkPassiveAbility : public PassiveAbility {
public:
    BerserkPassiveAbility(const PassiveAbilityConfig& config, const BerserkLevel& level)
        : PassiveAbility(config), _level(level) {}

    std::optional<PassivePresentation> OnTurnStart(Unit& unit) override {
        const float share = unit.hp.GetCurrentHp() / unit.hp.GetDefaultHp();
        if (_activeTurnsLeft > 0 || _cooldownTurnsLeft > 0 || _level.durationTurns < 1) return {};
        if (share >= _level.triggerHpPercent.ToFloat()) return {};
        _activeTurnsLeft = _level.durationTurns;
        unit.container->berserkAttack = _level.atkBonusPercent.ToFloat();
        return Show(unit, PassiveMoment::Begins, unit.container->berserkAttack);
    }
    std::optional<PassivePresentation> OnTurnEnded(Unit& unit) override {
        if (_activeTurnsLeft < 1) {
            _cooldownTurnsLeft = std::max(_cooldownTurnsLeft - 1, 0);
            return {};
        }
        if (--_activeTurnsLeft > 0) return {};
        unit.container->berserkAttack = 0;
        _cooldownTurnsLeft = _level.cooldownTurns;
        return Show(unit, PassiveMoment::Ends, 0);
    }
    void Release(Unit& unit) override {
        if (std::exchange(_activeTurnsLeft, 0) > 0) unit.container->berserkAttack = 0;
    }

private:
    PassivePresentation Show(Unit& unit, PassiveMoment moment, float amount) const {
        return {.robot = unit.shared_from_this(), .ability = &config, .moment = moment, .amount = amount};
    }

    const BerserkLevel& _level;
    int _activeTurnsLeft = 0, _cooldownTurnsLeft = 0;
};

// Attacks cause additional damage to robots that suffer from damage over time.
class CataclysmPassiveAbility : public PassiveAbility {
public:
    CataclysmPassiveAbility(const PassiveAbilityConfig& config, const CataclysmLevel& level)
        : PassiveAbility(config), _level(level) {}

    std::optional<PassivePresentation> OnAbilityUsed(Unit& unit, const AbilityUsedContext& used) override {
        if (used.ability->Config().skillType != SkillType::Attack) return {};
        PassivePresentation show{.robot = unit.shared_from_this(), .ability = &config, .moment = PassiveMoment::Hits};
        for (const UnitPtr& victim : used.victims) {
            const float hit = used.GetHitDamage(*victim);
            if (victim->hp.IsDeath() || hit <= 0 || !victim->skills.HasDotEffect()) continue;
            const float share =
                Loop::Current().random.Range(_level.damageMinPercent.ToFloat(), _level.damageMaxPercent.ToFloat());
            show.damage.emplace_back(victim, share * hit);
            victim->hp.TakeDamage(share * hit);
        }
        if (show.damage.empty()) return {};
        return show;
    }

private:
    const CataclysmLevel& _level;
};

// Once in a battle, a destroyed robot may stand up again.
class ResurgentPassiveAbility : public PassiveAbility {
public:
    ResurgentPassiveAbility(const PassiveAbilityConfig& config, const ResurgentLevel& level)
        : PassiveAbility(config), _level(level) {}

    std::optional<float> TryPreventDeath(Unit& unit) override {
        if (std::exchange(_isUsed, true)) return {}; // the chance is used up even if the roll fails
        Random& random = Loop::Current().random;
        if (random.Value() >= _level.chancePercent.ToFloat()) return {};
        return random.Range(_level.reviveHpMinPercent.ToFloat(), _level.reviveHpMaxPercent.ToFloat()) *
               unit.hp.GetDefaultHp();
    }

private:
    const ResurgentLevel& _level;
    bool _isUsed = false;
};

using PassiveAbilityPtr = std::unique_ptr<PassiveAbility>;

PassiveAbilityPtr Create(const PassiveAbilityConfig& config, const BerserkLevel& level) {
    return std::make_unique<BerserkPassiveAbility>(config, level);
}
PassiveAbilityPtr Create(const PassiveAbilityConfig& config, const CataclysmLevel& level) {
    return std::make_unique<CataclysmPassiveAbility>(config, level);
}
PassiveAbilityPtr Create(const PassiveAbilityConfig& config, const ResurgentLevel& level) {
    return std::make_unique<ResurgentPassiveAbility>(config, level);
}

PassiveAbilityPtr CreatePassiveAbility(const PassiveAbilityConfig& config, int level) {
    if (level < 1 || level > config.LevelsCount()) {
        LogError(Format("Passive ability '{0}' level {1} is out of range 1..{2}, passive ability not created",
                        config.abilityId, level, config.LevelsCount()));
        return nullptr;
    }
    return std::visit([&](const auto* values) { return Create(config, *values); }, config.definition->GetLevel(level));
}

} // namespace

void RobotPassiveAbilities::Add(const PassiveAbilityGrant& grant) {
    if (!grant.config) return LogError("Passive ability config is null, passive ability not created");
    if (std::ranges::any_of(_abilities, [&](const auto& own) { return &own->config == grant.config; }))
        return LogError(Format("Robot '{0}' already has passive ability '{1}'", _unit.id, grant.config->abilityId));
    if (auto ability = CreatePassiveAbility(*grant.config, grant.level)) _abilities.push_back(std::move(ability));
}

std::optional<RobotPassiveAbilities::Rescue> RobotPassiveAbilities::TryPreventDeath() {
    for (const auto& ability : _abilities)
        if (const auto hp = ability->TryPreventDeath(_unit)) return Rescue{&ability->config, *hp};
    return {};
}

void RobotPassiveAbilities::Release() {
    for (const auto& ability : _abilities) ability->Release(_unit);
    _abilities.clear();
}

} // namespace vettle
