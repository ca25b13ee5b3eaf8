#include "App/GameHost.h"
#include "Features/SeasonPass/SeasonPassPopups.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Support/Writable.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PremiumPopup.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct SeasonPassScreens : testing::Test {
    SeasonPassScreens() : game({.files = UnlockedPlayer(), .acceptsCheats = true}) {
        EnterWorkshop(game);
        Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
        season = FindSeason();
    }
    void Open() {
        Services().ui.OpenWindowWithLoadingScreenAsync<SeasonPassWindow>(
            {.parameter = SeasonPassWindowParameters{season->id}});
        game.RunUntil([&] { return game.Shows<SeasonPassWindow>(); }, 10s);
        game.Run(2s);
    }
    SeasonPassEventModel& SavedSeason() {
        return *const_cast<PlayerModel&>(game.backend.Player()).FindEvent<SeasonPassEventModel>(season->id);
    }

    GameHost game;
    const SeasonPassEventController* season = nullptr;
};

TEST_F(SeasonPassScreens, PremiumPaysReachedStagesOnce) {
    ASSERT_TRUE(season);
    Open();
    const auto vuvo = [] { return Services().backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); };
    const int before = vuvo();

    game.Tap("SeasonPassWindow/reachButton");
    game.Tap("ReachLevelPopup/moreLevelsButton");
    game.Run(500ms);
    const int price = std::stoi(game.Text("ReachLevelPopup/priceText"));
    game.Tap("ReachLevelPopup/buyButton");
    game.Run(1s);
    const int paid = before - vuvo();
    EXPECT_GT(paid, 0);
    EXPECT_LE(paid, price);
    EXPECT_GE(paid, price - 1) << "the price is rounded up, and the payment down";
    ASSERT_EQ(season->Model().currentStageIndex, 2);

    int reached = 0; // Vuvo of the reached stages on the premium track
    for (const int stage : {0, 1})
        reached += AmountIn(season->Model().RewardsOf({0, stage}, Track::Premium), CurrenciesType::Vuvo);
    game.Tap("SeasonPassWindow/premiumRewards/rewardButton"); // it is locked, and opens the offers
    game.RunUntil([&] { return game.Shows<PremiumPopup>(); }, 5s);
    game.Run(1s);
    EXPECT_TRUE(game.Text("PremiumPopup/markText").starts_with("Only for this chapter. Time left: "));
    game.Tap("PremiumPopup/buyButton");
    game.Tap("ModalChoicePopup/rejectButton");
    game.Run(1s);
    EXPECT_FALSE(season->Model().IsChapterPremiumUnlocked(0)) << "the player has not paid";
    game.Tap("PremiumPopup/buyButton");
    game.Tap("ModalChoicePopup/confirmButton");
    game.Tap("EventInfoPopup/gotItButton");
    game.RunUntil([&] { return game.Shows<ScrollRewardsSolidWindow>(); }, 5s);
    EXPECT_TRUE(season->Model().IsChapterPremiumUnlocked(0));
    EXPECT_EQ(vuvo(), before - paid + reached);

    for (int i = 0; i < 20 && !Services().ui.IsTopWindow(UIId::SeasonPassWindow); ++i) {
        Services().ui.CloseTopWindow();
        game.Run(500ms);
    }
    EXPECT_FALSE(season->Model().CanClaim({0, 0}, Track::Premium));
    EXPECT_EQ(game.Text("SeasonPassWindow/premiumText"), "Premium is yours");
    EXPECT_FALSE(game.Shows<PremiumPopup>());
}

TEST_F(SeasonPassScreens, AnotherChapterOpensAtItsFirstStage) {
    ASSERT_EQ(Services().backend.ExecuteAction(AddSeasonPassPointsCheatAction(1200)), ActionResult::Success);
    Open();
    for (int i = 0; i < 2; ++i) game.Tap("SeasonPassWindow/toCurrentRightButton");
    game.Find<SeasonPassWindow>()->FindAllBelow<SeasonPassTab>().at(1)->Click(); // while the stages still move
    game.Run(1s);
    EXPECT_FALSE(game.engine.stage.FindActive("SeasonPassWindow/progress")) << "it belongs to the other chapter";
    EXPECT_EQ(dynamic_cast<ScrollView&>(game.Get("SeasonPassWindow/stages")).NormalizedPosition().x, 0);
    EXPECT_EQ(game.Text("SeasonPassWindow/premiumText"), "After “Rust”");
}

