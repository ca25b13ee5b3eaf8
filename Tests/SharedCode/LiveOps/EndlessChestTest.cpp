#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using enum CurrenciesType;

namespace {

struct Host : IEndlessChestHost {
    bool isUnlocked = true;
    EndlessChestConfigId EndlessChestId() const override { return "bank"; }
    bool IsEndlessChestUnlocked(const PlayerModel&) const override { return isUnlocked; }
    int GetEndlessChestUnlockStageNumber(const PlayerModel&) const override { return 1; }
    RewardSource GetEndlessChestAnalyticsSource() const override { return {.source = "test"}; }
};

void AddBank(SharedGameConfig& config) {
    EndlessChestConfig chest;
    chest.configId = "bank";
    chest.progressPerChest = 100;
    chest.items = {EndlessChestRewardItem{CurrencyReward(Vettle, 5), 1}};
    config.endlessChestConfigs.Add(std::move(chest));
}

} // namespace

TEST(EndlessChest, FillsOneChestAfterTheOther) {
    TestPlayer player(AddBank);
    struct Case {
        std::int64_t amount;
        int earned;
        std::int64_t progress;
    };
    Host host;
    for (const Case& c : {Case{0, 0, 0}, Case{-5, 0, 0}, Case{99, 0, 99}, Case{1, 1, 0}, Case{350, 4, 50},
                          Case{std::numeric_limits<std::int64_t>::max(), std::numeric_limits<int>::max(), 57}}) {
        EndlessChestLogic::AddProgress(player, host, c.amount);
        EXPECT_EQ(host.endlessChestEarnedCount, c.earned) << c.amount;
        EXPECT_EQ(host.endlessChestProgress, c.progress) << c.amount;
    }
    Host locked;
    locked.isUnlocked = false;
    EndlessChestLogic::AddProgress(player, locked, 500);
    EXPECT_EQ(locked.endlessChestEarnedCount, 0);
}

TEST(EndlessChest, GrantsAllEarnedChestsAtOnce) {
    TestPlayer player(AddBank);
    Host host;
    host.endlessChestEarnedCount = 2;
    host.endlessChestProgress = 30;
    GrantRecorder grants;
    EndlessChestLogic::Claim(player, host, grants);
    EXPECT_EQ(Show(grants.rewards), "CurrencyReward Vettle 5, CurrencyReward Vettle 5");
    EXPECT_EQ(host.endlessChestEarnedCount, 0);
    EXPECT_EQ(host.endlessChestProgress, 30);

    host.endlessChestEarnedCount = std::numeric_limits<int>::max(); // more than one claim can grant
    EndlessChestLogic::Claim(player, host, grants);
    EXPECT_EQ(grants.rewards.Size(), kMaxDraws + 2);
    EXPECT_EQ(host.endlessChestEarnedCount, std::numeric_limits<int>::max() - kMaxDraws);
}

TEST(EndlessChest, IsClaimedThroughItsEvent) {
    TestPlayer player(AddBank);
    const ModelGuid id{1, 2};
    SeasonPassEventContent content;
    content.endlessChestId = "bank";
    player.AddEvent({id, {}, content}, SeasonPassEventModel());
    auto& season = *player.FindEvent<SeasonPassEventModel>(id);
    const auto& claimed = player.Listen<EndlessChestClaimedMessage>();
    EXPECT_EQ(player.Do(ClaimEndlessChestAction(ModelGuid())), PlatformResult::NoSuchEvent);
    EXPECT_EQ(player.Do(ClaimEndlessChestAction(id)), ActionResult::InvalidEventState);
    season.endlessChestEarnedCount = 1;
    EXPECT_EQ(player.Do(ClaimEndlessChestAction(id)), ActionResult::Success);
    EXPECT_EQ(player.Do(ClaimEndlessChestAction(id)), ActionResult::InvalidEventState);
    EXPECT_EQ(Show(claimed.at(0).claimedRewards), "CurrencyReward Vettle 5");
}

TEST(EndlessChest, FillsAfterTheLastStageAndIsGrantedAtTheSeasonsEnd) {
    TestPlayer player(AddBank);
    SeasonPassStage stage;
    stage.pointsToComplete = 30;
    Chapter chapter;
    chapter.stages.Add(stage);
    SeasonPassEventContent content;
    content.endlessChestId = "bank";
    content.chapters.Add(chapter);
    const ModelGuid id{1, 2};
    player.AddEvent({id, {}, content}, SeasonPassEventModel());
    auto& season = *player.FindEvent<SeasonPassEventModel>(id);
    player.Publish(season.AddPoints(player, 120));
    EXPECT_EQ(season.endlessChestEarnedCount, 0);
    EXPECT_EQ(season.endlessChestProgress, 90);
    player.Publish(season.AddPoints(player, 10));
    EXPECT_EQ(season.endlessChestEarnedCount, 1);
    EXPECT_EQ(season.endlessChestProgress, 0);
    season.phase = LiveOpsEventPhase::Review;
    season.welcomeScreenShown = true;
    EXPECT_FALSE(season.AllowRemove(player)) << "the chest would be lost";
    EXPECT_EQ(player.Do(ClaimSeasonPassSeasonFinishAction(id)), ActionResult::Success);
    EXPECT_TRUE(season.AllowRemove(player));
    EXPECT_EQ(player.Currencies().GetAmount(Vettle), 5);
}

TEST(EndlessChest, ReportsAllErrorsOfItsConfiguration) {
    EndlessChestConfig chest;
    chest.configId = "bank";
    EXPECT_THAT(CollectConfigErrors(chest),
                testing::ElementsAre("EndlessChest 'bank' has ProgressPerChest 0, it must be greater than 0.",
                                     "EndlessChest 'bank' has no items in the reward pool."));
    chest.progressPerChest = 1;
    chest.items = {{},
                   EndlessChestRewardItem{{}, 0},
                   EndlessChestRewardItem{CurrencyReward(Vettle, 1), 255},
                   EndlessChestRewardItem{CurrencyReward(Vettle, 1), 256}};
    EXPECT_EQ(CollectConfigErrors(chest).size(), 4u);
}

} // namespace vettle
