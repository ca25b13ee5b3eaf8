#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/ElementRules.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/Config/DataOutOfRange.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Robots/CharacteristicsData.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(Elements, BeatEachOtherInACircle) {
    using enum ElementType;
    struct Case {
        ElementType attacker, target;
        ElementComparisonResult result;
    };
    for (const Case& c :
         {Case{Earth, Water, ElementComparisonResult::TargetIsWeaker},
          Case{Water, Fire, ElementComparisonResult::TargetIsWeaker},
          Case{Fire, Earth, ElementComparisonResult::TargetIsWeaker},
          Case{Fire, Water, ElementComparisonResult::TargetIsStronger}, Case{Fire, Fire, ElementComparisonResult::Same},
          Case{None, Fire, ElementComparisonResult::TargetIsStronger},
          Case{Fire, None, ElementComparisonResult::TargetIsNoElement},
          Case{None, None, ElementComparisonResult::TargetIsNoElement}})
        EXPECT_EQ(CompareToElement(c.attacker, c.target), c.result) << c.attacker << " against " << c.target;
}

TEST(DamageOverTime, IsResistedByItsOwnImmunityOnly) {
    PowerConstants power;
    power.dotResistCalibrator = 30;
    CharacteristicsData target;
    target.burningImmunity = 10;
    target.toxicImmunity = -10;
    EXPECT_EQ(GetDotResistMultiplier(SkillEffectName::Burning, target, power), 1 - Fix64::Ratio(1, 4));
    for (const SkillEffectName effect : {SkillEffectName::Toxic, SkillEffectName::Discharge, SkillEffectName::Stun})
        EXPECT_EQ(GetDotResistMultiplier(effect, target, power), Fix64(1)) << effect;
    EXPECT_FALSE(IsDotEffect(SkillEffectName::Stun));
}

TEST(AbilityLevels, ReturnTheDataForARank) {
    AbilityLevelsConfig levels;
    for (int i = 0; i < 3; ++i) levels.abilityLevelData.Add(New)->typeValueMin = Fix32(i);
    EXPECT_EQ(levels.GetDataForRank(1, 1).typeValueMin, Fix32(2));
    EXPECT_THROW(levels.GetDataForRank(0, -1), RankOutOfRangeException);
    try {
        levels.GetDataForRank(2, 1);
        FAIL();
    } catch (const RankOutOfRangeException& error) {
        EXPECT_STREQ(error.what(), "Requested AbilityLevelsConfig data index 3 with applied delta 1, "
                                   "when available range is [0 - 3)");
    }
}

} // namespace vettle
