#include "SharedCode/Artifacts/ArtifactRewards.h"

#include "SharedCode/Artifacts/ArtifactsData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct ArtifactRewards : testing::Test {
    TestPlayer player{AddArtifacts};
    PcgRandom& random = *player.Artifacts().random;

    static ArtifactBoxReward Box(ArtifactSetId set, ArtifactSlotId slot, int count) {
        return {std::move(set), std::move(slot), Rarity::Rare, ElementType::Fire, count};
    }
    std::vector<std::string> Consume(const ArtifactBoxReward& box) {
        GrantRecorder grants;
        box.Consume(player, CheatRewardSource, grants);
        std::vector<std::string> granted;
        for (const auto& reward : grants.rewards) {
            const auto& artifact = *reward.As<ArtifactReward>();
            granted.push_back(Format("{0}/{1} {2}", artifact.setId, artifact.slotId, artifact.count));
        }
        return granted;
    }
};

TEST_F(ArtifactRewards, BoxesDrawTheSetThenTheSlotOfEachArtifact) {
    PcgRandom expected = random;
    std::vector<std::string> rolled;
    for (int i = 0; i < 3; ++i) {
        const char* const set = expected.NextInt(4) < 3 ? "berserk" : "guard";
        const char* const slot = expected.NextInt(2) < 1 ? "chip" : "pump";
        rolled.push_back(Format("{0}/{1} 1", set, slot));
    }
    EXPECT_EQ(Consume(Box({}, {}, 3)), rolled);
    EXPECT_EQ(random, expected);
    EXPECT_EQ(player.Artifacts().CountAllUnequipped(), 3);
}

TEST_F(ArtifactRewards, BoxesWithAGivenSetAndSlotDrawNothing) {
    const PcgRandom before = random;
    EXPECT_EQ(Consume(Box("guard", "pump", 2)), std::vector<std::string>(2, "guard/pump 1"));
    EXPECT_EQ(random, before);
}

TEST_F(ArtifactRewards, BoxesListTheirArtifactsWithChances) {
    const auto chances = [this](const ArtifactBoxReward& box) {
        std::string text;
        for (const auto& [artifact, chance] : box.GetPossibleArtifacts(player.Config()))
            text += Format("{0}/{1} {2}, ", artifact.setId, artifact.slotId, chance.ToDouble());
        return text;
    };
    EXPECT_EQ(chances(Box({}, {}, 5)), "berserk/chip 0.375, berserk/pump 0.375, guard/chip 0.125, guard/pump 0.125, ");
    EXPECT_EQ(chances(Box("guard", {}, 5)), "guard/chip 0.5, guard/pump 0.5, ");
    EXPECT_EQ(chances(Box("unknown", {}, 5)), "");
}

TEST_F(ArtifactRewards, OnlyBoxesOfTheSameKindMerge) {
    const auto merged = Box("guard", {}, 2).MergedWith(Box("guard", {}, 3));
    ASSERT_TRUE(merged);
    EXPECT_EQ(merged.As<ArtifactBoxReward>()->count, 5);
    EXPECT_EQ(merged.As<ArtifactBoxReward>()->SetId(), "guard");
    EXPECT_FALSE(Box("guard", {}, 2).MergedWith(Box({}, {}, 3)));
}

} // namespace
} // namespace vettle
