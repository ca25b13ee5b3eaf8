#include "App/GameHost.h"
#include "Features/Battle/BattlePopups.h"
#include "Features/League/LeagueSeasonPopups.h"
#include "Features/League/TournamentBattleHudWindow.h"
#include "Features/League/TournamentBattleResultWindow.h"
#include "Features/League/TournamentHUD.h"
#include "Features/League/TournamentMatchmakingWindow.h"
#include "Features/League/TournamentSelectionRobotWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/League/TournamentService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/UnreadableTexts.h"
#include "Tests/Support/AreApart.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct LeagueScreensTest : testing::Test {
    explicit LeagueScreensTest(UtcTime date = Season().startsAt + 24h)
        : game({.files = UnlockedPlayer(), .date = date, .acceptsCheats = true}) {}

    static Round Season() { return NextLeagueSeason(std::chrono::sys_days(2026y / 2 / 15)); }
    void WaitForSeasonPopup() { // Closes other pop-ups until the league announces the new season.
        game.RunUntil([&] { return game.Shows<TournamentSeasonStartedPopup>() || (PressAway(game) && false); }, 20s);
    }
    void Enter() {
        WaitForSeasonPopup();
        game.Tap("TournamentSeasonStartedPopup/toTournamentButton");
        game.Tap("TournamentInfoPopup/closeButton");
        game.Run(1s);
    }
    void ChooseOpponent() {
        game.Tap("TournamentHUD/matchMakingButton");
        game.RunUntil([&] { return game.Shows<TournamentMatchmakingWindow>(); }, 5s);
        game.Run(2s);
        game.Tap("TournamentMatchmakingWindow/enemyItems/2");
        game.Tap("TournamentMatchmakingWindow/battleButton");
        game.RunUntil([&] { return game.Shows<TournamentSelectionRobotWindow>(); }, 20s);
    }
    bool IsInLeague() const { return game.Shows<TournamentHUD>() && !game.Shows<TournamentMatchmakingWindow>(); }

    static TournamentDivisionClientState& State() {
        return *const_cast<PlayerModel&>(Services().backend.Player()).TournamentState();
    }
    static int Cups() { return Services().tournament.FindParticipant()->playerContribution->score; }
    static int Balance(CurrenciesType type) { return Services().backend.Player().Currencies().GetAmount(type); }

    GameHost game;
};

TEST_F(LeagueScreensTest, HasNoMusicAfterTheShopEither) {
    Enter();
    const AudioSource& music = *Services().audio.GetMusicSource();
    EXPECT_FALSE(music.IsPlaying());
    OpenShop({.source = "Test"});
    game.Run(3s);
    EXPECT_TRUE(music.IsPlaying());
    game.Tap("ShopWindow/closeButton");
    game.Run(3s);
    EXPECT_FALSE(music.IsPlaying());
    game.Tap("TournamentHUD/closeButton");
    game.Run(3s);
    EXPECT_TRUE(music.IsPlaying());
}

TEST_F(LeagueScreensTest, AttackLeadsBackToTheLeague) {
    Enter();
    EXPECT_EQ(game.Text("TournamentHUD/board/cupsText"), std::to_string(Cups()));
    const int free = State().battleAccess->currentFreeBattles;

    ChooseOpponent();
    EXPECT_EQ(State().battleAccess->currentFreeBattles, free) << "the price is due when the fight starts";
    game.Tap("TournamentSelectionRobotWindow/backButton"); // the player can still go back
    game.Tap("LeaveBattlePopUp/retreatButton");
    game.RunUntil([&] { return IsInLeague(); }, 20s);

    ChooseOpponent();
    game.Tap("TournamentSelectionRobotWindow/skipBattleButton");
    game.Tap("TournamentBattleResultWindow/continueButton");
    game.RunUntil([&] { return IsInLeague(); }, 20s);
    game.Run(1s);
    EXPECT_EQ(State().battleAccess->currentFreeBattles, free - 1);
    const TournamentDailyStreak& streak = *State().dailyStreak;
    EXPECT_GT(streak.collectedPoints, 0);
    EXPECT_EQ(game.Text("dailyStreakView/progress/progressBarText"),
              std::to_string(streak.collectedPoints) + "/" + std::to_string(streak.info->pointsToReward));
    EXPECT_FALSE(Stage::Current().FindActive("dailyStreakView/claimButton"));
    EXPECT_EQ(game.Text("TournamentHUD/board/cupsText"), std::to_string(Cups()));
    game.Tap("TournamentHUD/journalButton");
    EXPECT_EQ(game.Text("journal/list/viewport/content/item/nameText"),
              State().battleJournal->journal.Peek()->enemyAvatar->displayName.String());

    game.engine.input.PressKey(Key::Back); // the rewards appear in the workshop, which has a currency bar
    game.Run(5s);
    EXPECT_TRUE(game.Shows<WorkshopHUD>() && !game.Shows<TournamentHUD>()) << game.Tree();
    EXPECT_EQ(game.Text("WorkshopHUD/currencyComponent/currencyContaines/0/valueText"),
              FormattedAmount(Balance(CurrenciesType::Vettle)));
}

