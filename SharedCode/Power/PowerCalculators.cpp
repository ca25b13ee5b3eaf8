#include "SharedCode/Power/PowerCalculators.h"

#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Power/PowerFormulas.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

using namespace PowerFormulas;

RobotPowerCharacteristics RobotPowerCharacteristics::Average(const PowerConstants& c) {
    return {.defence = c.enemyDefenceSemiCons,
            .dodge = c.dodgeSemiCons,
            .critAvoidance = c.critAvoidanceSemiConst,
            .critRate = 0,
            .critDamage = c.enemyCritDamageSemiConst,
            .toxicImmunity = c.toxicImmunitySemiCons,
            .burningImmunity = c.burningImmunitySemiCons,
            .dischargeImmunity = c.dischargeImmunitySemiCons,
            .resistance = c.resistanceSemiConstant,
            .accuracy = c.enemyAccuracySemiConstant,
            .hp = c.hpEnemySetSemiConstant,
            .attack = c.enemyAttackSemiConstant,
            .piercing = c.enemyPiercingSemiCons,
            .tenacity = c.enemyTenacitySemiConstant};
}

static Fix64 RoundToThree(Fix64 value, const PowerConstants& c) {
    return RoundToDecimals(value, c.roundThreeMaxNumber);
}
static Fix64 RoundToFour(Fix64 value, const PowerConstants& c) { return RoundToDecimals(value, c.roundFourMaxNumber); }

// One of an ability's effects, at the level of its module.
struct RatedEffect {
    const EffectConfig& config;
    const AbilityConfig& ability;
    Fix64 chance;
    Fix64 value;

    bool IsAoE() const { return ability.target == TargetType::AOE; }
    Fix64 Coverage() const { return CycleCoverage(config.duration, ability.cooldown); }
    bool IsOn(TargetBaseParam target) const { return config.targetBaseParam == target; }
};

template <class Visit> static void ForEachEffect(const ModulePowerData& module, const PowerConstants& c, Visit visit) {
    const AbilityConfig& ability = *module.initialAbility;
    const AbilityLevelData& level = *module.abilityLevel;
    for (int i = 0; i < ability.effects.Size(); ++i) {
        const EffectConfig& effect = *ability.effects[i];
        visit(RatedEffect{effect, ability, RoundToFour(level.effectRelativeValue[i], c),
                          effect.levelValue[level.effectLevel[i]]});
    }
}

// Damage

static Fix64 DotTerm(const RatedEffect& effect, const CharacteristicsData& own, Fix64 element, const PowerConstants& c,
                     const RobotPowerCharacteristics& target) {
    const Fix64 resist = EffectResistMultiplier(FindDotImmunity(effect.config.effectName, target).value(), c);
    const Fix64 damage =
        DotEffectDamage(BaseDotDamage(BaseHp(target.hp, own.health, c), effect.value), effect.config.duration,
                        effect.chance, resist, element, TargetProbability(effect.IsAoE(), c));
    return DotModule(damage, effect.ability.cooldown);
}

