#include "SharedCode/Artifacts/ArtifactUpgrade.h"

#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct ArtifactUpgrade : testing::Test {
    TestPlayer player{AddArtifacts};
    const SharedGameConfig& config = player.Config();
    ArtifactItem chip = MakeArtifact(config); // can reach level 4
    PcgRandom random{7};

    std::string Secondaries(const ArtifactItem& artifact) {
        std::string all;
        for (const auto& secondary : artifact.secondaryCharacteristicsList)
            all += Format("{0}:{1} ", secondary->CharacteristicId(), secondary->level);
        return all;
    }
};

TEST_F(ArtifactUpgrade, PreviewChargesOnlyUsedSpareParts) {
    chip.upgradeProgress = 3;
    struct Case {
        const char* name;
        int spareParts;
        ArtifactUpgradePreview preview;
    };
    for (const Case& c : {
             Case{"one part too few", 6, {0, 9, 6, 0, 3, false}},
             Case{"exactly one level", 7, {1, 0, 7, 1, 4, false}}, // exactly 3.5 Vettle
             Case{"two milestones", 30, {3, 3, 30, 2, 15, false}},
             Case{"more than it can take", 1000, {4, 0, 37, 2, 19, true}},
             Case{"the largest number", std::numeric_limits<int>::max(), {4, 0, 37, 2, 19, true}},
         }) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(PreviewSparePartsAdded(chip, c.spareParts, config), c.preview);
    }
    chip.level = 4;
    chip.upgradeProgress = 0;
    EXPECT_EQ(PreviewSparePartsAdded(chip, 50, config).vettleCost, 0);
}

TEST_F(ArtifactUpgrade, EachMilestoneRollsOneCharacteristic) {
    chip = MakeArtifact(config, "chip", "berserk", Rarity::Legendary); // 5 milestones on its way to level 9
    const ArtifactItem upgraded = WithSparePartsAdded(chip, 90, config, random);
    EXPECT_EQ(upgraded.level, 9);
    EXPECT_EQ(Secondaries(chip), "");

    // Two rolls add a characteristic, and two raise one. The last roll has no candidate and draws no random number.
    ArtifactItem expected = chip;
    PcgRandom again{7};
    for (int i = 0; i < 4; ++i) expected = WithSecondaryCharacteristicRolled(expected, config, again);
    EXPECT_EQ(Secondaries(upgraded), Secondaries(expected));
    for (const auto& secondary : upgraded.secondaryCharacteristicsList) EXPECT_EQ(secondary->level, 1);
    EXPECT_EQ(random, again);
}

TEST_F(ArtifactUpgrade, NewCharacteristicsAreDrawnInTheOrderOfTheirTable) {
    const char* const candidates[]{"health", "dodge", "accuracy"}; // `attack` is the main one
    const int drawn = PcgRandom(7).NextInt(3);
    EXPECT_EQ(Secondaries(WithSecondaryCharacteristicRolled(chip, config, random)),
              Format("{0}:0 ", candidates[drawn]));
}

TEST_F(ArtifactUpgrade, UpgradedCharacteristicsKeepTheirOrder) {
    const auto& table = config.artifactCharacteristicsConfig;
    for (const char* id : {"dodge", "health", "dodge"})
        chip = WithSecondaryCharacteristicAddedOrUpgraded(chip, table[id]);
    EXPECT_EQ(Secondaries(chip), "dodge:1 health:0 ");
}

} // namespace
} // namespace vettle
