#include "Features/Robots/Artifacts/ArtifactUpgradeSources.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

ArtifactItem OfLevel(int level) {
    ArtifactItem artifact;
    artifact.level = level;
    return artifact;
}

struct ArtifactUpgradeSourcesTest : testing::Test {
    ArtifactUpgradeSourcesTest() {
        sources.all = {{.owned = 2, .sparePartsPerItem = 10, .boxId = "small"},
                       {.owned = 3, .sparePartsPerItem = 25, .boxId = "medium"},
                       {.owned = 7, .sparePartsPerItem = 30, .groups = {{OfLevel(1), 2}, {OfLevel(2), 5}}}};
    }
    std::vector<int> Selected() {
        std::vector<int> selected;
        for (const ArtifactUpgradeSource& source : sources.all) selected.push_back(source.selected);
        return selected;
    }
    ArtifactUpgradeSources sources;
};

TEST_F(ArtifactUpgradeSourcesTest, QuickFillUsesBoxesFirstAndExceedsTheGoalByLessThanOneItem) {
    sources.QuickFill(30);
    EXPECT_EQ(Selected(), (std::vector{2, 1, 0}));
    sources.QuickFill(51); // adds to the selection
    EXPECT_EQ(Selected(), (std::vector{2, 3, 1}));
    EXPECT_EQ(sources.SelectedSpareParts(), 125);
}

TEST_F(ArtifactUpgradeSourcesTest, SelectionIsLimitedToWhatTheArtifactNeeds) {
    ArtifactUpgradeSource& artifacts = sources.all[2];
    EXPECT_EQ(sources.GetMaxSelectable(artifacts, 100), 4);
    EXPECT_EQ(sources.GetMaxSelectable(artifacts, 1000), 7);
    sources.all[1].SetSelected(3);
    EXPECT_EQ(sources.GetMaxSelectable(artifacts, 76), 1);
    EXPECT_EQ(sources.GetMaxSelectable(artifacts, 75), 0);
    artifacts.SetSelected(2);
    EXPECT_EQ(sources.GetMaxSelectable(artifacts, 75), 2); // the selected two can stay selected
}

TEST_F(ArtifactUpgradeSourcesTest, SpendsTheSelectedArtifactsOfEachStack) {
    sources.all[0].SetSelected(9);
    sources.all[2].SetSelected(3);
    const auto spent = sources.GetSpentArtifacts();
    ASSERT_EQ(spent.Size(), 2);
    EXPECT_EQ(spent.At(OfLevel(1)), 2);
    EXPECT_EQ(spent.At(OfLevel(2)), 1);
    EXPECT_EQ(sources.GetSpentBoxes(), (OrderedMap<SparePartBoxId, int>{{"small", 2}}));
}

} // namespace
} // namespace vettle
