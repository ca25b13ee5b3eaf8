#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/LiveOps/LiveOpsActions.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/Tasks/TaskFacts.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/SharedCode/FactCounter.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using testing::ElementsAre;

static const ModelGuid kSeason{1, 2};

static SeasonPassStage StageFor(int points, int vettle) {
    SeasonPassStage stage;
    stage.pointsToComplete = points;
    stage.freeRewards = {CurrencyReward(CurrenciesType::Vettle, vettle)};
    stage.premiumRewards = {CurrencyReward(CurrenciesType::Vuvo, vettle)};
    return stage;
}

// A season with two chapters: stages of 10 and 20 points, then one of 5. Their rewards are 1, 10 and 100 of each
// currency.
struct SeasonPlayer : TestPlayer {
    SeasonPlayer() {
        StartClock(EpochTime(1'750'000'000'000)); // 2025-06-15 15:06:40
        LiveOpsProgress().seasonPassFeatureUnlocked = true;
        SeasonPassEventContent season;
        season.hardCurrencyCostForPoint = Fix32{98304}; // 1.5
        for (const std::vector<SeasonPassStage>& stages :
             {std::vector{StageFor(10, 1), StageFor(20, 10)}, {StageFor(5, 100)}}) {
            Chapter chapter;
            for (const SeasonPassStage& stage : stages) chapter.stages.Add(stage);
            season.chapters.Add(chapter);
        }
        for (const TaskType type : {TaskType::WinNBattles, TaskType::DailyLoginNTimes}) {
            SeasonPassTaskSettings settings;
            settings.rewardPointsAmount = 10;
            settings.taskTarget = 2;
            settings.taskConfig = RuleOf(type).make();
            MissionPool pool;
            pool.tasks.Add(settings);
            season.missionPools.Add(pool);
        }
        SeasonPassEventModel model;
        model.id = kSeason;
        model.content = season;
        model.phase = LiveOpsEventPhase::NormalActive;
        Events().Add(kSeason, model);
        EXPECT_EQ(Do(SetEventModelAcceptedOnClientAction(kSeason)), ActionResult::Success);
        EXPECT_EQ(Do(ActivateSeasonPassAction(kSeason)), ActionResult::Success);
    }
    SeasonPassEventModel& Season() { return *FindEvent<SeasonPassEventModel>(kSeason); }
    // Adds a premium reward to the first stage.
    void AddPremiumTo(List<Poly<PlayerReward>> SeasonPassStage::* rewards) {
        SeasonPassEventContent season = *Season().EventContent();
        ((*season.chapters[0]->stages[0]).*rewards).Add(SeasonPassPremiumReward(0, 0));
        Season().content = season;
    }
    void EditEvent(const std::function<void(SeasonPassEventContent&)>& edit) { // changes the event as operators do
        SeasonPassEventContent season = *Season().EventContent();
        edit(season);
        Season().PreserveProgress(season, *this);
        UpdateEvent({kSeason, {}, season, {}});
    }
    void Earn(int points) { EXPECT_EQ(Do(AddSeasonPassPointsCheatAction(points)), ActionResult::Success); }
    ActionOutcome Claim(StageId id, Track track) { return Do(ClaimSeasonPassStageRewardsAction(kSeason, id, track)); }
    int AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }
};

TEST(SeasonPass, SpendsPointsStageByStage) {
    SeasonPlayer player;
    player.Earn(15);
    EXPECT_EQ(player.Season().currentStageIndex, 1);
    EXPECT_EQ(player.Season().pointsAmount, 5);
    player.Earn(20);
    EXPECT_TRUE(player.Season().IsSeasonCompleted());
    EXPECT_THAT(player.Season().notifications->newChapterUnlocked, ElementsAre(1));
    player.Earn(7);
    EXPECT_EQ(player.Season().pointsAmount, 7); // there is no endless chest
}

TEST(SeasonPass, GrantsEachRewardOnceInAnyOrder) {
    SeasonPlayer player;
    player.Earn(12);
    EXPECT_EQ(player.Claim({0, 1}, Track::Free), PlatformResult::UnknownError); // the stage is not completed
    EXPECT_EQ(player.Claim({1, 0}, Track::Free), PlatformResult::UnknownError); // the chapter is not open
    EXPECT_EQ(player.Claim({0, 0}, Track::Premium), PlatformResult::UnknownError);
    EXPECT_EQ(player.Claim({0, 0}, Track::Free), ActionResult::Success);
    EXPECT_EQ(player.Claim({0, 0}, Track::Free), PlatformResult::UnknownError);

    SeasonPassPremiumReward(0, 18).Consume(player,
                                           {.source = "shop"}); // completes the second stage, claims both tracks
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 11);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 11);

    player.Earn(5);
    player.Season().phase = LiveOpsEventPhase::Review;
    const auto& finished = player.Listen<SeasonPassSeasonFinishedMessage>();
    ASSERT_EQ(player.Do(ClaimSeasonPassSeasonFinishAction(kSeason)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 111);
    EXPECT_EQ(finished.at(0).grantedRewards.Size(), 1);
    EXPECT_EQ(player.Do(ClaimSeasonPassSeasonFinishAction(kSeason)), ActionResult::InvalidEventState);
    EXPECT_EQ(player.Claim({1, 0}, Track::Free), PlatformResult::UnknownError);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 111);
}