TEST_F(LeagueScreensTest, ChoiceOfOpponentsShowsTheBalanceForEachPrice) {
    Enter();
    game.Tap("TournamentHUD/matchMakingButton");
    game.RunUntil([&] { return game.Shows<TournamentMatchmakingWindow>(); }, 5s);
    const auto& bar = *game.Get("TournamentMatchmakingWindow/currencyComponent").Find<UICurrencyComponent>();
    for (const auto* price : {&State().matchmakingRefreshes->refreshPrice, &State().battleAccess->battlePrice})
        EXPECT_TRUE(bar.IsActive((*price)->currencyType)) << ToName((*price)->currencyType);
}

TEST_F(LeagueScreensTest, EachOfferedOpponentHasACard) {
    Enter();
    for (const int offered : {3, 8}) {
        State().matchmaking->targetEnemiesAmount = offered;
        game.Tap("TournamentHUD/matchMakingButton");
        game.Run(1s);
        const Node& cards = game.Get("TournamentMatchmakingWindow/enemyItems");
        EXPECT_EQ(cards.ChildCount(), offered);
        game.SavePicture("build/Pictures/league-offers-" + std::to_string(offered) + ".png");
        game.Tap("TournamentMatchmakingWindow/closeButton");
        game.Run(1s);
    }
}

TEST_F(LeagueScreensTest, OpponentListShowsTheCupsOfTheFight) {
    Enter();
    game.Tap("TournamentHUD/matchMakingButton");
    game.Run(2s);
    game.SavePicture("build/Pictures/league-worth.png");
    const std::string win = game.Text("TournamentMatchmakingWindow/winText");
    const std::string loss = game.Text("TournamentMatchmakingWindow/loseText");
    game.Tap("TournamentMatchmakingWindow/enemyItems/2");
    game.Tap("TournamentMatchmakingWindow/battleButton");
    game.RunUntil([&] { return game.Shows<TournamentSelectionRobotWindow>(); }, 20s);
    const TournamentLeagueScoringInfo& worth = *State().activeBattle->possibleRewards->scoringInfo;
    EXPECT_EQ(win, "+" + std::to_string(worth.scoreForWin));
    EXPECT_EQ(loss, std::to_string(worth.scoreForLose));
}

TEST_F(LeagueScreensTest, AttackOnThePlayerIsMarkedUntilTheJournalOpens) {
    Enter();
    game.Tap("TournamentHUD/closeButton");
    SleepFor(game, 48h);
    game.Run(5s);
    const auto open = [this] {
        Services().popups.TerminateAll();
        Services().ui.OpenWindowWithLoadingScreenAsync<TournamentHUD>();
        game.Run(1s);
    };
    const auto isNews = [this] {
        return game.engine.stage.FindActive("TournamentHUD/notificationContainer") != nullptr;
    };
    for (int visit = 0; visit < 2; ++visit) {
        open();
        EXPECT_TRUE(isNews()) << "opening the league does not mark the journal as read";
        game.SetFault("loss:+ConnectionLost*1");
        game.Run(3s);
        EXPECT_TRUE(isNews()) << "a new session does not mark the journal as read";
        game.Tap("TournamentHUD/closeButton");
        game.Run(1s);
    }
    open();
    game.Tap("TournamentHUD/journalButton");
    game.Tap("TournamentHUD/leaderboardButton");
    EXPECT_FALSE(isNews());
}