Fix64 GetCalculatedDamagePower(const RobotPowerData& robot, const PowerConstants& c,
                               const RobotPowerCharacteristics& target) {
    const CharacteristicsData& own = robot.characteristics;
    const Fix64 element = robot.GetElementBonus(c);
    const Fix64 crit =
        CritMultiplier(CritFinalChance(own.critRate, target.critAvoidance, c), CritFinalDamage(own.critDamage, c));
    std::vector<Fix64> dots, bursts;
    dots.reserve(robot.modules.size());
    bursts.reserve(robot.modules.size());
    Fix64 pump, increaseHit, targeting;
    for (const ModulePowerData& module : robot.modules) {
        Fix64& dot = dots.emplace_back();
        if (!module.initialAbility) continue;
        ForEachEffect(module, c, [&](const RatedEffect& effect) {
            const Fix64 targetProbability = GetTargetProbability(effect.IsOn(TargetBaseParam::self), effect.IsAoE(), c);
            switch (effect.config.effectName) {
            case SkillEffectName::Toxic:
            case SkillEffectName::Burning:
            case SkillEffectName::Discharge: dot += DotTerm(effect, own, element, c, target); break;
            case SkillEffectName::Pump:
                pump += PumpEffect(effect.value, effect.chance, targetProbability, effect.Coverage());
                break;
            case SkillEffectName::IncreaseCrit:
                increaseHit += IncreaseHitEffect(
                    crit, IncreasedCritMultiplier(own.critRate, own.critDamage, target.critAvoidance, effect.value, c),
                    targetProbability, effect.chance, effect.Coverage());
                break;
            case SkillEffectName::Targeting:
                targeting += TargetingEffect(
                    effect.value, FinalEffectChance(effect.chance, own.accuracy, target.resistance, c),
                    TargetShare(effect.IsAoE(), effect.IsOn(TargetBaseParam::attacker), c), effect.Coverage());
                break;
            case SkillEffectName::Stun: // other powers count these
            case SkillEffectName::Nerfing:
            case SkillEffectName::HpRegen:
            case SkillEffectName::None: break;
            }
        });
    }
    const Fix64 defence = DefenceMultiplier(target.defence, own.piercing, own.attack, targeting, c);
    const Fix64 dodge = DodgeMultiplier(target.dodge, c);
    for (const ModulePowerData& module : robot.modules) {
        Fix64& burst = bursts.emplace_back();
        if (!module.initialAbility) continue;
        const AbilityLevelData& level = *module.abilityLevel;
        const SkillType type = module.initialAbility->skillType;
        const Fix64 single = CalculateSingleTargetDamage(
            BaseSingleDamage(own.attack, level.typeValueMin, level.typeValueMax), defence, dodge, crit, element, type);
        const Fix64 splash =
            SplashDamage(BaseSplashDamage(own.attack, level.splashValueMin, level.splashValueMax, false, c), defence,
                         dodge, crit, element, type);
        burst = BurstModule(single, splash, module.initialAbility->cooldown);
    }
    const Fix64 enemyNerf = EnemyNerf(FinalEffectChance(c.nerfEffectChance, target.accuracy, own.resistance, c), c);
    return RoundToThree(EffectiveBurstDamage(BurstDamage(bursts, c.cycleLength), pump, increaseHit, enemyNerf) +
                            DotDamage(dots, c.cycleLength),
                        c);
}

// Support

static Fix64 AllyIncreaseHitTerm(const RatedEffect& effect, const CharacteristicsData& own, Fix64 targetProbability,
                                 const PowerConstants& c, const RobotPowerCharacteristics& target) {
    const Fix64 rate = AllyCrit(own.critRate, c.critRateSemiConst, c);
    const Fix64 damage = AllyCritDamage(own.critDamage, target.critDamage, c);
    const Fix64 crit = CritMultiplier(CritFinalChance(rate, target.critAvoidance, c), CritFinalDamage(damage, c));
    return IncreaseHitEffect(crit, IncreasedHpCritMultiplier(rate, damage, target.critAvoidance, effect.value, c),
                             targetProbability, effect.chance, effect.Coverage());
}

// The healing of a robot's abilities, with one entry for each module.
struct Heals {
    std::vector<Fix64> heals, regens;
    std::vector<int> cooldowns;

    explicit Heals(const RobotPowerData& robot) {
        heals.reserve(robot.modules.size());
        regens.reserve(robot.modules.size());
        cooldowns.reserve(robot.modules.size());
    }
    void AddModule(int cooldown = 0) {
        heals.emplace_back();
        regens.emplace_back();
        cooldowns.push_back(cooldown);
    }
    Fix64 Total(const PowerConstants& c) const { return HpRestored(heals, regens, cooldowns, c); }
};

Fix64 GetCalculatedSupportingPower(const RobotPowerData& robot, const PowerConstants& c,
                                   const RobotPowerCharacteristics& target) {
    const CharacteristicsData& own = robot.characteristics;
    const Fix64 baseHp = BaseHp(target.hp, own.health, c);
    Heals healing(robot);
    Fix64 pump, increaseHit, targeting, nerf;
    for (const ModulePowerData& module : robot.modules) {
        healing.AddModule(module.initialAbility ? module.initialAbility->cooldown : 0);
        if (!module.initialAbility) continue;
        const AbilityLevelData& level = *module.abilityLevel;
        healing.heals.back() = HealAllies(baseHp, BaseHeal(level.typeValueMin, level.typeValueMax),
                                          SupportingSplashHeal(level.splashValueMin, level.splashValueMax, c),
                                          module.initialAbility->skillType, c);
        ForEachEffect(module, c, [&](RatedEffect effect) {
            effect.value = RoundToFour(effect.value, c);
            const Fix64 targetProbability =
                SupportingTargetProbability(effect.IsOn(TargetBaseParam::target), effect.IsAoE(), c);
            const Fix64 finalChance = FinalEffectChance(effect.chance, own.accuracy, target.resistance, c);
            switch (effect.config.effectName) {
            case SkillEffectName::Pump:
                pump += PumpEffect(effect.value, effect.chance, targetProbability, effect.Coverage());
                break;
            case SkillEffectName::IncreaseCrit:
                increaseHit += AllyIncreaseHitTerm(effect, own, targetProbability, c, target);
                break;
            case SkillEffectName::Targeting:
                targeting +=
                    TargetingEffect(effect.value, finalChance, HpTargetShare(effect.IsAoE(), c), effect.Coverage());
                break;
            case SkillEffectName::Nerfing:
                nerf += AlliesNerf(effect.value, finalChance, TargetProbability(effect.IsAoE(), c), effect.Coverage());
                break;
            case SkillEffectName::HpRegen: // only the last `HpRegen` of an ability counts
                healing.regens.back() =
                    HpRegen(baseHp, effect.value, effect.chance, targetProbability, effect.config.duration);
                break;
            case SkillEffectName::Toxic: // other powers count these
            case SkillEffectName::Burning:
            case SkillEffectName::Discharge:
            case SkillEffectName::Stun:
            case SkillEffectName::None: break;
            }
        });
    }
    const Fix64 base = BaseEnemyDamage(own.attack, target.attack, c);
    const Fix64 plain = EnemyAllyDamage(base, EnemyDefenceMultiplier(base, 0, target.defence, c), c);
    const Fix64 targeted = EnemyAllyDamage(base, EnemyDefenceMultiplier(base, targeting, target.defence, c), c);
    return RoundToThree(SupportingTotalPower(healing.Total(c), AllyDamageIncreased(plain, targeted, increaseHit, pump),
                                             EnemyDamageDecreased(plain, nerf)),
                        c);
}