TEST(SeasonPass, GrantsAPremiumRewardInItsOwnTrackOnce) {
    SeasonPlayer player;
    player.AddPremiumTo(&SeasonPassStage::premiumRewards);
    player.Earn(10);
    player.Season().UnlockPremiumForChapter(0);
    EXPECT_EQ(player.Claim({0, 0}, Track::Premium), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 1);
}

TEST(SeasonPass, CountsAStageOnceIfItsRewardClaimsTheOtherTrack) {
    SeasonPlayer player;
    player.AddPremiumTo(&SeasonPassStage::freeRewards);
    player.Earn(10);
    const ModelGuid counter{9, 9};
    player.Events().Add(counter, FactCounter(TaskFactKind::LevelCompletedInFeature));
    const ClaimSeasonPassStageRewardsAction claim(kSeason, {0, 0}, Track::Free);
    EXPECT_EQ(claim.Execute(player, true), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 1);
    EXPECT_EQ(player.Events().At(counter).As<FactCounter>()->count, 1);
}

// The player has completed the first chapter and has started the second one.
TEST(SeasonPass, KeepsReachedRewardsWhenOperatorsChangeThem) {
    const auto pay = [](int vettle) {
        return [=](SeasonPassEventContent& season) {
            for (Owned<Chapter>& chapter : season.chapters)
                for (Owned<SeasonPassStage>& stage : chapter->stages) stage = StageFor(stage->pointsToComplete, vettle);
        };
    };
    struct Case {
        const char* name;
        std::function<void(SeasonPassEventContent&)> edit;
        int reached, next;
    };
    for (const Case& c : {Case{"less", pay(0), 11, 0}, Case{"more", pay(50), 100, 50},
                          Case{"no second line", [](auto& season) { season.chapters[0]->stages.RemoveAt(1); }, 11, 100},
                          Case{"no such chapter", [](auto& season) { season.chapters.RemoveAt(1); }, 11, 100}}) {
        SCOPED_TRACE(c.name);
        SeasonPlayer player;
        player.Earn(32);
        player.EditEvent(c.edit);
        SeasonPassPremiumReward(0, 0).Consume(player, {.source = "shop"}); // claims both tracks
        EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), c.reached);
        EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), c.reached);
        player.Earn(3);
        ASSERT_EQ(player.Season().GetUnclaimedRewards().IsEmpty(), false);
        player.Season().UnlockPremiumForChapter(1);
        for (const Track track : {Track::Free, Track::Premium})
            EXPECT_EQ(player.Claim({1, 0}, track), ActionResult::Success);
        EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), c.reached + c.next);
        EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), c.reached + c.next);
    }
}

TEST(SeasonPass, KeepsPaidPremiumRewardsWhenOperatorsChangeThem) {
    SeasonPlayer player;
    player.Season().UnlockPremiumForChapter(0);
    player.EditEvent([](SeasonPassEventContent& season) { season.chapters[0]->stages = {StageFor(40, 5)}; });
    player.Earn(30);
    for (const int stage : {0, 1}) EXPECT_EQ(player.Claim({0, stage}, Track::Premium), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 5 + 10) << "more, and no less";
}

TEST(SeasonPass, PremiumNeedsRewardsOrTimeToEarnThem) {
    struct Case {
        const char* name;
        int earned;
        SeasonPassPremiumReward premium;
        ModelDuration left;
        bool isUseful;
    };
    const ModelDuration days{std::chrono::hours(72)}, moment{std::chrono::seconds(20)};
    for (const Case& c :
         {Case{"nothing reached, with days to go", 0, {0, 0}, days, true},
          Case{"nothing reached in the last moment", 0, {0, 0}, moment, false},
          Case{"a stage reached", 10, {0, 0}, moment, true}, Case{"its own points reach one", 0, {0, 10}, moment, true},
          Case{"its own points are too few", 0, {0, 9}, moment, false},
          Case{"the next chapter is locked", 10, {1, 0}, days, false},
          Case{"the next chapter has begun", 30, {1, 0}, days, true},
          Case{"the next chapter has begun in the last moment", 30, {1, 0}, moment, false}}) {
        SCOPED_TRACE(c.name);
        SeasonPlayer player;
        player.Earn(c.earned);
        LiveOpsEventScheduleInfo schedule;
        schedule.phaseStartTimes[LiveOpsEventPhase::Review] = player.Now() + c.left;
        player.Season().schedule = schedule;
        EXPECT_EQ(c.premium.CanBeGranted(player), c.isUseful);
        player.LiveOpsProgress().seasonPassFeatureUnlocked = false; // as after taking over another account's order
        EXPECT_FALSE(c.premium.CanBeGranted(player));
    }
}

