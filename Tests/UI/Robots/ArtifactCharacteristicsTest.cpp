#include "UI/Robots/ArtifactCharacteristics.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// 90 * 1.15 must be computed in single precision: in double precision it would be rounded to 103.
TEST(ArtifactCharacteristics, RoundsValuesOnceAndHalvesToEven) {
    struct Case {
        int value;
        float multiplier;
        int shown;
    };
    for (const Case& c : {Case{90, 1.15f, 104}, Case{10, 1.15f, 12}, Case{30, 1.15f, 34}, Case{7, 1.15f, 8},
                          Case{3, 1.5f, 4}, Case{5, 1.5f, 8}, Case{131, 1, 131}})
        EXPECT_EQ(GetDisplayedValue(Fix64(c.value), c.multiplier), c.shown) << c.value;
}

// A milestone at every fifth level adds a characteristic, or improves one if the artifact has them all.
TEST(ArtifactCharacteristics, PromiseOnlyUpgradesThatTheArtifactCanReach) {
    ArtifactsConstants constants;
    constants.milestoneLevelInterval = 5;
    constants.secondaryCharacteristicMaxLevel = 4;
    struct Case {
        const char* name;
        int levels, characteristics, upgrades;
    };
    for (const Case& c : {Case{"too few milestones for all characteristics", 5, 2, 0},
                          Case{"one milestone for each characteristic", 20, 4, 0}, Case{"one more", 25, 4, 1},
                          Case{"more than a characteristic can take", 50, 4, 4}}) {
        ArtifactRarityConfig rarity;
        rarity.maxLevel = c.levels - 1;
        rarity.maxSecondaryCharacteristicsCount = c.characteristics;
        ArtifactItem artifact;
        artifact.rarityConfig = &rarity;
        EXPECT_EQ(GetAdditionalCharacteristic(artifact, constants, 0).maxUpgradeCount, c.upgrades) << c.name;
    }
}

} // namespace
} // namespace vettle