// A saved game from another player can hold any number.
TEST_F(SeasonPassScreens, TabsOpenAtAnUnknownChapterOrStage) {
    Open();
    const auto tabs = game.Find<SeasonPassWindow>()->FindAllBelow<SeasonPassTab>();
    SeasonPassEventModel& saved = SavedSeason();
    for (const auto& [chapter, stage] : {std::pair(-1, 0), std::pair(99, 0), std::pair(0, -1), std::pair(0, 99)}) {
        SCOPED_TRACE(Format("chapter {0}, stage {1}", chapter, stage));
        saved.currentChapterIndex = chapter;
        saved.currentStageIndex = stage;
        for (const int tab : {1, 0}) EXPECT_NO_THROW(tabs.at(tab)->Click());
        EXPECT_FALSE(game.Text("SeasonPassWindow/premiumText").starts_with("After")) << "the first chapter is open";
    }
}

TEST_F(SeasonPassScreens, PremiumOfferClosesAfterALateApproval) {
    ASSERT_TRUE(season);
    Open();
    game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
    game.Tap("SeasonPassWindow/premiumButton");
    game.Tap("PremiumPopup/buyButton");
    game.Tap("ErrorPopUp/closeButton");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<PremiumPopup>());
    game.device->store.Approve();
    game.Run(2s);
    EXPECT_TRUE(season->Model().IsChapterPremiumUnlocked(0));
    EXPECT_FALSE(game.Shows<PremiumPopup>());
}

TEST_F(SeasonPassScreens, PremiumCanBeSoldOnlyWithExtraStages) {
    ASSERT_TRUE(season);
    Writable(game.backend.Player().Config().offerGroups["season_chapter_1"]).offers.RemoveAt(0);
    Open();
    game.device->store.nextAnswer = StoreAnswer::Paid;
    game.Tap("SeasonPassWindow/premiumButton");
    game.Tap("PremiumPopup/buyButton");
    game.Run(1s);
    EXPECT_TRUE(season->Model().IsChapterPremiumUnlocked(0));
    EXPECT_GT(season->Model().currentStageIndex, 0);
}

TEST(SeasonPassSale, PremiumWithoutAnyRewardIsNotSold) {
    const UtcTime end = NextRound("season_of_rust", std::chrono::sys_days(2026y / 1 / 25)).endsAt;
    for (const int reached : {0, 1}) {
        SCOPED_TRACE(reached);
        GameHost game{{.files = UnlockedPlayer(), .date = end - 1min, .acceptsCheats = true}};
        EnterWorkshop(game);
        const SeasonPassEventModel& season = FindSeason()->Model();
        const int first = season.EventContent()->FindStage(0, 0)->pointsToComplete;
        (void)Services().backend.ExecuteAction(AddSeasonPassPointsCheatAction(reached * first));
        game.device->store.nextAnswer = StoreAnswer::Paid;
        OfferSeasonPremiumAsync(0);
        game.Tap("PremiumPopup/buyButton");
        game.Run(1s);
        EXPECT_EQ(season.IsChapterPremiumUnlocked(0), reached > 0);
        EXPECT_EQ(game.device->store.nextAnswer.has_value(), reached == 0)
            << "the store must only be asked if premium can pay something";
        EXPECT_EQ(game.Tree().find(Translate("feature_season_pass_premium_too_late")) != std::string::npos,
                  reached == 0);
    }
}

// The player has continued on another device, and no message has reported the changes.
TEST_F(SeasonPassScreens, OpenScreensUpdateInANewSession) {
    ASSERT_TRUE(season);
    Open();
    game.Tap("SeasonPassWindow/reachButton");
    game.Run(500ms);
    ASSERT_EQ(game.Text("ReachLevelPopup/levelToReachText"), "Reach stage 1");
    SavedSeason().currentStageIndex = 2;
    Services().appState.onSessionStarted.Raise();
    game.Run(100ms);
    EXPECT_EQ(game.Text("ReachLevelPopup/levelToReachText"), "Reach stage 3");
    EXPECT_EQ(game.Text("SeasonPassWindow/stageText"), "Stage 3");
}