TEST_F(LeagueScreensTest, ResultExplainsHowTheFightEnded) {
    Enter();
    ChooseOpponent();
    Services().ui.OpenWindowWithLoadingScreenAsync<TournamentBattleResultWindow>(
        {.parameter = BattleResultParameters{.isOutOfMoves = true}, .uiId = UIId::TournamentVictoryWindow});
    game.Run(2s);
    game.SavePicture("build/Pictures/league-out-of-moves.png");
    EXPECT_EQ(game.Text("TournamentBattleResultWindow/reasonText"), Translate("league_moves_out_victory"));
    EXPECT_FALSE(game.engine.stage.FindActive("TournamentBattleResultWindow/hintText")) << "advice on a victory";

    Services().ui.CloseWindow(UIId::TournamentVictoryWindow);
    Services().ui.OpenWindowWithLoadingScreenAsync<TournamentBattleResultWindow>(
        {.parameter = BattleResultParameters{.rewards = {CurrencyReward(CurrenciesType::Vettle, 350)}},
         .uiId = UIId::TournamentDefeatWindow});
    game.Run(4s);
    EXPECT_TRUE(game.engine.stage.FindActive("TournamentBattleResultWindow/hintText"));
    EXPECT_THAT(UnreadableTexts(game.engine.stage), testing::IsEmpty());
}

TEST_F(LeagueScreensTest, PriceLeavesRoomForTheClockBesideIt) {
    Enter();
    State().matchmakingRefreshes->currentFreeRefreshes = 0;
    game.Tap("TournamentHUD/matchMakingButton");
    game.Run(1s);
    EXPECT_TRUE(AreApart(game.Get("refreshButton/priceText"), game.Get("refreshButton/clock")));
}

TEST_F(LeagueScreensTest, RapidTapsRefreshTheOpponentsOnce) {
    Enter();
    game.Tap("TournamentHUD/matchMakingButton");
    game.Run(2s);
    const int free = State().matchmakingRefreshes->currentFreeRefreshes;
    TapRepeatedly(game, "TournamentMatchmakingWindow/refreshButton");
    EXPECT_EQ(State().matchmakingRefreshes->currentFreeRefreshes, free - 1);
}

TEST_F(LeagueScreensTest, ShortConnectionLossKeepsTheWindowOpen) {
    Enter();
    game.Tap("TournamentHUD/matchMakingButton");
    game.Run(2s);
    game.Tap("TournamentMatchmakingWindow/enemyItems/2");
    game.SetFault("late:2000");
    game.Tap("TournamentMatchmakingWindow/battleButton");
    game.SetFault("loss:+ConnectionLost*1"); // the answer never arrives
    game.Run(5s);
    game.SetFault("-late");
    game.Tap("TournamentMatchmakingWindow/battleButton");
    game.RunUntil([&] { return game.Shows<TournamentSelectionRobotWindow>(); }, 20s);
}

TEST_F(LeagueScreensTest, ResultShowsOnlyPointsThatTheStreakAccepts) {
    Enter();
    const int almostFull = State().dailyStreak->info->pointsToReward - 1;
    ASSERT_EQ(Services().backend.ExecuteAction(AddTournamentDailyStreakPointsCheatAction(almostFull)),
              ActionResult::Success);
    for (const int taken : {1, 0}) {
        ChooseOpponent();
        game.Tap("TournamentSelectionRobotWindow/skipBattleButton");
        game.Run(2s);
        std::string shown = "0";
        for (const auto* cell : game.Find<TournamentBattleResultWindow>()->FindAllBelow<RewardItemViewBase>())
            if (cell->GetLocalizedName() == Translate("league_streak_points"))
                shown = game.Text(cell->Path() + "/amount");
        EXPECT_EQ(shown, std::to_string(taken));
        game.Tap("TournamentBattleResultWindow/continueButton");
        game.RunUntil([&] { return IsInLeague(); }, 20s);
    }
}

