#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// Level 3 unlocks module class 2. Each other level grants 10 Vettle.
void AddLevels(SharedGameConfig& config) {
    const CurrencyReward vettle(CurrenciesType::Vettle, 10);
    ModuleClassUnlockReward moduleClass;
    moduleClass.classLevel = 2;
    for (const int level : {1, 2, 3, 4}) {
        TrophyRoadLevelConfig row;
        row.level = level;
        row.experience = 100 * (level - 1);
        row.rewards = {level == 3 ? Poly<PlayerReward>(moduleClass) : Poly<PlayerReward>(vettle)};
        config.trophyRoadLevels.Add(row);
    }
}

struct TrophyRoad : testing::Test {
    TestPlayer player{AddLevels};
    TrophyRoadData& road = player.TrophyRoad();

    ActionOutcome Claim(int level) { return player.Do(ConsumeTrophyRoadItemRewardsAction(level, CheatRewardSource)); }
};

TEST_F(TrophyRoad, ExperienceRaisesSeveralLevelsAtOnce) {
    const auto& updates = player.Listen<PlayerExperienceUpdatedMessage>();
    road.AddPlayerExperience(player, 99, CheatRewardSource);
    EXPECT_EQ(road.playerLevel, 1);
    road.AddPlayerExperience(player, 1, CheatRewardSource);
    EXPECT_EQ(road.playerLevel, 2);
    road.AddPlayerExperience(player, 900, CheatRewardSource);
    EXPECT_EQ(road.playerLevel, 4); // the highest level
    EXPECT_EQ(updates.back().previousLevel, 2);
    EXPECT_EQ(updates.back().experience, 900);

    road.playerLevel = 7; // reached with a longer table
    road.AddPlayerExperience(player, 1, CheatRewardSource);
    EXPECT_EQ(road.playerLevel, 7);
}

TEST_F(TrophyRoad, ClaimingALevelForfeitsTheOrdinaryOnesBelow) {
    road.AddPlayerExperience(player, 200, CheatRewardSource);
    EXPECT_EQ(Claim(4), PlatformResult::UnknownError); // not reached yet
    EXPECT_EQ(Claim(0), PlatformResult::UnknownError); // there is no level 0
    EXPECT_EQ(Claim(2), ActionResult::Success);
    EXPECT_EQ(Claim(2), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(Claim(1), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 10);
}

TEST_F(TrophyRoad, AnUnlockIsClaimedOnceItIsInEffect) {
    road.AddPlayerExperience(player, 300, CheatRewardSource);
    EXPECT_EQ(Claim(4), ActionResult::Success);
    const auto& claims = player.Listen<TrophyRoadRewardConsumedMessage>();
    EXPECT_EQ(Claim(3), ActionResult::Success);
    EXPECT_EQ(road.GetMaxUnlockedModuleClass(), 2);
    EXPECT_EQ(Claim(3), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(Claim(4), PlatformResult::RewardAlreadyClaimed) << "a lower level opens no higher one again";
    ASSERT_EQ(claims.size(), 1u);
    EXPECT_TRUE(claims[0].rewards[0].As<ModuleClassUnlockReward>());
}

TEST(TrophyRoadLevel, HasTheTypeOfItsFirstReward) {
    TrophyRoadLevelConfig level;
    level.level = 5;
    const CurrencyReward currency(CurrenciesType::Vettle, 1);
    const auto typeOf = [&level](List<Poly<PlayerReward>> rewards) {
        level.rewards = std::move(rewards);
        return level.GetRewardType();
    };
    EXPECT_EQ(typeOf({IdleIncomeFeatureUnlockReward(), currency}), TrophyRoadRewardType::IdleIncome);
    EXPECT_EQ(typeOf({currency, IdleIncomeFeatureUnlockReward()}), TrophyRoadRewardType::General);
    struct Case {
        List<Poly<PlayerReward>> rewards;
        const char* error;
    };
    for (const Case& c : {Case{Empty, "[TROPHYROAD] Rewards for 5 are empty or null"},
                          Case{{nullptr}, "[TROPHYROAD] First reward for 5 is null"},
                          Case{{ProfileFrameReward()}, "[TROPHYROAD] Unknown reward type for level 5"}}) {
        try {
            typeOf(c.rewards);
            ADD_FAILURE() << c.error;
        } catch (const std::exception& error) {
            EXPECT_STREQ(error.what(), c.error);
        }
    }
}

} // namespace
} // namespace vettle
