#include "SharedCode/Config/PowerConstants.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PowerConstants::Describe(Record<PowerConstants>& record) {
    record.Member(1, "DefenceCalibrator", &PowerConstants::defenceCalibrator);
    record.Member(2, "CritChanceCalibrator", &PowerConstants::critChanceCalibrator);
    record.Member(3, "CritDamageCalibrator", &PowerConstants::critDamageCalibrator);
    record.Member(4, "ElementalBonusFalse", &PowerConstants::elementalBonusFalse);
    record.Member(5, "SplashMultiplier", &PowerConstants::splashMultiplier);
    record.Member(6, "DotResistCalibrator", &PowerConstants::dotResistCalibrator);
    record.Member(7, "BaseCrit", &PowerConstants::baseCrit);
    record.Member(8, "k", &PowerConstants::k);
    record.Member(9, "Md", &PowerConstants::md);
    record.Member(10, "ElementalBonusTrueM6", &PowerConstants::elementalBonusTrueM6);
    record.Member(11, "ElementalBonusTrueM4", &PowerConstants::elementalBonusTrueM4);
    record.Member(12, "EnemyDefenceSemiCons", &PowerConstants::enemyDefenceSemiCons);
    record.Member(13, "DodgeSemiCons", &PowerConstants::dodgeSemiCons);
    record.Member(14, "CritAvoidanceSemiConst", &PowerConstants::critAvoidanceSemiConst);
    record.Member(15, "CritRateSemiConst", &PowerConstants::critRateSemiConst);
    record.Member(16, "EnemyCritDamageSemiConst", &PowerConstants::enemyCritDamageSemiConst);
    record.Member(17, "ToxicImmunitySemiCons", &PowerConstants::toxicImmunitySemiCons);
    record.Member(18, "BurningImmunitySemiCons", &PowerConstants::burningImmunitySemiCons);
    record.Member(19, "DischargeImmunitySemiCons", &PowerConstants::dischargeImmunitySemiCons);
    record.Member(20, "MaxDebuffChance", &PowerConstants::maxDebuffChance);
    record.Member(21, "MinDebuffChance", &PowerConstants::minDebuffChance);
    record.Member(22, "ResistanceCalibrator", &PowerConstants::resistanceCalibrator);
    record.Member(23, "ResistanceSemiConstant", &PowerConstants::resistanceSemiConstant);
    record.Member(24, "TargetProbability", &PowerConstants::targetProbability);
    record.Member(25, "EnemyNerfConstant", &PowerConstants::enemyNerfConstant);
    record.Member(26, "NerfEffectChance", &PowerConstants::nerfEffectChance);
    record.Member(27, "EnemyAccuracySemiConstant", &PowerConstants::enemyAccuracySemiConstant);
    record.Member(28, "CycleLength", &PowerConstants::cycleLength);
    record.Member(29, "AllySupportShare", &PowerConstants::allySupportShare);
    record.Member(30, "HpEnemySetSemiConstant", &PowerConstants::hpEnemySetSemiConstant);
    record.Member(31, "EnemyAttackSemiConstant", &PowerConstants::enemyAttackSemiConstant);
    record.Member(32, "EnemyPiercingSemiCons", &PowerConstants::enemyPiercingSemiCons);
    record.Member(33, "EnemyCritRateSemiConstant", &PowerConstants::enemyCritRateSemiConstant);
    record.Member(34, "ElementalFalseFine", &PowerConstants::elementalFalseFine);
    record.Member(35, "ElementalTrueFineM4", &PowerConstants::elementalTrueFineM4);
    record.Member(36, "ElementalTrueFineM6", &PowerConstants::elementalTrueFineM6);
    record.Member(37, "DotScale", &PowerConstants::dotScale);
    record.Member(38, "EnemyDot", &PowerConstants::enemyDot);
    record.Member(39, "EnemyTargetingConstant", &PowerConstants::enemyTargetingConstant);
    record.Member(40, "TargetingEffectChance", &PowerConstants::targetingEffectChance);
    record.Member(41, "MinControlChanceConstant", &PowerConstants::minControlChanceConstant);
    record.Member(42, "MaxControlChanceConstant", &PowerConstants::maxControlChanceConstant);
    record.Member(43, "EnemyTenacitySemiConstant", &PowerConstants::enemyTenacitySemiConstant);
    record.Member(44, "EnemyStunConstant", &PowerConstants::enemyStunConstant);
    record.Member(45, "StunEnemyEffectChance", &PowerConstants::stunEnemyEffectChance);
    record.Member(46, "SelfBuff", &PowerConstants::selfBuff);
    record.Member(47, "MaxINI", &PowerConstants::maxINI);
    record.Member(48, "RoundFourMaxNumber", &PowerConstants::roundFourMaxNumber);
    record.Member(49, "RoundThreeMaxNumber", &PowerConstants::roundThreeMaxNumber);
    record.Member(50, "ElementSetSix", &PowerConstants::elementSetSix);
    record.Member(51, "ElementSetFour", &PowerConstants::elementSetFour);
    record.Member(52, "ElementModulesBonus_2", &PowerConstants::elementModulesBonus_2);
    record.Member(53, "ElementModulesBonus_4", &PowerConstants::elementModulesBonus_4);
    record.Member(54, "ElementModulesBonus_6", &PowerConstants::elementModulesBonus_6);
    record.Member(55, "ElementModulesBonus_8", &PowerConstants::elementModulesBonus_8);
    record.Member(56, "ElementModulesBonus_10", &PowerConstants::elementModulesBonus_10);
    record.Member(57, "BattleElementalFineM4", &PowerConstants::battleElementalFineM4);
    record.Member(58, "BattleElementalFineM6", &PowerConstants::battleElementalFineM6);
    record.Member(59, "BattleElementBonusM4", &PowerConstants::battleElementBonusM4);
    record.Member(60, "BattleElementBonusM6", &PowerConstants::battleElementBonusM6);
    record.Member(61, "BattleDefaultElementBonus", &PowerConstants::battleDefaultElementBonus);
}

} // namespace vettle