TEST_F(LeagueScreensTest, RewardOfAnEarlierDayAsksToBeClaimedFirst) {
    Enter();
    const std::string today = game.Text("dailyStreakView/title");
    ASSERT_EQ(Services().backend.ExecuteAction(ResetTournamentDailyStreakCheatAction(true)), ActionResult::Success);
    game.Run(1s);
    EXPECT_NE(game.Text("dailyStreakView/title"), today) << "today's battles bring no points until then";
    game.Tap("dailyStreakView/claimButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("dailyStreakView/title"), today);
}

TEST_F(LeagueScreensTest, LeavingTheFightCountsAsADefeat) {
    Enter();
    ChooseOpponent();
    game.Tap("TournamentSelectionRobotWindow/confirmSelectionButton");
    game.Tap("TournamentBattleHudWindow/pauseButton");
    game.Tap("LeaveBattlePopUp/retreatButton");
    game.RunUntil([this] { return game.Shows<TournamentBattleResultWindow>(); }, 20s);
    EXPECT_THAT(game.Text("TournamentBattleResultWindow/hintText"), testing::HasSubstr("choose a weaker opponent"));
    game.Tap("TournamentBattleResultWindow/continueButton");
    game.RunUntil([&] { return IsInLeague(); }, 20s);
    game.Run(1s);
    ASSERT_EQ(State().battleJournal->journal.Size(), 1);
    EXPECT_FALSE(State().battleJournal->journal.Peek()->isPlayerWinner);
}

TEST_F(LeagueScreensTest, DefenceSquadIsSavedAndPublished) {
    Enter();
    game.Tap("TournamentHUD/defenceModeButton");
    game.RunUntil([&] { return game.Shows<TournamentDefenceSelectionRobotWindow>(); }, 20s);
    const int before = State().defenceSquad->robots.Size();
    game.Tap("robotListPanel/robot"); // removes this robot
    game.Tap("robotListPanel/doneButton");
    game.RunUntil([&] { return IsInLeague(); }, 20s);
    EXPECT_EQ(State().defenceSquad->robots.Size(), before - 1);
    const auto known = [] { return Services().tournament.FindParticipant()->playerAvatar->squadData->robots.Size(); };
    game.RunUntil([&] { return known() == before - 1; }, 3s);

    game.Tap("TournamentHUD/defenceModeButton");
    game.RunUntil([&] { return std::ssize(Services().robots.selectedRobots) == before - 1; }, 20s);
    const RobotContainers robots = Services().robots.GetRobotContainers();
    EXPECT_EQ(std::ranges::count(robots, true, &RobotContainer::isInSquad), before - 1) << "the others have no bonus";
}

TEST_F(LeagueScreensTest, NewRobotReplacesADefenderThatWasTakenApart) {
    EnterWorkshop(game);
    const Text gone = State().defenceSquad->robots[0];
    ASSERT_EQ(Services().robots.TryRemoveRobot(gone), ActionResult::Success);
    game.Tap("WorkshopHUD/squadButton");
    game.Tap("SquadWindow/createRobotButton");
    game.Tap("RobotWindow/equipButton");
    game.RunUntil([&] { return State().defenceSquad->robots.Size() == 3; }, 10s);
    EXPECT_TRUE(State().defenceSquad->robots.Contains(Services().robots.GetCurrentRobotId()));
}

TEST(LeagueDefenders, AreCompleteAfterTheStart) {
    MemoryFiles files;
    {
        GameHost game{{.files = UnlockedPlayer()}};
        EnterWorkshop(game);
        EXPECT_TRUE(Services().tournament.TryConsumeFirstInfoPopupOpen()); // the player has visited the league
        ASSERT_EQ(Services().backend.ExecuteAction(SetTournamentDefenceSquadAction({"Clod"})), ActionResult::Success);
        files = FilesOf(game);
    }
    GameHost game{{.files = files}};
    EnterWorkshop(game);
    EXPECT_EQ(Services().tournament.State()->defenceSquad->robots, (List<Text>{"Clod", "Scrapjaw", "Puddle"}));
}

TEST(LeagueDefenders, AreTheSquadUntilTheFirstVisit) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    ASSERT_EQ(Services().squads.RemoveRobotFromSquad("Scrapjaw", 0), ActionResult::Success); // the player's first robot
    ASSERT_EQ(Services().squads.RemoveRobotFromSquad("Clod", 0), ActionResult::Success);
    ASSERT_EQ(Services().squads.AddRobotToSquad("Clod", 0, 0), ActionResult::Success);
    TournamentFeatureUnlockReward league;
    league.isTournamentUnlock = true;
    Grant(game, {league});
    game.Run(1s);
    const List<Text> squadFirst = {"Clod", "Puddle", "Scrapjaw"};
    EXPECT_EQ(Services().tournament.State()->defenceSquad->robots, squadFirst);
    EXPECT_TRUE(Services().tournament.TryConsumeFirstInfoPopupOpen()); // from now on, the player can choose
    ASSERT_EQ(Services().squads.RemoveRobotFromSquad("Puddle", 0), ActionResult::Success);
    EXPECT_EQ(Services().tournament.State()->defenceSquad->robots, squadFirst);
}

