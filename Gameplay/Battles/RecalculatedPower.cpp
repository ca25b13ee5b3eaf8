#include "Gameplay/Battles/RecalculatedPower.h"

#include "Services/Robots/RobotContainer.h"
#include "Services/Utils/Lists.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

using namespace PowerFormulas;

static ElementCounts GroupModulesByElements(const RobotContainer& robot) {
    ElementCounts counts;
    const auto add = [&](ElementType element) {
        if (element == ElementType::None) return;
        const auto known = std::ranges::find(counts, element, [](const auto& entry) { return entry.first; });
        if (known == counts.end())
            counts.emplace_back(element, 1);
        else
            ++known->second;
    };
    if (robot.IsEnemy()) return counts;
    for (const auto& module : robot.modules) add(module->SharedData().element);
    add(robot.skeletonModule->SharedData().element);
    return counts;
}

RecalculatedPowerRobotData::RecalculatedPowerRobotData(const RobotContainer& robot, const CharacteristicsData& own,
                                                       float hp, float maxHp)
    : defence(own.defense), dodge(own.dodge), critAvoidance(own.critAvoidance), critRate(own.critRate),
      critDamage(own.critDamage), resistance(own.resistance), accuracy(own.accuracy), attack(own.attack),
      piercing(own.piercing), tenacity(own.tenacity), toxicImmunity(own.toxicImmunity),
      burningImmunity(own.burningImmunity), dischargeImmunity(own.dischargeImmunity), hp(Fix64::FromFloat(hp)),
      maxHp(Fix64::FromFloat(maxHp)), elementCounts(GroupModulesByElements(robot)), pump(Fix64::FromFloat(robot.pump)),
      nerf(Fix64::FromFloat(robot.nerf)) {}

namespace {

using Robot = RecalculatedPowerRobotData;

struct Use {
    const Robot& robot;
    const AbilityConfig& ability;
    const AbilityLevelData& level;
    Constants c;
    const PowerCalculationTeamsDetails& teams;
};

Fix64 GetDirectPower(const Use& use, const Robot& target, bool isMainTarget, Fix64 element) {
    const Fix64 min = isMainTarget ? use.level.typeValueMin : use.level.splashValueMin;
    const Fix64 max = isMainTarget ? use.level.typeValueMax : use.level.splashValueMax;
    if (use.ability.skillType != SkillType::Attack) return target.maxHp * BaseHeal(min, max);
    const Robot& robot = use.robot;
    const Fix64 crit = CritMultiplier(CritFinalChance(robot.critRate, target.critAvoidance, use.c),
                                      CritFinalDamage(robot.critDamage, use.c));
    const Fix64 defence = DefenceMultiplier(target.defence, robot.piercing, robot.attack, use.c);
    const Fix64 damage =
        CalculateSingleTargetDamage(BaseSingleDamage(robot.attack, min, max), defence,
                                    DodgeMultiplier(target.dodge, use.c), crit, element, SkillType::Attack);
    return damage * StatusEffectMultiplier(robot.pump, robot.nerf);
}

Fix64 GetIncreaseCritPower(const Use& use, const Robot& target, Fix64 value, Fix64 chance, Fix64 coverage) {
    const auto crit = [&](Fix64 rate) {
        return CritMultiplier(RecalculatedCritFinalChance(rate, use.teams.opponentsAverageCav, use.c),
                              CritFinalDamage(target.critDamage, use.c));
    };
    return RecalculatedIncreaseHitEffect(crit(target.critRate), crit(RecalculatedIncreasedCrit(target.critRate, value)),
                                         1, chance, coverage, target.attack);
}

// Effects of attacks count by their harm to the target, effects of other skills by their benefit. All others count as
// 0.
Fix64 GetEffectPower(const Use& use, const Robot& target, const EffectConfig& effect, Fix64 chance, Fix64 value,
                     Fix64 element) {
    const bool isAttack = use.ability.skillType == SkillType::Attack;
    const Fix64 accuracy = use.robot.accuracy;
    const Fix64 coverage = CycleCoverage(effect.duration, 1);
    if (const auto immunity = FindDotImmunity(effect.effectName, target); isAttack && immunity)
        return DotEffectDamage(BaseDotDamage(target.hp, value), effect.duration, chance,
                               EffectResistMultiplier(*immunity, use.c), element, 1);
    switch (effect.effectName) {
    case SkillEffectName::Stun:
        if (!isAttack) return 0;
        return RecalculatedEnemyStun(
            ControlFinalEffectChance(chance, GetProbabilityMultiplier(accuracy, target.tenacity, use.c), use.c),
            effect.duration, target.attack);
    case SkillEffectName::Nerfing:
        if (!isAttack) return 0;
        return RecalculatedNerf(value, FinalEffectChance(chance, accuracy, target.resistance, use.c), effect.duration,
                                target.attack);
    case SkillEffectName::Targeting:
        if (!isAttack) return 0;
        return RecalculatedTargetingEffect(value, FinalEffectChance(chance, accuracy, target.resistance, use.c),
                                           effect.duration, use.teams.alliesSummedAttack,
                                           use.teams.aliveOpponentsCount);
    case SkillEffectName::HpRegen: return isAttack ? 0 : HpRegen(target.maxHp, value, chance, 1, effect.duration);
    case SkillEffectName::IncreaseCrit:
        return isAttack ? 0 : GetIncreaseCritPower(use, target, value, chance, coverage);
    case SkillEffectName::Pump: return isAttack ? 0 : RecalculatedPumpEffect(value, chance, 1, coverage, target.attack);
    case SkillEffectName::Toxic: // these three only count for attacks: see above
    case SkillEffectName::Burning:
    case SkillEffectName::Discharge:
    case SkillEffectName::None: break;
    }
    return 0;
}

} // namespace

Fix64 GetRecalculatedModulePower(const RecalculatedPowerRobotData& robot,
                                 std::span<const RecalculatedPowerRobotData* const> targets,
                                 const AbilityConfig& ability, const AbilityLevelData& level,
                                 const PowerConstants& constants, const PowerCalculationTeamsDetails& teams) {
    const Use use{robot, ability, level, constants, teams};
    Fix64 power;
    for (const Robot* const target : targets) {
        const Fix64 element = RecalculatedElementBonusMultiplier(robot.elementCounts, target->elementCounts, constants);
        power += GetDirectPower(use, *target, target == targets.front(), element);
        for (int i = 0; i < ability.effects.Size(); ++i) {
            const EffectConfig& effect = *ability.effects[i];
            const int places = constants.roundFourMaxNumber;
            const Fix64 chance = RoundToDecimals(GetElementOrLast(level.effectRelativeValue, i), places);
            const Fix64 value =
                RoundToDecimals(GetElementOrLast(effect.levelValue, GetElementOrLast(level.effectLevel, i)), places);
            power += GetEffectPower(use, *target, effect, chance, value, element);
        }
    }
    return power;
}

} // namespace vettle