// Control

Fix64 GetCalculatedControlPower(const RobotPowerData& robot, const PowerConstants& c,
                                const RobotPowerCharacteristics& target) {
    const CharacteristicsData& own = robot.characteristics;
    const Fix64 base = BaseEnemyDamage(own.attack, target.attack, c);
    const Fix64 enemyDamage = EnemyAllyDamage(base, EnemyDefenceMultiplier(base, 0, target.defence, c), c);
    std::vector<Fix64> modules;
    modules.reserve(robot.modules.size());
    for (const ModulePowerData& module : robot.modules) {
        Fix64& control = modules.emplace_back();
        if (!module.initialAbility) continue;
        Fix64 stun;
        ForEachEffect(module, c, [&](const RatedEffect& effect) {
            if (effect.config.effectName != SkillEffectName::Stun) return;
            const Fix64 finalChance =
                ControlFinalEffectChance(effect.chance, GetProbabilityMultiplier(own.accuracy, target.tenacity, c), c);
            stun +=
                EffectStun(finalChance, TargetProbability(effect.IsAoE(), c), effect.config.duration, enemyDamage, c);
        });
        control = CalculateControlModule(stun, module.initialAbility->cooldown);
    }
    return RoundToThree(ControlTotalPower(modules, c), c);
}

// Survivability

Fix64 GetCalculatedSurvivabilityPower(const RobotPowerData& robot, const PowerConstants& c,
                                      const RobotPowerCharacteristics& target) {
    const CharacteristicsData& own = robot.characteristics;
    const Fix64 fine = robot.GetElementFine(c);
    Heals healing(robot);
    bool hasAbility = false;
    for (const ModulePowerData& module : robot.modules) {
        healing.AddModule(module.initialAbility ? module.initialAbility->cooldown : 0);
        if (!module.initialAbility) continue;
        hasAbility = true;
        const AbilityLevelData& level = *module.abilityLevel;
        healing.heals.back() = SurvivabilityHealAllies(
            own.health, BaseHeal(level.typeValueMin, level.typeValueMax),
            SurvivabilitySplashHeal(level.splashValueMin, level.splashValueMax), module.initialAbility->skillType, c);
        ForEachEffect(module, c, [&](const RatedEffect& effect) {
            if (effect.config.effectName != SkillEffectName::HpRegen) return;
            const Fix64 targetProbability =
                SurvivabilityTargetProbability(effect.IsOn(TargetBaseParam::target), effect.IsAoE(), c);
            healing.regens.back() = // only the last `HpRegen` of an ability counts
                HpRegen(own.health, RoundToFour(effect.value, c), effect.chance, targetProbability,
                        effect.config.duration);
        });
    }
    Fix64 effectiveHp; // 0 for a robot without abilities
    if (hasAbility) {
        const Fix64 targeting =
            EnemyTargeting(FinalEffectChance(c.targetingEffectChance, target.accuracy, own.resistance, c), c);
        const Fix64 crit = CritMultiplier(CritFinalChance(c.enemyCritRateSemiConstant, own.critAvoidance, c),
                                          CritFinalDamage(target.critDamage, c));
        effectiveHp = RoundToThree(
            EffectiveHp(own.health, DefenceMultiplier(own.defense, target.piercing, target.attack, targeting, c),
                        DodgeMultiplier(own.dodge, c), crit, fine),
            c);
    }
    const Fix64 immunity = TotalImmunityMultiplier(own.toxicImmunity, own.dischargeImmunity, own.burningImmunity, c);
    const Fix64 absorbed =
        RoundToThree(MaxAbsorbedDamage(effectiveHp, EnemyDot(TotalDotDamage(own.health, fine, immunity, c), c)), c);
    return RoundToThree(SurvivabilityTotalPower(absorbed, healing.Total(c)), c);
}