TEST_F(LeagueScreensTest, ListOfAllRobotsMarksANewDefender) {
    EnterWorkshop(game);
    ASSERT_EQ(Services().robots.TryRemoveRobot(State().defenceSquad->robots[0]), ActionResult::Success);
    Services().ui.OpenWindow(UIId::RosterWindow);
    game.Tap("RosterWindow/createRobotButton");
    game.Tap("RobotWindow/equipButton");
    game.Tap("RobotBirthPopup/welcomeButton");
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    int marked = 0;
    for (const Node* const card : game.Get("RosterWindow/list/content").Children())
        marked += card->FindNode("defenceHolder")->IsActive();
    EXPECT_EQ(marked, 3);
}

TEST_F(LeagueScreensTest, FirstVisitGivesARewardAndThenShowsTheRules) {
    WaitForSeasonPopup();
    game.Tap("TournamentSeasonStartedPopup/closeButton");
    const InitialCurrency& gift = *Services().backend.Player().Config().globalOptions->featureUnlockTutorialReward;
    const int vuvo = Balance(gift.currency);
    Services().popups.TerminateAll();
    Services().ui.OpenWindowWithLoadingScreenAsync<TournamentHUD>({.parameter = TournamentHUDParameters{true}});
    game.Run(3s);
    EXPECT_EQ(Balance(gift.currency), vuvo + gift.amount);
    EXPECT_FALSE(game.Shows<TournamentInfoPopup>()) << "the rules wait for the reward";
    game.TapAt({1850, 500});
    game.RunUntil([&] { return game.Shows<TournamentInfoPopup>(); }, 10s);
}

struct SeasonsEndTest : LeagueScreensTest {
    // A boss is announced on the same day.
    SeasonsEndTest()
        : LeagueScreensTest(NextRound("giga_press", std::chrono::sys_days(2026y / 1 / 12)).startsAt + 1h) {}

    static int Reward() {
        return LeagueReward(State().historicalDivisions[0]->leaderboardPlacementIndex + 1, CurrenciesType::Vuvo);
    }
};

TEST_F(SeasonsEndTest, TwoPressesClaimTheRewardOnce) {
    game.RunUntil([&] { return game.Shows<TournamentSeasonEndedPopup>(); }, 20s);
    game.Run(1s);
    const int vuvo = Balance(CurrenciesType::Vuvo);
    const auto& season = State().historicalDivisions[0];
    auto* const popup = game.Find<TournamentSeasonEndedPopup>();
    auto& claim = dynamic_cast<Button&>(game.Get("TournamentSeasonEndedPopup/claimButton"));
    ASSERT_TRUE(popup);
    const Node& gift = *game.Get("WorkshopHUD/gameModeHubEntryPointView").FindNode("gift");
    EXPECT_TRUE(gift.IsActiveSelf());
    claim.Click();
    claim.Click();
    game.Run(2s);
    EXPECT_FALSE(gift.IsActiveSelf()) << "the \"Battle\" button still shows a reward";
    EXPECT_TRUE(season->TournamentRewards()->isClaimed);
    EXPECT_EQ(Balance(CurrenciesType::Vuvo), vuvo + Reward());
    EXPECT_EQ(Services().tournament.FindUnclaimedReward(), nullptr);
}

