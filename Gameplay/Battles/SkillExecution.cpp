#include "Gameplay/Battles/SkillExecution.h"

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/BattleTaskReports.h"
#include "Gameplay/Battles/BattleTeam.h"
#include "Gameplay/Battles/Unit.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Utils/Lists.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Power/PowerFormulas.h"

namespace vettle {
namespace {

const PowerConstants& ConstantsOf(const RobotContainer& robot) {
    return *robot.skeletonModule->Config().powerConstants;
}

Random& BattleRandom() { return Loop::Current().random; }

// Uses the last row for ranks beyond the table.
const AbilityLevelData& LevelOf(const AbilityConfig& ability, int rankIndex) {
    const auto& levels = ability.abilityLevels->abilityLevelData;
    return *levels[std::clamp(rankIndex, 0, std::max(levels.Size() - 1, 0))];
}

struct ValueRange {
    float min, max;
    float Roll() const { return BattleRandom().Range(min, max); }
};
ValueRange RangeOf(const AbilityLevelData& level, HitReach reach) {
    return reach == HitReach::Target ? ValueRange{level.typeValueMin.ToFloat(), level.typeValueMax.ToFloat()}
                                     : ValueRange{level.splashValueMin.ToFloat(), level.splashValueMax.ToFloat()};
}

float RoundToDecimals(float value, int places) { // rounds halves to the even digit
    const double scale = std::pow(10.0, places);
    return static_cast<float>(std::nearbyint(static_cast<double>(value) * scale) / scale);
}

ElementOfRobot ElementOf(const RobotContainer& robot) {
    const ElementType element = robot.GetElementType();
    return {element, BattleFormulas::CountModulesWithElement(robot, element)};
}

ElementType DecidingElement(ElementType attacker, ElementType target) {
    if (attacker == target) return ElementType::None;
    if (attacker == ElementType::None) return target;
    if (target == ElementType::None) return attacker;
    return BattleFormulas::IsElementStronger(attacker, target) ? attacker : target;
}

} // namespace

DamageResult DamageCalculator::RollDamage(const RobotContainer& attacker, const RobotContainer& target,
                                          const AbilityConfig& ability, int rankIndex, HitReach reach, bool canMiss) {
    const PowerConstants& constants = ConstantsOf(attacker);
    const CharacteristicsData own = attacker.GetCharacteristics(), other = target.GetCharacteristics();
    const float base = RangeOf(LevelOf(ability, rankIndex), reach).Roll() * static_cast<float>(own.attack);
    const Fix64 defence = PowerFormulas::DefenceMultiplier(other.defense, own.piercing,
                                                           attacker.GetBaseCharacteristics().attack, constants);
    DamageResult result;
    const float dodgeChance = BattleFormulas::CalculateDodgeChance(static_cast<float>(other.dodge), constants);
    result.didDodge = BattleRandom().Value() < dodgeChance && canMiss;
    const Fix64 critChance = PowerFormulas::CritFinalChance(own.critRate, other.critAvoidance, constants);
    // also drawn after a dodge, to keep the order of random numbers
    result.isCrit = BattleRandom().Value() < critChance.ToFloat();
    const float crit = result.isCrit ? PowerFormulas::CritFinalDamage(own.critDamage, constants).ToFloat() : 1;

    ElementOfRobot ownElement = ElementOf(attacker), otherElement = ElementOf(target);
    if (attacker.IsEnemy()) ownElement.sameElementModules = constants.elementSetFour;
    if (target.IsEnemy()) otherElement.sameElementModules = constants.elementSetFour;
    result.elementBonusMultiplier =
        BattleFormulas::CalculateElementBonusMultiplier(ownElement, otherElement, constants);
    result.elementType = DecidingElement(ownElement.element, otherElement.element);
    result.finalDamage = BattleFormulas::CalculateSingleTargetDamage(
        base, defence.ToFloat(), result.didDodge ? 0.0f : 1.0f, crit, result.elementBonusMultiplier);
    return result;
}

float HealCalculator::CalculateHeal(const RobotContainer& target, const AbilityConfig& ability, int rankIndex,
                                    HitReach reach) {
    const int places = ConstantsOf(target).roundFourMaxNumber;
    const ValueRange range = RangeOf(LevelOf(ability, rankIndex), reach);
    const ValueRange rounded{RoundToDecimals(range.min, places), RoundToDecimals(range.max, places)};
    return rounded.Roll() * static_cast<float>(target.GetBaseCharacteristics().health);
}

// The roll must be below the chance, so even a chance of 1 can fail.
bool EffectsCalculator::IsEffectApplied(const RobotContainer& robot, const RobotContainer& target,
                                        const EffectConfig& effect, Fix32 chance) {
    const PowerConstants& c = ConstantsOf(robot);
    Fix64 finalChance = chance;
    switch (EffectRule::Of(effect.effectName).roll) {
    case EffectRoll::Plain: break;
    case EffectRoll::Control:
        finalChance = PowerFormulas::ControlFinalEffectChance(
            chance,
            PowerFormulas::GetProbabilityMultiplier(robot.GetCharacteristics().accuracy,
                                                    target.GetCharacteristics().tenacity, c),
            c);
        break;
    case EffectRoll::Debuff:
        finalChance = PowerFormulas::FinalEffectChance(PowerFormulas::RoundToDecimals(chance, c.roundFourMaxNumber),
                                                       robot.GetCharacteristics().accuracy,
                                                       target.GetCharacteristics().resistance, c);
        break;
    }
    return BattleRandom().Value() < finalChance.ToFloat();
}

float EffectsCalculator::GetDOTDamage(const RobotContainer& robot, const RobotContainer& target,
                                      const EffectConfig& effect, int effectLevelIndex) {
    const PowerConstants& c = ConstantsOf(robot);
    const CharacteristicsData victim = target.GetCharacteristics();
    const Fix64 value =
        PowerFormulas::RoundToDecimals(GetElementOrLast(effect.levelValue, effectLevelIndex), c.roundFourMaxNumber);
    return BattleFormulas::CalculateDoTDamage(
        PowerFormulas::BaseDotDamage(victim.health, value).ToFloat(),
        GetDotResistMultiplier(effect.effectName, victim, c).ToFloat(),
        BattleFormulas::CalculateElementBonusMultiplier(ElementOf(robot), ElementOf(target), c));
}

RobotSkills::Value EffectsCalculator::GetEffectValues(const RobotContainer& robot, const RobotContainer& target,
                                                      const EffectConfig& effect, int effectLevelIndex) {
    if (IsDotEffect(effect.effectName)) {
        const float damage = GetDOTDamage(robot, target, effect, effectLevelIndex);
        return {damage, damage};
    }
    const auto duration = static_cast<float>(effect.duration);
    if (effect.effectName == SkillEffectName::Stun) return {duration, duration};
    const float share = RoundToDecimals(GetElementOrLast(effect.levelValue, effectLevelIndex).ToFloat(), 4);
    const auto characteristic = EffectRule::Of(effect.effectName).valueOf;
    const float whole = characteristic ? static_cast<float>(target.GetCharacteristics().*characteristic) : 1;
    return {share * whole, share * 100};
}

// Execution

namespace {

const AbilityConfig& AbilityOf(const SkillExecutionContext& context) { return context.use.ability->Config(); }
HitReach ReachOf(const SkillExecutionContext& context, const Unit& victim) {
    return context.selectedUnit && victim.id == context.selectedUnit->id ? HitReach::Target : HitReach::Splash;
}
Fix32 ChanceOf(const AbilityConfig& ability, int rankIndex, int effect) {
    return GetElementOrLast(LevelOf(ability, rankIndex).effectRelativeValue, effect);
}

// Only attacks cause damage over time. Such an effect of another skill draws its random number, but is not applied.
bool ApplyEffects(const SkillExecutionContext& context, Unit& target) {
    const AbilityConfig& ability = AbilityOf(context);
    const AbilityLevelData& level = LevelOf(ability, context.rankIndex);
    const RobotContainer& robot = *context.robot->container;
    bool hasApplied = false;
    for (int i = 0; i < ability.effects.Size(); ++i) {
        const EffectConfig& effect = *ability.effects[i];
        const Fix32 chance = ChanceOf(ability, context.rankIndex, i);
        if (!EffectsCalculator::IsEffectApplied(robot, *target.container, effect, chance)) continue;
        if (IsDotEffect(effect.effectName) && ability.skillType != SkillType::Attack) continue;
        const int effectLevel = GetElementOrLast(level.effectLevel, i);
        target.skills.AddSkillEffect(effect,
                                     EffectsCalculator::GetEffectValues(robot, *target.container, effect, effectLevel),
                                     effectLevel, chance.ToFloat());
        hasApplied = true;
    }
    return hasApplied;
}

void ExecuteAttack(const SkillExecutionContext& context) {
    Battle& battle = context.robot->battle;
    for (const UnitPtr& victim : context.use.victims) {
        const HitReach reach = ReachOf(context, *victim);
        const DamageResult damage =
            DamageCalculator::RollDamage(*context.robot->container, *victim->container, AbilityOf(context),
                                         context.rankIndex, reach, battle.CanMiss(context.robot->team));
        const float total = damage.finalDamage.totalDamage;
        const float applied = victim->hp.TakeDamage(total);
        context.use.hitDamage[victim.get()] = applied;
        const bool hasEffects = total > 0 && ApplyEffects(context, *victim);
        if (reach == HitReach::Target)
            context.team.movesData.RecordMove(victim->id, {applied, hasEffects, damage.isCrit});
        battle.Notify<&BattlePresentation::OnHit>(victim, damage);
        battle.reporter.ReportAttackDamageDealt(context.team, *victim, damage,
                                                context.robot->container->GetModuleContainerWithCurrentAbility().get());
    }
}

void ExecuteHeal(const SkillExecutionContext& context) {
    float sum = 0;
    for (const UnitPtr& victim : context.use.victims) {
        const HitReach reach = ReachOf(context, *victim);
        const float heal =
            HealCalculator::CalculateHeal(*victim->container, AbilityOf(context), context.rankIndex, reach);
        sum += victim->hp.Heal(heal);
        const bool hasEffects = ApplyEffects(context, *victim);
        if (reach == HitReach::Target) context.team.movesData.RecordMove(victim->id, {heal, hasEffects, false});
    }
    context.robot->battle.reporter.ReportHPHealed(
        context.team, sum, context.robot->container->GetModuleContainerWithCurrentAbility().get());
}

// Each successful roll applies all effects of the ability, so a buff with two effects may apply them twice.
void ExecuteBuff(const SkillExecutionContext& context) {
    const AbilityConfig& ability = AbilityOf(context);
    for (const UnitPtr& victim : context.use.victims) {
        for (int i = 0; i < ability.effects.Size(); ++i) {
            const float chance = ChanceOf(ability, context.rankIndex, i).ToFloat();
            if (BattleRandom().Value() >= chance) continue;
            ApplyEffects(context, *victim);
            context.team.movesData.RecordMoveStatusEffectPart(victim->id, true);
        }
    }
}

} // namespace

void ExecuteSkill(const SkillExecutionContext& context) {
    switch (AbilityOf(context).skillType) {
    case SkillType::Attack: return ExecuteAttack(context);
    case SkillType::Heal: return ExecuteHeal(context);
    case SkillType::Buff: return ExecuteBuff(context);
    default: return;
    }
}

} // namespace vettle
