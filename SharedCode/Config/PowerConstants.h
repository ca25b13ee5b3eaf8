#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"

namespace vettle {

// The balancing constants of the formulas for power and battles. The semi-constants describe the average enemy against
// which the power of a robot is calculated.
struct PowerConstants {
    // Applies to an artifact that has the element of its robot.
    static constexpr Fix64 ArtifactSameElementBonusMultiplier = Fix64::Ratio(115, 100);

    Fix64 defenceCalibrator;
    Fix64 critChanceCalibrator;
    Fix64 critDamageCalibrator;
    Fix64 elementalBonusFalse;
    Fix64 splashMultiplier;
    Fix64 dotResistCalibrator;
    Fix64 baseCrit;
    Fix64 k;
    Fix64 md;
    Fix64 elementalBonusTrueM6;
    Fix64 elementalBonusTrueM4;
    Fix64 enemyDefenceSemiCons;
    Fix64 dodgeSemiCons;
    Fix64 critAvoidanceSemiConst;
    Fix64 critRateSemiConst;
    Fix64 enemyCritDamageSemiConst;
    Fix64 toxicImmunitySemiCons;
    Fix64 burningImmunitySemiCons;
    Fix64 dischargeImmunitySemiCons;
    Fix64 maxDebuffChance;
    Fix64 minDebuffChance;
    Fix64 resistanceCalibrator;
    Fix64 resistanceSemiConstant;
    Fix64 targetProbability;
    Fix64 enemyNerfConstant;
    Fix64 nerfEffectChance;
    Fix64 enemyAccuracySemiConstant;
    Fix64 cycleLength;
    Fix64 allySupportShare;
    Fix64 hpEnemySetSemiConstant;
    Fix64 enemyAttackSemiConstant;
    Fix64 enemyPiercingSemiCons;
    Fix64 enemyCritRateSemiConstant;
    Fix64 elementalFalseFine;
    Fix64 elementalTrueFineM4;
    Fix64 elementalTrueFineM6;
    Fix64 dotScale;
    Fix64 enemyDot;
    Fix64 enemyTargetingConstant;
    Fix64 targetingEffectChance;
    Fix64 minControlChanceConstant;
    Fix64 maxControlChanceConstant;
    Fix64 enemyTenacitySemiConstant;
    Fix64 enemyStunConstant;
    Fix64 stunEnemyEffectChance;
    Fix64 selfBuff;
    Fix64 maxINI;
    int roundFourMaxNumber = 4;
    int roundThreeMaxNumber = 3;
    int elementSetSix = 6;
    int elementSetFour = 4;
    Fix64 elementModulesBonus_2;
    Fix64 elementModulesBonus_4;
    Fix64 elementModulesBonus_6;
    Fix64 elementModulesBonus_8;
    Fix64 elementModulesBonus_10;
    Fix64 battleElementalFineM4;
    Fix64 battleElementalFineM6;
    Fix64 battleElementBonusM4;
    Fix64 battleElementBonusM6;
    Fix64 battleDefaultElementBonus;

    Fix64 EffectResistMultiplier(Fix64 immunity) const { return 1 - immunity / (immunity + dotResistCalibrator); }

    static void Describe(Record<PowerConstants>& record);
};

} // namespace vettle