TEST_F(SeasonsEndTest, FirstThreePlacesShowTheirCups) {
    game.RunUntil([&] { return game.Shows<TournamentSeasonEndedPopup>(); }, 20s);
    EXPECT_EQ(game.engine.stage.FindActive("TournamentSeasonEndedPopup/cup"), nullptr) << "a low place has no cup";
    const std::vector<std::string> cups{"trophy legendary", "trophy common", "trophy bronze"};
    for (int index = 0; index < 3; ++index) {
        Services().popups.TerminateAll();
        game.Run(1s);
        TournamentPlayerDivisionHistoryEntry season = *State().historicalDivisions[0];
        season.leaderboardPlacementIndex = index;
        const Owned<TournamentPlayerDivisionHistoryEntry> shown(season);
        Services().popups.EnqueueFirst<TournamentSeasonEndedPopup>({shown});
        game.Run(3s);
        game.SavePicture("build/Pictures/league-cup-" + std::to_string(index + 1) + ".png");
        EXPECT_EQ(dynamic_cast<Image&>(game.Get("TournamentSeasonEndedPopup/cup")).sprite, cups[index]);
    }
}

TEST_F(SeasonsEndTest, ClaimWithoutAConnectionCanBeRepeated) {
    game.RunUntil([&] { return game.Shows<TournamentSeasonEndedPopup>(); }, 20s);
    game.Run(1s);
    const int vuvo = Balance(CurrenciesType::Vuvo);
    game.SetFault("loss:ConnectionLost*1");
    game.RunUntil([&] { return !game.backend.Connection().IsConnected(); }, 1s);
    dynamic_cast<Button&>(game.Get("TournamentSeasonEndedPopup/claimButton")).Click();
    game.Run(500ms);
    EXPECT_FALSE(game.Shows<TournamentSeasonEndedPopup>());
    EXPECT_FALSE(game.Shows<ScrollRewardsTransparentWindow>()) << game.Tree();
    EXPECT_EQ(Balance(CurrenciesType::Vuvo), vuvo);
    game.SavePicture("build/Pictures/league-claim-lost.png");
    game.Tap("ErrorPopUp/closeButton");
    game.RunUntil([&] { return game.Shows<TournamentSeasonEndedPopup>(); }, 30s);
    game.Tap("TournamentSeasonEndedPopup/claimButton");
    game.Run(1s);
    EXPECT_EQ(Balance(CurrenciesType::Vuvo), vuvo + Reward());
}

TEST_F(SeasonsEndTest, OtherPopupsAppearWhenTheSeasonsPopupFails) {
    const CapturedLog log;
    game.engine.catalogue.Add("TournamentSeasonEndedPopup", typeid(Node),
                              []() -> std::shared_ptr<const LoadedAsset> { throw std::runtime_error("damaged"); });
    const auto isNextTold = [&] { return game.engine.stage.FindActive("WelcomePopup") != nullptr; };
    game.RunUntil([&] { return isNextTold() || (PressAway(game) && false); }, 30s);
    EXPECT_TRUE(isNextTold());
    EXPECT_TRUE(Services().tournament.FindUnclaimedReward()) << "the reward must stay available";
}

// The season ends while the player uses the league.
struct LastMinuteTest : LeagueScreensTest {
    LastMinuteTest() : LeagueScreensTest(Season().endsAt - 1min) {}

    void SleepUntilNextSeason() {
        const Duration pause = NextLeagueSeason(Season().endsAt).startsAt - Season().endsAt;
        game.SetFault(Format("clock:{0}*1", std::chrono::ceil<std::chrono::seconds>(pause + 1h).count()));
    }

    void BeginFight() {
        ChooseOpponent();
        game.Tap("TournamentSelectionRobotWindow/confirmSelectionButton");
        game.RunUntil([&] { return game.Shows<TournamentBattleHudWindow>(); }, 20s);
        game.Run(3s);
    }
    void WaitForEnd() {
        game.RunUntil([&] { return Services().tournament.EventState() != TournamentEventState::Active; }, 90s);
        game.Run(2s);
    }
    void ExpectRewardInWorkshop() {
        for (int look = 0; look < 30 && !game.Shows<TournamentSeasonEndedPopup>(); ++look) {
            game.Run(1s);
            const Node* const other = game.engine.stage.FindActive("Popup/closeButton");
            if (other && game.IsInReach(*other)) game.Tap(*other);
        }
        game.Tap("TournamentSeasonEndedPopup/claimButton");
        game.Run(2s);
        EXPECT_EQ(Services().tournament.FindUnclaimedReward(), nullptr);
    }
};

