#include "SharedCode/Power/PowerCalculators.h"

#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Power/PowerFormulas.h"

#include <gtest/gtest.h>

namespace vettle {

using namespace PowerFormulas;

static PowerConstants TestConstants() {
    PowerConstants c;
    c.resistanceCalibrator = 100;
    c.minDebuffChance = Fix64::Ratio(1, 10);
    c.maxDebuffChance = Fix64::Ratio(9, 10);
    c.defenceCalibrator = 2;
    c.baseCrit = Fix64::Ratio(1, 2);
    c.critChanceCalibrator = c.critDamageCalibrator = 100;
    c.battleElementalFineM4 = Fix64::Ratio(3, 4);
    c.battleElementBonusM4 = Fix64::Ratio(5, 4);
    c.battleElementBonusM6 = Fix64::Ratio(3, 2);
    c.battleDefaultElementBonus = 1;
    return c;
}

TEST(PowerFormulas, HaveTheirGuards) {
    const PowerConstants c = TestConstants();
    EXPECT_EQ(RoundToDecimals(Fix64::Ratio(5, 2), 0), 3);
    EXPECT_EQ(RoundToDecimals(Fix64::Ratio(-5, 2), 0), -2);
    EXPECT_EQ(GetProbabilityMultiplier(70, 70, c), 1);
    EXPECT_EQ(FinalEffectChance(5, 70, 70, c), c.maxDebuffChance);
    EXPECT_EQ(FinalEffectChance(0, 70, 70, c), c.minDebuffChance);
    EXPECT_EQ(DefenceMultiplier(50, 50, 10, c), 1);                 // all of the defence is pierced
    EXPECT_EQ(DefenceMultiplier(20, 0, 10, c), Fix64::Ratio(1, 2)); // 1 - 20 / (20 + 10 * 2)
    EXPECT_EQ(DefenceMultiplier(20, 0, 0, c), 0);
    EXPECT_EQ(CalculateSingleTargetDamage(9, 1, 1, 1, 1, SkillType::Buff), 0);
    EXPECT_EQ(EffectiveHp(100, 1, 0, 1, 1), 0);
    EXPECT_EQ(DotModule(30, 0), 0);                         // a cooldown that the tables should not have
    EXPECT_EQ(CritFinalDamage(100, c), Fix64::Ratio(3, 4)); // 100 * 0.5 / 200 + 0.5
}

TEST(PowerFormulas, WeighTheElementsOfAHit) {
    const PowerConstants c = TestConstants();
    const ElementCounts fire4{{ElementType::Fire, 4}}, fire6{{ElementType::Fire, 6}}, earth2{{ElementType::Earth, 2}};
    const ElementCounts tie{{ElementType::Water, 2}, {ElementType::Earth, 2}}; // the later one counts
    EXPECT_EQ(RecalculatedElementBonusMultiplier(fire4, earth2, c), c.battleElementBonusM4);
    EXPECT_EQ(RecalculatedElementBonusMultiplier(fire6, earth2, c), c.battleElementBonusM6);
    EXPECT_EQ(RecalculatedElementBonusMultiplier(earth2, fire4, c), c.battleElementalFineM4);
    EXPECT_EQ(RecalculatedElementBonusMultiplier(fire4, tie, c), c.battleElementBonusM4);
    EXPECT_EQ(RecalculatedElementBonusMultiplier({}, {}, c), 1);
}

TEST(SquadBonus, IsEarnedOnceForEachElement) {
    PowerConstants c;
    c.elementModulesBonus_2 = Fix64::Ratio(1, 100);
    c.elementModulesBonus_10 = Fix64::Ratio(5, 100);
    const std::vector<ElementType> fifteenFire(15, ElementType::Fire);
    EXPECT_EQ(GetSquadBonus(fifteenFire, c), c.elementModulesBonus_10);
    using enum ElementType;
    EXPECT_EQ(GetSquadBonus(std::array{Fire, Water, Fire, Water, Fire, Earth, None, None}, c),
              c.elementModulesBonus_2 * 2);
}

TEST(RobotPower, ComesFromWhatItsAbilitiesDo) {
    const PowerConstants c = [] {
        PowerConstants constants = TestConstants();
        constants.cycleLength = 4;
        constants.elementalBonusFalse = constants.elementalFalseFine = 1;
        constants.maxINI = 100;
        constants.dotScale = constants.dotResistCalibrator = 1000;
        return constants;
    }();
    AbilityConfig strike;
    strike.skillType = SkillType::Attack;
    strike.cooldown = 2;
    AbilityLevelData level;
    level.typeValueMin = level.typeValueMax = Fix32{65536}; // 1

    RobotPowerData robot;
    robot.characteristics.attack = 100;
    robot.modules.push_back({.type = ModuleType::Skeleton});
    EXPECT_EQ(GetTotalRobotPower(robot, c), 0); // it cannot do anything

    robot.modules.push_back({.type = ModuleType::Head, .initialAbility = &strike, .abilityLevel = &level});
    // 100 damage every second turn of four, against an enemy without any defence
    EXPECT_EQ(GetCalculatedDamagePower(robot, c, RobotPowerCharacteristics::Average(c)), 200);
}

} // namespace vettle