// Total

Fix64 GetTotalRobotPower(const RobotPowerData& robot, const PowerConstants& c) {
    const RobotPowerCharacteristics target = RobotPowerCharacteristics::Average(c);
    const CharacteristicsData& own = robot.characteristics;
    const Fix64 stun =
        EnemyStun(ControlFinalEffectChance(c.stunEnemyEffectChance,
                                           GetProbabilityMultiplier(target.accuracy, own.tenacity, c), c),
                  c);
    return FinalPower(GetCalculatedDamagePower(robot, c, target), GetCalculatedSupportingPower(robot, c, target),
                      GetCalculatedControlPower(robot, c, target), stun,
                      GetCalculatedSurvivabilityPower(robot, c, target), InitiativeCoef(own.initiative, c));
}

Fix64 GetSquadBonus(std::span<const ElementType> elementsOfModules, const PowerConstants& c) {
    const std::array thresholds{std::pair(10, c.elementModulesBonus_10), std::pair(8, c.elementModulesBonus_8),
                                std::pair(6, c.elementModulesBonus_6), std::pair(4, c.elementModulesBonus_4),
                                std::pair(2, c.elementModulesBonus_2)};
    Fix64 bonus;
    for (const ElementType element : {ElementType::Fire, ElementType::Water, ElementType::Earth}) {
        const auto count = std::ranges::count(elementsOfModules, element);
        const auto reached = std::ranges::find_if(thresholds, [&](const auto& step) { return count >= step.first; });
        if (reached != thresholds.end()) bonus += reached->second;
    }
    return bonus;
}

// Enemies

Fix64 GetNpcPower(const CharacteristicsData& characteristics, std::span<const AbilityId> abilities, ElementType element,
                  const SharedGameConfig& config) {
    RobotPowerData npc{.characteristics = characteristics, .isElementalNpc = element != ElementType::None};
    for (const AbilityId& id : abilities) {
        const AbilityConfig& ability = config.abilitiesConfig[id];
        npc.modules.push_back({.element = element,
                               .initialAbility = &ability,
                               .abilityLevel = &ability.abilityLevels->GetDataForRank(0, 0)});
    }
    return GetTotalRobotPower(npc, *config.powerConstants);
}

Fix64 GetNpcPower(const NPCTemplateId& npc, int level, std::span<const AbilityId> abilities, ElementType element,
                  const SharedGameConfig& config) {
    return GetNpcPower(GetForLevel(config.npcs[npc].levelCharacteristics, level), abilities, element, config);
}

// Single modules

namespace ModuleTotalPower {

static ModulePowerData AbstractSkeleton(const SharedGameConfig& config) {
    return ModulePowerData::FromSharedData(*config.globalOptions->abstractPowerSkeleton, 0, 0, false);
}

Fix64 General(const RobotPowerData& robot, const ModulePowerData& module, const SharedGameConfig& config) {
    const PowerConstants& c = *config.powerConstants;
    if (module.type == ModuleType::Skeleton)
        return GetTotalRobotPower(robot.With(module, c), c) -
               GetTotalRobotPower(robot.With(AbstractSkeleton(config), c), c);
    const bool hasIt = HasItem(robot.modules, module.templateId, &ModulePowerData::templateId);
    return GetTotalRobotPower(hasIt ? robot : robot.With(module, c), c) -
           GetTotalRobotPower(robot.Without(module.type, c), c);
}

Fix64 Base(const ModulePowerData& module, const SharedGameConfig& config) {
    const PowerConstants& c = *config.powerConstants;
    if (module.type == ModuleType::Skeleton) return GetTotalRobotPower(RobotPowerData::Of({module}, {}, 0, c), c);
    const RobotPowerData alone = RobotPowerData::Of({AbstractSkeleton(config)}, {}, 0, c);
    return GetTotalRobotPower(alone.With(module, c), c) - GetTotalRobotPower(alone, c);
}

Fix64 Synergy(const RobotPowerData& robot, const ModulePowerData& module, const SharedGameConfig& config) {
    if (module.type == ModuleType::Skeleton && !robot.HasEquippedModules()) return 0;
    return General(robot, module, config) - Base(module, config);
}

} // namespace ModuleTotalPower

} // namespace vettle