TEST_F(LastMinuteTest, LeagueClosesAndTheRewardAppears) {
    Enter();
    WaitForEnd();
    EXPECT_FALSE(game.Shows<TournamentHUD>());
    ExpectRewardInWorkshop();
}

TEST_F(LastMinuteTest, NothingIsPromisedForTheTimeAfterTheSeason) {
    Enter();
    EXPECT_EQ(game.Text("dailyStreakView/durationLeftTimer"), game.Text("TournamentHUD/board/leagueTimer"));
    game.Tap("TournamentHUD/matchMakingButton");
    while (State().matchmakingRefreshes->currentFreeRefreshes > 0) {
        game.Run(2s);
        game.Tap("TournamentMatchmakingWindow/refreshButton");
    }
    game.Run(1s);
    EXPECT_TRUE(game.engine.stage.FindActive("TournamentMatchmakingWindow/refreshButton/priceView"));
    EXPECT_FALSE(game.engine.stage.FindActive("TournamentMatchmakingWindow/refreshButton/countdown"));
}

TEST_F(LastMinuteTest, ResultShowsCupsOnlyIfTheyCount) {
    Enter();
    for (const bool isInTime : {true, false}) {
        SCOPED_TRACE(isInTime);
        BeginFight();
        if (!isInTime) WaitForEnd();
        Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Victory);
        game.Run(3s);
        const auto cells = game.Find<TournamentBattleResultWindow>()->FindAllBelow<RewardItemViewBase>();
        const auto isOfCups = [](const auto* cell) { return cell->GetLocalizedName() == Translate("league_cups"); };
        EXPECT_EQ(std::ranges::any_of(cells, isOfCups), isInTime);
        EXPECT_EQ(!game.engine.stage.FindActive("TournamentBattleResultWindow/noCupsText"), isInTime);
        game.SavePicture(Format("build/Pictures/league-cups-{0}.png", isInTime));
        game.Tap("TournamentBattleResultWindow/continueButton");
        if (isInTime) game.RunUntil([&] { return IsInLeague(); }, 20s);
    }
    ExpectRewardInWorkshop();
}

TEST_F(LastMinuteTest, RobotSelectionClosesWithAMessage) {
    Enter();
    const int free = State().battleAccess->currentFreeBattles;
    ChooseOpponent();
    game.Tap("TournamentSelectionRobotWindow/backButton");
    game.RunUntil([&] { return game.Shows<LeaveBattlePopUp>(); }, 1s);
    WaitForEnd();
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 20s);
    game.Run(1s);
    EXPECT_FALSE(game.Shows<LeaveBattlePopUp>());
    EXPECT_EQ(game.Text("ErrorPopUp/description"), Translate("league_season_over_before_fight"));
    EXPECT_EQ(State().battleAccess->currentFreeBattles, free);
    ExpectRewardInWorkshop();
}

TEST_F(LastMinuteTest, OpponentsOfTheLastSeasonCannotBeAttacked) {
    Enter();
    ChooseOpponent();
    SleepUntilNextSeason();
    game.Run(5s);
    EXPECT_FALSE(game.Shows<TournamentSelectionRobotWindow>());
    game.Tap("ErrorPopUp/closeButton");
    game.RunUntil([&] { return IsInLeague(); }, 20s);
}

TEST_F(LastMinuteTest, FightIsLostWhenThePlayerIsAwayTooLong) {
    Enter();
    BeginFight();
    const std::string opponent = game.Text("TournamentBattleHudWindow/enemyNameText");
    SleepUntilNextSeason();
    game.Run(5s);
    EXPECT_EQ(game.Text("TournamentBattleResultWindow/enemyName"), opponent);
    EXPECT_EQ(game.Text("TournamentBattleResultWindow/reasonText"), Translate("league_away_defeat"));
    game.SavePicture("build/Pictures/league-away.png");
}

} // namespace
} // namespace vettle
