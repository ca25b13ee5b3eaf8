#include "Services/Player/PlayerProgressService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct PlayerProgressServiceTest : testing::Test {
    Loop loop;
    ProgressionEventHub hub;
    TestBackend backend;
    PlayerProgressService progress{hub, backend};
};

TEST_F(PlayerProgressServiceTest, ReportsTheLevelReachedWithNewExperience) {
    for (const auto& [level, experience] : {std::pair(1, 0), std::pair(2, 100), std::pair(3, 300)}) {
        TrophyRoadLevelConfig config;
        config.level = level;
        config.experience = experience;
        backend.config->trophyRoadLevels.Add(config);
    }
    backend.StartSession().Messages().ConnectTo(&hub);
    std::string journal;
    progress.onPlayerXPChanged.Add([&](int experience, int previousLevel, int level) {
        journal += Format("{0}: {1} to {2}", experience, previousLevel, level);
    });
    progress.AddPlayerExperience(120);
    EXPECT_EQ(journal, "120: 1 to 2");
    EXPECT_EQ(progress.CurrentPlayerLevel(), 2);
    EXPECT_EQ(progress.CurrentPlayerExperience(), 120);
}

TEST_F(PlayerProgressServiceTest, OpensTheTrophyRoadOnceForAllRequests) {
    EXPECT_THROW(progress.CurrentPlayerLevel(), NoPlayerModelException);
    progress.RequestTrophyRoadOpen();
    progress.RequestTrophyRoadOpen();
    EXPECT_TRUE(progress.TryConsumeTrophyRoadOpen());
    EXPECT_FALSE(progress.TryConsumeTrophyRoadOpen());
}

} // namespace
} // namespace vettle
