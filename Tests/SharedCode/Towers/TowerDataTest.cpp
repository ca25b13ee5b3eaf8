#include "SharedCode/Towers/TowerData.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(TowerData, AVictoryOrAnUnlockAddsATower) {
    TowerData data;
    data.SetTowerUnlocked("Rock", false);
    EXPECT_TRUE(data.towers.IsEmpty());
    data.SetTowerUnlocked("Rock", true);
    EXPECT_TRUE(data.IsTowerUnlocked("Rock"));
    EXPECT_EQ(data.TryGetLastCompletedRoomIndex("Rock"), std::nullopt); // no completed room yet
    data.SetLastCompletedRoomIndex("Paper", 3);
    EXPECT_TRUE(data.IsTowerUnlocked("Paper"));
    data.SetLastCompletedRoomIndex("Paper", 2);
    EXPECT_EQ(data.TryGetLastCompletedRoomIndex("Paper"), 3);
}

TEST(TowerData, ANullIdChangesNothing) {
    TowerData data;
    data.SetTowerUnlocked({}, true);
    data.SetLastCompletedRoomIndex({}, 1);
    data.MarkHowToPlayPopupShown({});
    EXPECT_TRUE(data.towers.IsEmpty());
    EXPECT_FALSE(data.IsHowToPlayPopupShown({}));
}

TEST(TowerData, APopupIsShownOncePerTower) {
    TowerData data;
    for (int i = 0; i < 2; ++i) data.MarkHowToPlayPopupShown("Rock");
    EXPECT_EQ(data.howToPlayPopupShownTowerIds.Size(), 1);
    EXPECT_TRUE(data.IsHowToPlayPopupShown("Rock"));
    EXPECT_FALSE(data.IsHowToPlayPopupShown("Paper"));
}

} // namespace
} // namespace vettle