TEST(SeasonPass, SellsPremiumPlusUnlessItCompletesTheChapter) {
    SeasonPlayer player; // the first chapter takes 10 and 20 points
    for (const auto& [points, isSold] :
         {std::pair(9, false), std::pair(10, true), std::pair(29, true), std::pair(30, false)}) {
        int stages = 0;
        EXPECT_EQ(player.Season().CanSellPremiumPlus(0, points, stages), isSold) << points;
    }
}

TEST(SeasonPass, RefusesToSellPointsAtInvalidPrices) {
    SeasonPlayer player;
    player.Currencies().AddCurrency(CurrenciesType::Vuvo, 100, player, {.source = "test"});
    EXPECT_EQ(player.Do(BuySeasonPassPointsAction(kSeason, 3)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 96); // 4.5, rounded down
    for (const int points : {0, -1, 43'692, std::numeric_limits<int>::max()})
        EXPECT_EQ(player.Do(BuySeasonPassPointsAction(kSeason, points)), PlatformResult::UnknownError);
    player.Earn(32);
    EXPECT_EQ(player.Do(BuySeasonPassPointsAction(kSeason, 3)), PlatformResult::UnknownError) << "no stage is left";
}

TEST(SeasonPass, ReportsErrorsOfItsContent) {
    SeasonPlayer player;
    const auto hasError = [&](const std::function<void(SeasonPassEventContent&)>& edit) {
        SeasonPassEventContent season = *player.Season().EventContent();
        edit(season);
        ConfigValidationResult problems;
        season.Validate(problems, player.Config());
        return problems.ErrorCount() > 0;
    };
    EXPECT_FALSE(hasError([](auto& season) { season.chapters[0]->stages[0]->pointsToComplete = 0; }));
    EXPECT_TRUE(hasError([](auto& season) { season.hardCurrencyCostForPoint = {}; }));
    EXPECT_TRUE(hasError([](auto& season) { season.missionResetIntervalSeconds = 0; }));
    EXPECT_TRUE(hasError([](auto& season) { season.chapters.Clear(); }));
    EXPECT_TRUE(hasError([](auto& season) { season.chapters.Add(Chapter()); }));
    EXPECT_TRUE(hasError([](auto& season) { season.chapters = std::vector(4, season.chapters[0]); }));
    EXPECT_TRUE(hasError([](auto& season) { season.chapters[0]->stages[0]->premiumRewards.Clear(); }));
    EXPECT_TRUE(hasError([](auto& season) { season.chapters[0]->stages[0]->pointsToComplete = -1; }));
    EXPECT_TRUE(hasError([](auto& season) { season.missionPools.Add(MissionPool()); }));
    EXPECT_TRUE(hasError([](auto& season) { season.missionPools[1]->tasks[0]->taskTarget = 1; })) << "already reached";
}

TEST(SeasonPassMissions, GrantPointsAndChangeOnSchedule) {
    SeasonPlayer player;
    ASSERT_EQ(player.Season().currentMissionPoolIndex, 1);           // the first draw never gives pool 0
    EXPECT_EQ(player.Season().taskContainer->tasks[0]->progress, 1); // today counts already
    player.PublishTaskUpdateData(NewDailyLogin{});
    EXPECT_EQ(player.Season().currentStageIndex, 1);

    const EpochTime reset = player.Season().lastMissionsResetIntervalTime;
    EXPECT_FALSE(player.Season().IsMissionResetNeeded(reset + ModelDuration(std::chrono::hours(23))));
    EXPECT_TRUE(player.Season().IsMissionResetNeeded(reset + ModelDuration(std::chrono::hours(24))));
    EXPECT_EQ(player.Season().GetTimeBeforeMissionReset(reset + ModelDuration(std::chrono::hours(23))),
              ModelDuration(std::chrono::hours(1)));
    player.StartClock(reset + ModelDuration(std::chrono::hours(60)));
    player.Season().ResetMissions(player);
    EXPECT_EQ(player.Season().lastMissionsResetIntervalTime, reset + ModelDuration(std::chrono::hours(48)));
    EXPECT_EQ(player.Season().currentMissionPoolIndex, 0);
}

TEST(SeasonPassMissions, AreReplacedEachDay) {
    SeasonPlayer player;
    const auto& updates = player.Listen<SeasonPassMissionsUpdatedMessage>();
    const int before = player.Season().currentMissionPoolIndex;
    ASSERT_EQ(player.Do(OnSeasonPassSectionVisitedAction::CreateForMissions()), ActionResult::Success);
    EXPECT_FALSE(player.Season().notifications->newMissionsAvailable);
    player.Pass(std::chrono::hours(24));
    EXPECT_NE(player.Season().currentMissionPoolIndex, before);
    EXPECT_EQ(player.Season().taskContainer->tasks.Size(), 1);
    EXPECT_TRUE(player.Season().notifications->newMissionsAvailable);
    EXPECT_EQ(updates.size(), 1u);
    player.Pass(std::chrono::hours(1));
    EXPECT_EQ(updates.size(), 1u);
}

} // namespace vettle
