// The formulas for the power and the hits of robots. Client and server must get identical results, so the order of
// evaluation matters: (a * b) * c and a * (b * c) can differ in the last bit.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/PowerConstants.h"

namespace vettle::PowerFormulas {

using Constants = const PowerConstants&;
using Slots = std::span<const Fix64>; // one value for each module of a robot, 0 if it has no ability

// Rounding and chances

inline Fix64 RoundToDecimals(Fix64 value, int decimalPlaces) {
    Fix64 scale = 1;
    for (int i = 0; i < decimalPlaces; ++i) scale = scale * 10;
    return (value * scale).Round() / scale;
}
inline Fix64 Sum(Slots slots) { return std::accumulate(slots.begin(), slots.end(), Fix64()); }
inline Fix64 DivideOrZero(Fix64 value, int count) { return count == 0 ? Fix64() : value / count; }

inline Fix64 TanhReplacementForFixed(Fix64 value) { return value / Sqrt(1 + value * value); }
// Between 0 and 2; above 1 if the accuracy is higher than the resistance.
inline Fix64 GetProbabilityMultiplier(Fix64 accuracy, Fix64 resistance, Constants c) {
    return 1 + TanhReplacementForFixed((accuracy - resistance) / c.resistanceCalibrator);
}
inline Fix64 ClampDebuffChance(Fix64 chance, Constants c) {
    return Clamp(chance, c.minDebuffChance, c.maxDebuffChance);
}
inline Fix64 ClampControlChance(Fix64 chance, Constants c) {
    return Clamp(chance, c.minControlChanceConstant, c.maxControlChanceConstant);
}
inline Fix64 FinalEffectChance(Fix64 effectChance, Fix64 accuracy, Fix64 resistance, Constants c) {
    return ClampDebuffChance(effectChance * GetProbabilityMultiplier(accuracy, resistance, c), c);
}
inline Fix64 ControlFinalEffectChance(Fix64 effectChance, Fix64 probabilityMultiplier, Constants c) {
    return ClampControlChance(effectChance * probabilityMultiplier, c);
}
inline Fix64 EnemyNerf(Fix64 finalEffectChance, Constants c) { return 1 - finalEffectChance * c.enemyNerfConstant; }
inline Fix64 EnemyStun(Fix64 finalEffectChance, Constants c) { return 1 - finalEffectChance * c.enemyStunConstant; }
inline Fix64 EnemyTargeting(Fix64 finalEffectChance, Constants c) {
    return finalEffectChance * c.enemyTargetingConstant;
}

// Critical hits

inline Fix64 CritFinalChance(Fix64 critRate, Fix64 critAvoidance, Constants c) {
    const Fix64 divisor = critRate + critAvoidance + c.critChanceCalibrator;
    return divisor == 0 ? Fix64() : critRate / divisor;
}
inline Fix64 RecalculatedCritFinalChance(Fix64 targetCrit, Fix64 averageCritAvoidance, Constants c) {
    const Fix64 divisor = targetCrit + c.critChanceCalibrator + averageCritAvoidance;
    return divisor == 0 ? Fix64() : targetCrit / divisor;
}
inline Fix64 AverageCritAvoidance(Fix64 sum, int targets) { return DivideOrZero(sum, targets); }
inline Fix64 CritFinalDamage(Fix64 critDamage, Constants c) {
    const Fix64 divisor = critDamage + c.critDamageCalibrator;
    return divisor == 0 ? Fix64(1) : critDamage * c.baseCrit / divisor + c.baseCrit;
}
inline Fix64 CritMultiplier(Fix64 finalRate, Fix64 finalDamage) { return 1 + finalRate * finalDamage; }
inline Fix64 IncreasedCritMultiplier(int critRate, int critDamage, Fix64 critAvoidance, Fix64 buffPower, Constants c) {
    const Fix64 rate = CritFinalChance((1 + buffPower) * critRate, critAvoidance, c);
    return 1 + rate * CritFinalDamage(critDamage, c);
}
inline Fix64 IncreasedHpCritMultiplier(Fix64 critRate, Fix64 critDamage, Fix64 critAvoidance, Fix64 buffPower,
                                       Constants c) {
    const Fix64 rate = critRate * (1 + buffPower);
    const Fix64 chance = rate / (rate + critAvoidance + c.critChanceCalibrator);
    return 1 + chance * (c.baseCrit + critDamage * c.baseCrit / (critDamage + c.critDamageCalibrator));
}
inline Fix64 RecalculatedIncreasedCrit(Fix64 targetCritRate, Fix64 effectValue) {
    return targetCritRate * (1 + effectValue);
}

// Damage

inline Fix64 BaseSingleDamage(Fix64 attack, Fix64 valueMin, Fix64 valueMax) {
    return attack * ((valueMin + valueMax) / 2);
}
inline Fix64 BaseSplashDamage(Fix64 attack, Fix64 valueMin, Fix64 valueMax, bool excludeSplashMultiplier, Constants c) {
    return attack * ((valueMin + valueMax) / 2) * (excludeSplashMultiplier ? Fix64(1) : c.splashMultiplier);
}
// The share of a hit's damage that remains after the defence.
inline Fix64 DamageShareAfterDefence(Fix64 defence, Fix64 attack, Constants c) {
    const Fix64 divisor = defence + attack * c.defenceCalibrator;
    return divisor == 0 ? Fix64(1) : 1 - defence / divisor;
}
inline Fix64 DefenceMultiplier(Fix64 defence, Fix64 piercing, Fix64 attack, Fix64 targeting, Constants c) {
    return DamageShareAfterDefence(std::max(defence * (1 - targeting) - piercing, Fix64()), attack, c);
}
inline Fix64 DefenceMultiplier(Fix64 defence, Fix64 piercing, Fix64 attack, Constants c) {
    return DamageShareAfterDefence(std::max(defence - piercing, Fix64()), attack, c);
}
inline Fix64 EnemyDefenceMultiplier(Fix64 baseEnemyDamage, Fix64 targeting, Fix64 enemyDefence, Constants c) {
    return DamageShareAfterDefence(enemyDefence * (1 - targeting), baseEnemyDamage, c);
}
inline Fix64 DodgeMultiplier(Fix64 dodge, Constants c) { return 1 - c.md * (1 - Exp(-c.k * dodge)); }
inline Fix64 CalculateSingleTargetDamage(Fix64 damage, Fix64 defence, Fix64 dodge, Fix64 crit, Fix64 element,
                                         SkillType type) {
    return type == SkillType::Attack ? damage * defence * dodge * crit * element : Fix64();
}
inline Fix64 SplashDamage(Fix64 damage, Fix64 defence, Fix64 dodge, Fix64 crit, Fix64 element, SkillType type) {
    return CalculateSingleTargetDamage(damage, defence, dodge, crit, element, type);
}
inline Fix64 BurstModule(Fix64 single, Fix64 splash, Fix64 cooldown) { return (single + splash) / cooldown; }
inline Fix64 BurstDamage(Slots modules, Fix64 cycleLength) { return Sum(modules) * cycleLength; }
inline Fix64 EffectiveBurstDamage(Fix64 burst, Fix64 totalPump, Fix64 totalIncreaseHit, Fix64 enemyNerf) {
    return burst * (1 + totalPump) * (1 + totalIncreaseHit) * enemyNerf;
}
// Mixes the value of the average enemy with the robot's own value.
inline Fix64 MixWithAverage(Fix64 enemy, Fix64 own, Constants c) {
    return enemy * c.allySupportShare + own * (1 - c.allySupportShare);
}
inline Fix64 BaseEnemyDamage(Fix64 attack, Fix64 enemyAttack, Constants c) {
    return MixWithAverage(enemyAttack, attack, c);
}
inline Fix64 EnemyAllyDamage(Fix64 baseEnemyDamage, Fix64 defenceMultiplier, Constants c) {
    return baseEnemyDamage * defenceMultiplier * c.cycleLength;
}
inline Fix64 BaseHp(Fix64 enemyHp, int hp, Constants c) {
    return enemyHp * c.allySupportShare + (1 - c.allySupportShare) * hp;
}
inline Fix64 AllyCrit(Fix64 critRate, Fix64 enemyCritRate, Constants c) {
    return MixWithAverage(enemyCritRate, critRate, c);
}
inline Fix64 AllyCritDamage(Fix64 critDamage, Fix64 enemyCritDamage, Constants c) {
    return MixWithAverage(enemyCritDamage, critDamage, c);
}

// Damage over time

inline Fix64 BaseDotDamage(Fix64 maxHealth, Fix64 effectValue) { return maxHealth * effectValue; }
inline Fix64 EffectResistMultiplier(Fix64 immunity, Constants c) { return c.EffectResistMultiplier(immunity); }
inline Fix64 DotEffectDamage(Fix64 damage, int duration, Fix64 chance, Fix64 resist, Fix64 element, Fix64 splash) {
    return damage * duration * chance * resist * element * splash;
}
inline Fix64 DotModule(Fix64 dotDamage, int cooldown) { return DivideOrZero(dotDamage, cooldown); }
inline Fix64 DotDamage(Slots modules, Fix64 cycleLength) { return Sum(modules) * cycleLength; }
inline Fix64 TotalImmunityMultiplier(int toxic, int discharge, int burning, Constants c) {
    return EffectResistMultiplier(toxic, c) + EffectResistMultiplier(discharge, c) + EffectResistMultiplier(burning, c);
}
inline Fix64 TotalDotDamage(Fix64 maxHealth, Fix64 elementFine, Fix64 totalImmunity, Constants c) {
    return maxHealth * c.enemyDot * elementFine * totalImmunity;
}
inline Fix64 EnemyDot(Fix64 totalDotDamage, Constants c) { return 1 + totalDotDamage / (totalDotDamage + c.dotScale); }

// How long an effect lasts within a cycle, and which targets it reaches

inline Fix64 CycleCoverage(int duration, int cooldown) { return cooldown < 1 ? Fix64() : Fix64(duration) / cooldown; }
inline Fix64 TargetProbability(bool isAoE, Constants c) { return isAoE ? c.splashMultiplier + 1 : Fix64(1); }
inline Fix64 GetTargetProbability(bool isTargetSelf, bool isAoE, Constants c) {
    return isTargetSelf || isAoE ? Fix64(1) : c.targetProbability;
}
inline Fix64 TargetShare(bool isAoE, bool isTarget, Constants c) {
    return isAoE ? Fix64(1) : isTarget ? c.targetProbability : Fix64();
}
inline Fix64 SupportingTargetProbability(bool isTarget, bool isAoE, Constants c) {
    return isAoE ? c.splashMultiplier : isTarget ? 1 - c.targetProbability : Fix64();
}
inline Fix64 SurvivabilityTargetProbability(bool isTarget, bool isAoE, Constants c) {
    return isAoE ? c.selfBuff : isTarget ? c.targetProbability : Fix64();
}
inline Fix64 HpTargetShare(bool isAoE, Constants c) { return isAoE ? c.splashMultiplier : 1 - c.targetProbability; }

// Buffs, debuffs and control

inline Fix64 PumpEffect(Fix64 value, Fix64 chance, Fix64 targetProbability, Fix64 coverage) {
    return value * chance * targetProbability * coverage;
}
inline Fix64 RecalculatedPumpEffect(Fix64 value, Fix64 chance, Fix64 targetProbability, Fix64 coverage, Fix64 attack) {
    return PumpEffect(value, chance, targetProbability, coverage) * attack;
}
inline Fix64 IncreaseHitEffect(Fix64 crit, Fix64 increasedCrit, Fix64 targetProbability, Fix64 chance, Fix64 coverage) {
    return crit == 0 ? Fix64() : (increasedCrit / crit - 1) * targetProbability * chance * coverage;
}
inline Fix64 RecalculatedIncreaseHitEffect(Fix64 crit, Fix64 increasedCrit, Fix64 targetProbability, Fix64 chance,
                                           Fix64 coverage, Fix64 attack) {
    return crit == 0 ? Fix64() : increasedCrit / crit * targetProbability * chance * coverage * attack;
}
inline Fix64 TargetingEffect(Fix64 value, Fix64 finalChance, Fix64 targetShare, Fix64 coverage) {
    return value * finalChance * targetShare * coverage;
}
inline Fix64 AlliesNerf(Fix64 value, Fix64 finalChance, Fix64 targetCoverage, Fix64 coverage) {
    return value * finalChance * targetCoverage * coverage;
}
inline Fix64 RecalculatedTargetingEffect(Fix64 value, Fix64 finalChance, int duration, Fix64 sumAttack, int enemies) {
    return DivideOrZero(value * finalChance * duration * sumAttack, enemies);
}
inline Fix64 RecalculatedNerf(Fix64 value, Fix64 finalChance, int duration, Fix64 enemyAttack) {
    return value * finalChance * duration * enemyAttack;
}
inline Fix64 EffectStun(Fix64 finalChance, Fix64 targetProbability, int duration, Fix64 enemyAllyDamage, Constants c) {
    return finalChance * targetProbability * duration * (enemyAllyDamage / c.cycleLength);
}
inline Fix64 RecalculatedEnemyStun(Fix64 finalChance, int duration, Fix64 attack) {
    return finalChance * duration * attack;
}
inline Fix64 CalculateControlModule(Fix64 stunEffect, int cooldown) { return DivideOrZero(stunEffect, cooldown); }
inline Fix64 ControlTotalPower(Slots modules, Constants c) { return Sum(modules) * c.cycleLength; }

// Healing

inline Fix64 BaseHeal(Fix64 valueMin, Fix64 valueMax) { return (valueMin + valueMax) / 2; }
inline Fix64 SupportingSplashHeal(Fix64 valueMin, Fix64 valueMax, Constants c) {
    return (valueMin + valueMax) / 2 * c.splashMultiplier;
}
inline Fix64 SurvivabilitySplashHeal(Fix64 valueMin, Fix64 valueMax) { return (valueMin + valueMax) / 2; }
inline Fix64 HealAllies(Fix64 baseHp, Fix64 heal, Fix64 splashHeal, SkillType type, Constants c) {
    if (type != SkillType::Heal) return 0;
    return baseHp * (heal * (1 - c.targetProbability) + splashHeal * c.targetProbability);
}
inline Fix64 SurvivabilityHealAllies(int baseHp, Fix64 heal, Fix64 splashHeal, SkillType type, Constants c) {
    if (type != SkillType::Heal) return 0;
    return (heal * c.targetProbability + splashHeal * (1 - c.targetProbability)) * baseHp;
}
inline Fix64 HpRegen(Fix64 baseHp, Fix64 value, Fix64 chance, Fix64 targetProbability, int duration) {
    return baseHp * value * chance * targetProbability * duration;
}
inline Fix64 HpRestored(Slots heals, Slots regens, std::span<const int> cooldowns, Constants c) {
    Fix64 sum;
    for (std::size_t i = 0; i < cooldowns.size(); ++i)
        if (cooldowns[i] > 0) sum += (heals[i] + regens[i]) / cooldowns[i];
    return sum * c.cycleLength;
}

// Totals

inline Fix64 AllyDamageIncreased(Fix64 plain, Fix64 marked, Fix64 totalIncreaseHit, Fix64 totalPump) {
    return marked * (1 + totalPump) * (1 + totalIncreaseHit) - plain;
}
inline Fix64 EnemyDamageDecreased(Fix64 plain, Fix64 totalNerf) { return plain * (1 + totalNerf) - plain; }
inline Fix64 SupportingTotalPower(Fix64 hpRestored, Fix64 damageIncreased, Fix64 damageDecreased) {
    return hpRestored + damageIncreased + damageDecreased;
}
inline Fix64 EffectiveHp(Fix64 hp, Fix64 defence, Fix64 dodge, Fix64 crit, Fix64 elementFine) {
    const Fix64 multiplier = defence * dodge * crit * elementFine;
    return multiplier <= 0 ? multiplier : hp / multiplier;
}
inline Fix64 MaxAbsorbedDamage(Fix64 effectiveHp, Fix64 enemyDot) {
    return enemyDot <= 0 ? enemyDot : effectiveHp / enemyDot;
}
inline Fix64 SurvivabilityTotalPower(Fix64 maxAbsorbedDamage, Fix64 totalSelfHeal) {
    return maxAbsorbedDamage + totalSelfHeal;
}
inline Fix64 InitiativeCoef(Fix64 initiative, Constants c) { return 1 + initiative / (c.maxINI * c.cycleLength); }
inline Fix64 FinalPower(Fix64 damage, Fix64 support, Fix64 control, Fix64 enemyStun, Fix64 survivability,
                        Fix64 initiativeCoef) {
    return ((damage + support + control) * enemyStun + survivability) * initiativeCoef;
}
inline Fix64 StatusEffectMultiplier(Fix64 pump, Fix64 nerf) { return 1 + pump - nerf; }

// Elements in a battle, each with its number of modules

using ElementCounts = std::vector<std::pair<ElementType, int>>;
Fix64 RecalculatedElementBonusMultiplier(const ElementCounts& attacker, const ElementCounts& target, Constants c);
inline Fix64 GetFine4Or6(int count, Constants c) {
    return count == c.elementSetSix ? c.battleElementalFineM6 : c.battleElementalFineM4;
}
inline Fix64 GetBonus4Or6(int count, Constants c) {
    return count == c.elementSetSix ? c.battleElementBonusM6 : c.battleElementBonusM4;
}

} // namespace vettle::PowerFormulas