TEST_F(SeasonPassScreens, OpenWindowShowsANewChapter) {
    Open();
    auto& chapters = Writable(season->Content()).chapters;
    chapters.Add(chapters[0]);
    Services().gameConfigState.onGameConfigWasChanged.Raise();
    EXPECT_EQ(std::ssize(game.Find<SeasonPassWindow>()->FindAllBelow<SeasonPassTab>()), chapters.Size() + 1);
}

TEST_F(SeasonPassScreens, TooFewMissingPointsCannotBeBought) {
    const SeasonPassStage& stage = *season->Content().FindStage(0, 0);
    const AddSeasonPassPointsCheatAction allButOne(stage.pointsToComplete - 1);
    ASSERT_EQ(Services().backend.ExecuteAction(allButOne), ActionResult::Success);
    ASSERT_EQ(season->Content().PriceOfPoints(1).paid, 0);
    Open();
    game.Tap("SeasonPassWindow/reachButton");
    game.Tap("ReachLevelPopup/buyButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("ErrorPopUp/description"), Translate("feature_season_pass_reach_too_few"));
    EXPECT_EQ(season->Model().currentStageIndex, 0);
}

TEST_F(SeasonPassScreens, PointsOfAFinishedMissionAreExplainedAsReceived) {
    Open();
    for (auto& mission : SavedSeason().taskContainer->tasks) mission->progress = mission->TargetAmount();
    game.Tap("SeasonPassWindow/tabs/missions");
    game.Tap("mission/pointsButton");
    game.Run(500ms);
    EXPECT_TRUE(game.Text("ItemInfoPopupView/description").starts_with("You got "));
}

TEST_F(SeasonPassScreens, WorkshopCardShowsNewPointsAtOnce) {
    const auto isShown = [this](const std::string& progress) {
        return game.Tree().find(progress) != std::string::npos;
    };
    const int needed = season->Content().chapters[0]->stages[0]->pointsToComplete;
    ASSERT_TRUE(isShown(Format("Rust: 0/{0}", needed)));
    ASSERT_EQ(Services().backend.ExecuteAction(AddSeasonPassPointsCheatAction(30)), ActionResult::Success);
    game.Run(100ms);
    EXPECT_TRUE(isShown(Format("Rust: 30/{0}", needed)));

    SeasonPassEventModel& model = SavedSeason();
    auto& content = Writable(*model.EventContent());
    content.endlessChestId = {};
    model.currentChapterIndex = content.chapters.Size() - 1;
    model.currentStageIndex = content.StagesCount(model.currentChapterIndex);
    Services().appState.onSessionStarted.Raise();
    game.Run(100ms);
    const int last = content.chapters.Last()->stages.Last()->pointsToComplete;
    EXPECT_TRUE(isShown(Format(": {0}/{0}", last)));
}

TEST_F(SeasonPassScreens, FullChestIsMarkedInTheWorkshop) {
    ASSERT_TRUE(season);
    SavedSeason().endlessChestEarnedCount = 1;
    Services().appState.onSessionStarted.Raise();
    game.Run(100ms);
    EXPECT_TRUE(game.Get("hubMainMenuRightSidePanel/card").FindNode("badge/gift")->IsActive());
}

TEST_F(SeasonPassScreens, ChestAfterTheLastStageGivesItsRewards) {
    ASSERT_TRUE(season);
    Open();
    ASSERT_EQ(Services().backend.ExecuteAction(AddSeasonPassPointsCheatAction(10'000)), ActionResult::Success);
    ASSERT_GT(season->Model().endlessChestEarnedCount, 0);
    game.Run(1s);
    game.Find<SeasonPassWindow>()->FindAllBelow<SeasonPassTab>().at(1)->Click();
    game.Run(1s);
    game.Tap("SeasonPassWindow/endlessChest/infoButton"); // it covers a part of the card
    game.Run(1s);
    auto& chest = dynamic_cast<Button&>(game.Get("SeasonPassWindow/endlessChest/cardButton"));
    chest.Click();
    chest.Click();
    game.Run(2s);
    EXPECT_FALSE(Services().ui.IsTopWindow(UIId::SeasonPassWindow)) << "the contents of the chest must be shown";
    EXPECT_EQ(season->Model().endlessChestEarnedCount, 0);
    EXPECT_TRUE(season->Model().CanClaim({0, 0}, Track::Free)) << "only the chest was opened";
}

// A whole season in several visits, each of which may end at any moment. Together, the screens and the end of the
// season must give every reached reward exactly once.
struct WholeSeason : testing::TestWithParam<bool> {
    int Any(int count) { return static_cast<int>(random() % count); }
    int Coins(const List<Poly<PlayerReward>>& rewards) const { return AmountIn(rewards, coin); }
    template <class Play> void Visit(UtcTime date, const Play& play) {
        GameHost game{{.files = files, .date = date, .acceptsCheats = true}};
        const Subscription finished =
            Services().hub.Listen<SeasonPassSeasonFinishedMessage>([&](const SeasonPassSeasonFinishedMessage& message) {
                finalRewards.push_back(Coins(message.grantedRewards));
            });
        EnterWorkshop(game);
        play(game);
        files = FilesOf(game);
    }

    const CurrenciesType coin = GetParam() ? CurrenciesType::Vuvo : CurrenciesType::Vettle;
    std::mt19937 random{GetParam() ? 7u : 3u};
    MemoryFiles files = UnlockedPlayer();
    const Round round = NextRound("season_of_rust", std::chrono::sys_days(2026y / 1 / 25));
    std::vector<int> finalRewards;
};

TEST_P(WholeSeason, GivesEachRewardOnce) {
    const int visits = GetTestOption("VETTLE_RUNS", 3); // more visits find more
    int got = 0, reached = 0;
    for (int visit = 0; visit < visits; ++visit)
        Visit(round.startsAt + 9h + (round.endsAt - round.startsAt - 48h) * visit / visits, [&](GameHost& game) {
            SCOPED_TRACE(visit);
            const SeasonPassEventController* const season = FindSeason();
            ASSERT_TRUE(season && season->Model().welcomeScreenShown);
            (void)Services().backend.ExecuteAction(AddSeasonPassPointsCheatAction(Any(6000 / visits)));
            Services().ui.OpenWindowWithLoadingScreenAsync<SeasonPassWindow>(
                {.parameter = SeasonPassWindowParameters{season->id}});
            game.Run(2s);
            const auto coins = [&] { return Services().backend.Player().Currencies().GetAmount(coin); };
            const int before = coins();
            if (GetParam() && visit == 1)
                for (int chapter = 0; chapter < 2; ++chapter) Grant(game, {SeasonPassPremiumReward(chapter, 0)});
            for (int taps = Any(24); taps > 0; --taps) {
                const auto sets = game.engine.stage.Root().FindAllBelow<SeasonPassRewardsView>();
                if (sets.empty() || !game.Shows<SeasonPassWindow>()) break;
                sets[Any(static_cast<int>(sets.size()))]->clicked.Raise();
                game.Run(Any(900) * 1ms);
                if (Any(3)) PressAway(game);
            }
            got += coins() - before;
            reached = 0;
            const SeasonPassEventModel& model = season->Model();
            for (int chapter = 0; chapter < 2; ++chapter)
                for (int stage = 0; stage < season->Content().StagesCount(chapter); ++stage)
                    for (const Track track : {Track::Free, Track::Premium})
                        if (model.IsReached({chapter, stage}) &&
                            (track == Track::Free || model.IsChapterPremiumUnlocked(chapter)))
                            reached += Coins(model.RewardsOf({chapter, stage}, track));
        });
    // With premium, the player returns during the review phase; without it, long afterwards.
    const UtcTime end = round.endsAt + (GetParam() ? 9h : 24h * 43);
    Visit(end, [](GameHost&) {});
    ASSERT_EQ(finalRewards.size(), 1);
    EXPECT_GT(reached, 0);
    EXPECT_EQ(got + finalRewards[0], reached);
    Visit(end + 24h, [](GameHost&) {});
    EXPECT_EQ(finalRewards.size(), 1);
}

INSTANTIATE_TEST_SUITE_P(Premium, WholeSeason, testing::Bool());

} // namespace
} // namespace vettle
