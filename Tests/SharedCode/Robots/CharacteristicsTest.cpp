#include "SharedCode/Config/DataOutOfRange.h"
#include "SharedCode/Robots/CharacteristicsData.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(Characteristics, AreInterpolatedBetweenRowsAndRoundedUp) {
    struct Case {
        const char* name;
        int lowest, highest; // attack at levels 0 and 6
        int level, attack;
    };
    for (const Case& c : {
             Case{"at a row", 10, 12, 6, 12},
             Case{"half of 2", 10, 12, 3, 11},
             // The third of -1 is truncated. Three of them are a little more than -1 and round up to 0.
             Case{"half of -2", 12, 10, 3, 12},
             Case{"a third of 10", 0, 10, 2, 4},
             Case{"two thirds of 10", 0, 10, 4, 7},
             Case{"a third of -10", 10, 0, 2, 7},
         }) {
        SCOPED_TRACE(c.name);
        const List<Owned<LevelCharacteristicsData>> rows{LevelCharacteristicsData{0, {.attack = c.lowest}},
                                                         LevelCharacteristicsData{6, {.attack = c.highest}}};
        EXPECT_EQ(GetForLevel(rows, c.level).attack, c.attack);
    }
}

TEST(Characteristics, AreZeroBelowTheTableAndRefusedBelowLevelZero) {
    const List<Owned<LevelCharacteristicsData>> rows{LevelCharacteristicsData{1, {.attack = 5}},
                                                     LevelCharacteristicsData{4, {.attack = 8}},
                                                     LevelCharacteristicsData{4, {.attack = 9}}};
    EXPECT_EQ(GetForLevel(rows, 0), CharacteristicsData()); // below the first row
    EXPECT_EQ(GetForLevel(rows, 5, -1).attack, 9);          // the later one of the two rows for level 4
    try {
        (void)GetForLevel(rows, 0, -1);
        FAIL();
    } catch (const LevelOutOfRangeException& error) {
        EXPECT_STREQ(error.what(), "Requested Get CharacteristicsData data index -1 with applied delta -1, when "
                                   "available range is [0 - 4)");
    }
}

TEST(Characteristics, SumsLeaveOutTheRetiredOne) {
    const CharacteristicsData data{.attack = 3, .dodge = -2, .armorRegenPerWave = 7};
    EXPECT_EQ(data.GetValueByName("armorRegenPerWave"), 7);
    EXPECT_EQ(data.GetValueByName("Attack"), 0);
    EXPECT_EQ(data.GetPositiveCharacteristics(),
              (std::vector<NamedCharacteristic>{{"attack", 3}, {"armorRegenPerWave", 7}}));
    EXPECT_EQ(data + data, (CharacteristicsData{.attack = 6, .dodge = -4}));
    EXPECT_EQ((data + data).ToFloat().ToInt() - data, (CharacteristicsData{.attack = 3, .dodge = -2}));
}

TEST(Characteristics, TeamBonusIsRoundedDown) {
    CharacteristicsData data{.attack = 15, .health = 100, .defense = 9, .initiative = 50};
    data.ApplyTeamBonus(Fix64::Ratio(1, 10)); // `Fix64` stores a little less than a tenth
    EXPECT_EQ(data, (CharacteristicsData{.attack = 16, .health = 109, .defense = 9, .initiative = 50}));
}

TEST(Characteristics, AreReadByTheirType) {
    const auto single = CharacteristicsDataFloat::FromSingle(SingleCharacteristicType::Dodge, Fix64::Ratio(5, 2));
    EXPECT_EQ(single.ToInt(), (CharacteristicsData{.dodge = 3}));
    EXPECT_THROW((void)CharacteristicsDataFloat::FromSingle(SingleCharacteristicType(15), 1), std::out_of_range);
}

} // namespace
} // namespace vettle
