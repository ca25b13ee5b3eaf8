#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Features/Hub/HubComposition.h"
#include "Features/LiveEvents/BossFight/BossFightResultWindow.h"
#include "Features/LiveEvents/BossFight/BossFightRun.h"
#include "Features/LiveEvents/BossFight/BossFightScreens.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Features/LiveEvents/BossFight/BossFightWindow.h"
#include "Features/LiveEvents/DayByDay/DayByDayEvent.h"
#include "Features/LiveEvents/DayByDay/DayByDayWindow.h"
#include "Features/LiveEvents/EventPopups.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Input.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "Tests/Support/AreApart.h"
#include "Tests/Support/Writable.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/PremiumPopup.h"
#include "UI/PopUps/WelcomePopup.h"
#include "UI/Rewards/MailPopups.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Shortage/NotEnoughResourcesPopup.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

Round GigaPressRound() {
    static const Round round = NextRound("giga_press", std::chrono::sys_days(2026y / 1 / 1));
    return round;
}
UtcTime SecondDay() { return GigaPressRound().startsAt + 24h; } // no other boss event has started yet
UtcTime EndOfSeason() { return FindSeason()->Model().schedule->EnabledEndTime().ToChrono(); }

class EventsGame : public GameHost {
public:
    explicit EventsGame(UtcTime date, MemoryFiles files = UnlockedPlayer(), const std::string& missing = {},
                        std::function<LoadedConfig()> loadConfig = &LoadGameConfig)
        : GameHost(
              {.files = std::move(files), .date = date, .acceptsCheats = true, .loadConfig = std::move(loadConfig)}) {
        if (!missing.empty()) engine.catalogue.SimulateFault(missing, {.fails = true});
        RunUntil([this] { return Shows<WorkshopHUD>(); }, 30s);
        Run(2s);
    }
    template <class Handler> Handler& Of() { return Services().liveEvents.GetEventHandler<Handler>(); }
    std::vector<std::string> Cards(HubPresentableType place) {
        std::vector<std::string> titles;
        for (const HubEntryKind& kind : Services().hubs.kinds[place])
            for (const HubEntry& entry : kind.list(place)) titles.push_back(entry.read().title);
        return titles;
    }
    void OpenBossFight() {
        Services().popups.TerminateAll();
        GoToBossFight(Of<BossFightEventHandler>().GetActiveEvents().at(0)->id, "test");
        RunUntil([this] { return Shows<BossFightWindow>(); }, 30s);
        Run(3s);
        Services().popups.TerminateAll(); // closes the explanation of the event
        Run(100ms);
    }
    void EnterFight() {
        OpenBossFight();
        for (const char* const step :
             {"BossFightWindow/challengeButton", "BossFightSelectionRobotWindow/confirmSelectionButton"}) {
            Tap(step);
            Run(4s);
        }
    }
    int Vettle() { return backend.Player().Currencies().GetAmount(CurrenciesType::Vettle); }
    MemoryFiles Close() {
        engine.loop.application.quitting.Raise();
        return FilesOf(*this);
    }
};

// The game's tables with another first boss.
std::function<LoadedConfig()> ChangeBoss(const std::function<void(BossFightEventContent&)>& change) {
    return [change] {
        LoadedConfig config = LoadGameConfig();
        const auto& bosses = dynamic_cast<const ServerGameConfig&>(*config.server).bossFightTemplates;
        change(Writable(*bosses["giga_press"].content));
        return config;
    };
}

TEST(FirstWeek, ShowsItsFirstPopupOnceAndPaysUnclaimedRewards) {
    using enum HubPresentableType;
    const DayByDayMilestoneConfig& first = *GetDayByDayContent("first_week").milestones[0];
    const UtcTime end = SecondDay() + GetDayByDayContent("first_week").userRelativeEventDuration.ToChrono();
    MemoryFiles files;
    int vettle = 0;
    {
        EventsGame day(SecondDay(), UnlockedPlayerWithNews());
        EXPECT_TRUE(WaitForPopup(day, "WelcomePopup", "First Week"));
        day.Tap("WelcomePopup/closeButton");
        day.Run(1s);
        EXPECT_FALSE(WaitForPopup(day, "WelcomePopup", "First Week"));
        EXPECT_EQ(std::ranges::count(day.Cards(MainMenuRightSidePanel), "First Week"), 1);
        EXPECT_EQ(
            day.backend.ExecuteAction(AddTLEDayByDayXPCheatAction(first.rewardAmountRequiredForClaim, "first_week")),
            ActionResult::Success);
        vettle = day.Vettle();
        files = day.Close();
    }
    {
        EventsGame over(end + 24h * 3, files);
        EXPECT_EQ(std::ranges::count(over.Cards(EventHubWindow), "First Week"), 0);
        EXPECT_TRUE(WaitForPopup(over, "EventEndPopup", "First Week"));
        EXPECT_GE(over.Vettle(), vettle + AmountIn(first.rewards, CurrenciesType::Vettle));
        EXPECT_FALSE(over.Of<DayByDayEventHandler>().FindEndPopup());
        EnterWorkshop(over);
        files = over.Close();
    }
    EventsGame later(end + 24h * 4, files);
    EXPECT_FALSE(WaitForPopup(later, "EventEndPopup", "First Week"));
}

TEST(FirstWeek, ShowsNewOffersWhenTheTabOpensAgain) {
    EventsGame game(SecondDay());
    OpenDayByDayWindow(game.Of<DayByDayEventHandler>().GetActiveEvents().at(0)->id, "test");
    game.Run(2s);
    Services().popups.TerminateAll(); // closes the explanation of the event
    game.Tap("DayByDayWindow/tab_specials");
    const auto& groups = game.backend.Player().Config().offerGroups;
    Writable(groups["daily_gift"]).placement = groups["week_1"].placement;
    game.Tap("DayByDayWindow/tab_tasks");
    game.Tap("DayByDayWindow/tab_specials");
    EXPECT_TRUE(game.engine.stage.FindActive("Offer_daily_gift"));
}

TEST(BigCleanup, RemindsOfItsNextChapterUntilItIsOver) {
    const Round week = NextRound("big_cleanup", SecondDay());
    MemoryFiles files = UnlockedPlayer();
    for (const auto& [date, reminders] : {std::pair(week.startsAt + 24h, 1), std::pair(week.endsAt + 10h, 0)}) {
        EventsGame game(date, std::move(files));
        game.engine.loop.application.focusChanged.Raise(false);
        EXPECT_EQ(std::ranges::count(game.device->notifications.scheduled | std::views::values,
                                     Translate("push_chapter_title"), &Notification::title),
                  reminders);
        files = game.Close();
    }
}

TEST(BossFight, HasAWorkshopCardIfItsEventRequestsOne) {
    using enum HubPresentableType;
    EventsGame game(SecondDay());
    const BossFightEventController& boss = *game.Of<BossFightEventHandler>().GetActiveEvents().at(0);
    for (const bool isDisplayed : {false, true}) {
        Writable(boss.Content()).displayInMainMenu = isDisplayed;
        EXPECT_EQ(std::ranges::count(game.Cards(MainMenuRightSidePanel), "Giga Press"), isDisplayed);
        EXPECT_EQ(std::ranges::count(game.Cards(EventHubWindow), "Giga Press"), 1);
    }
}

TEST(SeasonPass, UnclaimedRewardsComeBeforeTheMails) {
    MemoryFiles files;
    UtcTime end;
    {
        EventsGame game(SecondDay());
        const SeasonPassEventController* const season = FindSeason();
        ASSERT_TRUE(season);
        end = EndOfSeason();
        EXPECT_EQ(game.backend.ExecuteAction(ActivateSeasonPassAction(season->id)), ActionResult::Success);
        EXPECT_EQ(game.backend.ExecuteAction(AddSeasonPassPointsCheatAction(520)), ActionResult::Success);
        files = game.Close();
    }
    EventsGame over(end, files);
    bool isMailFirst = false;
    over.RunUntil(
        [&] {
            isMailFirst |= over.Shows<MailDailyGiftPopUpView>();
            return over.Shows<EventEndPopup>() || (PressAway(over) && over.Shows<EventEndPopup>());
        },
        30s);
    EXPECT_FALSE(isMailFirst);
}

TEST(LiveEvents, FailedEventIsLoadedInTheNextSession) {
    EventsGame game(SecondDay(), UnlockedPlayer(), "EventBundleStaticData/giga_press");
    EXPECT_TRUE(game.Of<BossFightEventHandler>().GetActiveEvents().empty());
    EXPECT_FALSE(game.Of<DayByDayEventHandler>().GetActiveEvents().empty());
    game.engine.catalogue.SimulateFault("EventBundleStaticData/giga_press", {});
    game.Run(5s);
    EXPECT_TRUE(game.Of<BossFightEventHandler>().GetActiveEvents().empty());
    Services().appState.onStateChanged.Raise(ApplicationState::Game);
    game.Run(1s);
    EXPECT_EQ(game.Of<BossFightEventHandler>().GetActiveEvents().size(), 1u);
}

TEST(LiveEvents, EventsWithoutTheirPicturesStillPay) {
    const auto withoutPictures = [] {
        LoadedConfig config = LoadGameConfig();
        const auto& server = dynamic_cast<const ServerGameConfig&>(*config.server);
        const auto forget = [](const auto& templates) {
            for (const auto& row : templates) {
                auto& content = Writable(*row.content);
                content.bundleAssetKey = "EventBundleStaticData/gone";
                content.rewardAssetKey = "CurrencyStaticData/gone";
            }
        };
        forget(server.seasonPassTemplates);
        forget(server.bossFightTemplates);
        return config;
    };
    MemoryFiles files;
    UtcTime end;
    int vettle = 0;
    {
        EventsGame game(SecondDay(), UnlockedPlayer(), {}, withoutPictures);
        game.OpenBossFight();
        const SeasonPassEventController* const season = FindSeason();
        ASSERT_TRUE(season);
        end = EndOfSeason();
        EXPECT_EQ(game.backend.ExecuteAction(ActivateSeasonPassAction(season->id)), ActionResult::Success);
        EXPECT_EQ(game.backend.ExecuteAction(AddSeasonPassPointsCheatAction(520)), ActionResult::Success);
        vettle = game.Vettle();
        files = game.Close();
    }
    EventsGame over(end, files, {}, withoutPictures);
    over.RunUntil([&] { return over.Shows<EventEndPopup>() || (PressAway(over) && over.Shows<EventEndPopup>()); }, 30s);
    EXPECT_GT(over.Vettle(), vettle);
}

TEST(BossFight, EndOfTheEventReturnsToTheWorkshopWithOneMessage) {
    struct Case {
        const char* name; // the screen that is open when the event ends
        bool isChallenged = false;
        const char* tap = nullptr;
    };
    for (const Case& c : {Case{"window"}, Case{"premium", false, "BossFightWindow/premiumButton"},
                          Case{"tickets", false, "BossFightWindow/ticketBuyButton"}, Case{"selection", true}}) {
        SCOPED_TRACE(c.name);
        EventsGame game(GigaPressRound().endsAt - 1min);
        game.OpenBossFight();
        if (c.isChallenged) game.Tap("BossFightWindow/challengeButton");
        game.Run(4s);
        if (c.tap) game.Tap(c.tap);
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 120s);
        game.Run(2s);
        EXPECT_FALSE(BossFights().GetCurrentEventId());
        EXPECT_EQ(game.engine.stage.Root().FindAllBelow<ErrorPopUp>().size(), 1u);
    }
}

TEST(BossFight, FightAtTheEndOfTheEventCounts) {
    for (const bool isResultOpen : {false, true}) {
        SCOPED_TRACE(isResultOpen);
        EventsGame game(GigaPressRound().endsAt - (isResultOpen ? 120s : 45s));
        const BossFightEventController& boss = *game.Of<BossFightEventHandler>().GetActiveEvents().at(0);
        game.EnterFight();
        game.Tap("autobattleUiComponent/switchButton");
        if (isResultOpen) {
            game.Run(30s);
            Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Defeat);
        } else {
            game.Tap("turnsSequenceButton"); // the information about the robots stays open meanwhile
        }
        game.RunUntil([&] { return game.Shows<BossFightResultWindow>(); }, 120s);
        EXPECT_FALSE(game.Shows<UnitsInfoWindow>());
        EXPECT_EQ(!game.engine.stage.FindActive("BossFightResultWindow/cutShortText"), isResultOpen);
        game.RunUntil([&] { return !boss.Model().IsInActivePhase(); }, 120s);
        game.Run(2s);
        ASSERT_TRUE(game.Shows<BossFightResultWindow>());
        EXPECT_GT(boss.Model().totalDealtDamage, 0);
        EXPECT_EQ(game.Text("pad/damageAmountText"), "+" + FormatBossDamage(boss.Model().totalDealtDamage));
        game.engine.input.PressKey(Key::Back);
        game.RunUntil([&] { return game.Shows<EventEndPopup>() || (PressAway(game) && false); }, 60s);
    }
}

TEST(BossFight, CannotStartInItsLastSeconds) {
    EventsGame game(GigaPressRound().endsAt - 1min);
    const BossFightEventModel& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
    game.OpenBossFight();
    game.Tap("BossFightWindow/challengeButton");
    game.Run(4s);
    const int tickets = boss.ticketState->currentAmount;
    game.RunUntil(IsTooLateToBegin, 60s);
    game.Tap("BossFightSelectionRobotWindow/confirmSelectionButton");
    game.Run(1s);
    EXPECT_TRUE(game.Shows<BossFightSelectionRobotWindow>()) << "the selection must stay open while the event runs";
    EXPECT_EQ(game.Text("alertComponent/alertText"), Translate("boss_fight_no_time_left"));
    EXPECT_EQ(boss.ticketState->currentAmount, tickets);
}

TEST(BossFight, PanelOfTheWaveIsSmallWithoutAnArenaEffect) {
    EventsGame game(SecondDay(), UnlockedPlayer(), {}, ChangeBoss([](auto& boss) { boss.arenaPassiveEffectId = {}; }));
    game.OpenBossFight();
    game.Tap("BossFightWindow/challengeButton");
    game.Run(4s);
    EXPECT_LT(game.Get("arenaEffect").Size().y, 2 * game.Get("arenaEffect/waveText").Size().y);
}

TEST(BossFight, PremiumIsNotSoldInItsLastSeconds) {
    EventsGame game(GigaPressRound().endsAt - 1min);
    const BossFightEventModel& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
    game.OpenBossFight();
    game.Tap("BossFightWindow/premiumButton");
    game.RunUntil(IsTooLateToBegin, 60s);
    game.Tap("PremiumPopup/buyButton#2");
    game.Run(1s);
    EXPECT_FALSE(boss.isPremiumUnlocked);
    EXPECT_EQ(game.Text("ErrorPopUp/description"), Translate("boss_fight_no_time_left"));
}

TEST(BossFight, PremiumCountsDownWhileItIsOpen) {
    EventsGame game(GigaPressRound().endsAt - 30min);
    game.OpenBossFight();
    game.Tap("BossFightWindow/premiumButton");
    game.Run(1s);
    const std::string before = game.Text("PremiumPopup/markText");
    game.Run(2s);
    EXPECT_NE(game.Text("PremiumPopup/markText"), before);
}

TEST(BossFight, PremiumShowsTheBalanceThatPaysForIt) {
    LiveOpsResourcePriceConfig price;
    price.price = MetaResourcePrice{CurrencyMetaResource(CurrenciesType::Vettle), 12'500};
    EventsGame game(SecondDay(), UnlockedPlayer(), {}, ChangeBoss([&](auto& boss) { boss.premiumPrice = price; }));
    game.OpenBossFight();
    game.Tap("BossFightWindow/premiumButton");
    game.Run(1s);
    EXPECT_TRUE(AreApart(game.Get("buyButton/priceIcon"), game.Get("buyButton/priceText"))) << "too long a price";
    EXPECT_EQ(game.Text("PremiumPopup/currencyComponent/valueText"), FormattedAmount(game.Vettle()));
    Grant(game, {CurrencyReward(CurrenciesType::Vettle, 100)});
    EXPECT_EQ(game.Text("PremiumPopup/currencyComponent/valueText"), FormattedAmount(game.Vettle()));
}

TEST(BossFight, TicketsThatPayForThePremiumAreNoReward) {
    LiveOpsResourcePriceConfig price;
    price.price = MetaResourcePrice{CurrencyMetaResource(CurrenciesType::TournamentTicket), 40};
    EventsGame game(SecondDay(), UnlockedPlayer(), {}, ChangeBoss([&](auto& boss) { boss.premiumPrice = price; }));
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000)});
    game.OpenBossFight();
    for (const char* const button : {"BossFightWindow/premiumButton", "PremiumPopup/buyButton",
                                     "PremiumPopup/closeButton", "NotEnoughConversionPopupView/convertButton"}) {
        game.Tap(button);
        game.Run(2s);
    }
    EXPECT_TRUE(game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model().isPremiumUnlocked);
    EXPECT_FALSE(game.Shows<ScrollRewardsSolidWindow>());
}

TEST(BossFight, PremiumPromisesOnlyTicketsThatStillCome) {
    for (const auto& [beforeEnd, isPromised] : {std::pair(24h, true), std::pair(1h, false)}) {
        EventsGame game(GigaPressRound().endsAt - beforeEnd);
        game.OpenBossFight();
        game.Tap("BossFightWindow/premiumButton");
        game.Run(1s);
        EXPECT_TRUE(game.Shows<PremiumPopup>());
        EXPECT_EQ(game.engine.stage.FindActive("PremiumPopup/bonus") != nullptr, isPromised) << beforeEnd.count();
    }
}

TEST(BossFight, TicketsAreNotSoldInItsLastSeconds) {
    // the game asks again because most of the player's Vuvo would be spent
    for (const bool isAskedTwice : {false, true}) {
        SCOPED_TRACE(isAskedTwice);
        EventsGame game(GigaPressRound().endsAt - 1min);
        const ShopOfferInfo& tickets = Services().backend.Player().Config().offers[OfferId("giga_press_tickets_2")];
        (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat,
                                                 tickets.metaResourcePrice->amount, true);
        game.OpenBossFight();
        game.Tap("BossFightWindow/ticketBuyButton");
        game.Run(1s);
        ASSERT_TRUE(game.Shows<NotEnoughResourcesPopup>());
        if (isAskedTwice) game.Tap("NotEnoughResourcesPopup/buyButton");
        game.Run(1s);
        EXPECT_EQ(game.Shows<ModalChoicePopup>(), isAskedTwice);
        game.RunUntil(IsTooLateToBegin, 60s);
        game.Run(2s);
        EXPECT_FALSE(game.Shows<NotEnoughResourcesPopup>());
        EXPECT_FALSE(game.Shows<ModalChoicePopup>());
        EXPECT_NE(game.Tree().find(Translate("boss_fight_no_time_left")), std::string::npos);
    }
}

TEST(BossFight, FreeTicketIsReportedAfterThePlayerReturns) {
    EventsGame game(SecondDay());
    const auto boss = [&]() -> BossFightEventController& {
        return *game.Of<BossFightEventHandler>().GetActiveEvents().at(0);
    };
    EXPECT_EQ(game.backend.ExecuteAction(BossFightSetEventVisitedAction(boss().id)), ActionResult::Success);
    const auto left = [&] { return (*boss().GetFreeTicketReadyTime() - Services().backend.Player().Now()).ToChrono(); };
    SleepFor(game, left() - 2min);
    game.Run(5s);
    bool isReported = false;
    const Subscription gift =
        game.Of<BossFightEventHandler>().onNotificationRefreshRequested.Listen([&] { isReported = true; });
    SleepFor(game, left() - 1s);
    game.Run(500ms);
    EXPECT_FALSE(isReported);
    game.Run(1s);
    EXPECT_TRUE(isReported);
}

TEST(BossFight, LastPopupWaitsAndListsTheRewards) {
    MemoryFiles files;
    BossFightMilestoneData first;
    int vettle = 0;
    {
        EventsGame game(SecondDay());
        const BossFightEventModel& model = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
        const ModelGuid boss = model.id;
        first = *model.FindRewardsConfig(Services().backend.Player())->milestones[0];
        game.EnterFight();
        Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Defeat);
        EXPECT_EQ(game.backend.ExecuteAction(BossFightSetDamageCheatAction(boss, first.damageThreshold)),
                  ActionResult::Success);
        vettle = game.Vettle();
        files = game.Close();
    }
    for (const bool isFirstVisit : {true, false}) {
        EventsGame late(SecondDay() + std::chrono::days(isFirstVisit ? 100 : 101), files);
        EXPECT_GE(late.Vettle(), vettle + AmountIn(first.freeRewards, CurrenciesType::Vettle));
        EXPECT_EQ(WaitForPopup(late, "EventEndPopup", "Giga Press"), isFirstVisit);
        if (isFirstVisit) {
            EXPECT_EQ(late.Text("EventEndPopup/text"),
                      Translate("boss_fight_end_rewards", FormatBossDamage(first.damageThreshold)));
            EXPECT_EQ(late.Get("EventEndPopup/rewards").ChildCount(), first.freeRewards.Size());
            EnterWorkshop(late);
        }
        files = late.Close();
    }
}

// When these pop-ups appear, the events are over, and their rewards have been paid.
TEST(LiveEvents, LastPopupReturnsUntilThePlayerClosesIt) {
    MemoryFiles files;
    {
        EventsGame game(SecondDay());
        const BossFightEventModel& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
        const BossFightSetDamageCheatAction damage(
            boss.id, boss.FindRewardsConfig(Services().backend.Player())->milestones[0]->damageThreshold);
        game.EnterFight();
        Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Defeat);
        for (const Poly<PlayerActionRoot>& earn : std::initializer_list<Poly<PlayerActionRoot>>{
                 damage,
                 AddTLEDayByDayXPCheatAction(
                     GetDayByDayContent("first_week").milestones[0]->rewardAmountRequiredForClaim, "first_week"),
                 ActivateSeasonPassAction(FindSeason()->id), AddSeasonPassPointsCheatAction(520)})
            EXPECT_EQ(game.backend.ExecuteAction(earn), ActionResult::Success);
        files = game.Close();
    }
    std::map<std::string, int> popups;
    for (bool isNew = true; isNew;) { // the game is closed whenever a pop-up appears for the first time
        EventsGame later(SecondDay() + std::chrono::days(100), files);
        isNew = false;
        std::string last;
        for (int look = 0; look < 100 && !isNew; ++look) {
            const std::string now = later.Shows<EventEndPopup>() ? later.Text("EventEndPopup/title") : "";
            if (now != std::exchange(last, now) && !now.empty()) isNew = ++popups[now] == 1;
            if (!isNew) PressAway(later);
            later.Run(200ms);
        }
        files = FilesOfKilled(later);
    }
    EXPECT_THAT(popups, testing::UnorderedElementsAre(testing::Pair("First Week", 2), testing::Pair("Giga Press", 2),
                                                      testing::Pair("Season of Rust", 2)));
}

// The event ends while the device sleeps, so the screen learns of the end only afterwards.
TEST(LiveEvents, EndDuringSleepReturnsToTheWorkshop) {
    EventsGame game(SecondDay());
    game.OpenBossFight();
    SleepFor(game, GigaPressRound().endsAt - GigaPressRound().startsAt);
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
    game.Run(2s);
    EXPECT_FALSE(BossFights().GetCurrentEventId());
    EXPECT_TRUE(game.Shows<ErrorPopUp>()) << game.Tree();
}

TEST(BossFight, CardShowsThatAFreeTicketIsReady) {
    EventsGame game(SecondDay());
    game.OpenBossFight();
    const auto& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
    SleepFor(game, (boss.GetFreeTicketReadyTime().value() - game.backend.Player().Now()).ToChrono() + 1h);
    game.Run(5s);
    std::map<std::string, HubNotificationType> badges;
    for (const HubEntryKind& kind : Services().hubs.kinds[HubPresentableType::EventHubWindow])
        for (const HubEntry& entry : kind.list(HubPresentableType::EventHubWindow))
            badges[entry.read().title] = entry.read().notification;
    EXPECT_EQ(badges["Giga Press"], HubNotificationType::Reward);
}

// The trophy road opens in the workshop, not on top of the boss fight.
TEST(BossFight, NewLevelLeadsToTheTrophyRoad) {
    EventsGame game(SecondDay());
    game.EnterFight();
    Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Defeat);
    game.RunUntil([&] { return game.Shows<BossFightResultWindow>(); }, 10s);
    GoToTrophyRoad("boss_fight_result", {});
    const auto isThere = [&] { return game.Shows<TrophyRoadWindow>() || (PressAway(game) && false); };
    game.RunUntil(isThere, 20s);
    EXPECT_TRUE(game.Shows<WorkshopHUD>());
}

// The player may press the back key at any moment. The game must return to the workshop, and the challenge must stop.
TEST(BossFight, BackKeyBeforeTheFightReturnsToTheWorkshop) {
    EventsGame game(SecondDay());
    CapturedLog log;
    for (Duration pause = 0ms; pause <= 900ms; pause += 10ms) {
        SCOPED_TRACE(pause.count());
        game.OpenBossFight();
        game.Tap("BossFightWindow/challengeButton");
        game.Run(pause);
        game.engine.input.PressKey(Key::Back);
        game.Run(1500ms);
        // the back key came too late: the robot selection is open
        if (BossFights().GetCurrentEventId()) LeaveBossFight();
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
        game.Run(1s);
        ASSERT_FALSE(game.Shows<BossFightSelectionRobotWindow>());
        ASSERT_FALSE(game.Shows<ErrorPopUp>());
    }
    ExpectNoExceptions(log);
}

TEST(BossFight, ResultShowsWaitingPremiumRewardsInTheirButton) {
    EventsGame game(NextRound("iron_mole", GigaPressRound().endsAt).startsAt + 24h); // has boxes among its rewards
    game.EnterFight();
    const BossFightEventModel& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
    const auto& milestones = boss.FindRewardsConfig(game.backend.Player())->milestones;
    const std::int64_t allDamage = milestones[milestones.Size() - 1]->damageThreshold;
    EXPECT_EQ(game.backend.ExecuteAction(BossFightSetDamageCheatAction(boss.id, allDamage)), ActionResult::Success);
    Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Defeat);
    game.RunUntil([&] { return game.engine.stage.FindActive("BossFightResultWindow/claimAllButton"); }, 20s);
    game.Run(1s);
    EXPECT_LT(game.Get("stage/sparks").SiblingIndex(), game.Get("stage/leftRewards").SiblingIndex())
        << "the sparks would cover the amounts";

    const auto cornersOf = [&](const Node& node) {
        const Box box = node.Rectangle();
        return Box{game.engine.screen.ToScreen(node, box.min), game.engine.screen.ToScreen(node, box.max)};
    };
    const Node& button = game.Get("BossFightResultWindow/claimAllButton");
    const std::vector<RewardItemViewBase*> cells = button.FindAllBelow<RewardItemViewBase>();
    ASSERT_FALSE(cells.empty());
    for (const RewardItemViewBase* const cell : cells) {
        EXPECT_TRUE(cornersOf(button).Contains(cornersOf(*cell).min));
        EXPECT_TRUE(cornersOf(button).Contains(cornersOf(*cell).max));
    }
}

TEST(BossFight, ResultOffersThePremiumOnlyWithNewRewards) {
    EventsGame game(SecondDay());
    const BossFightEventModel& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
    const std::int64_t damage = boss.FindRewardsConfig(game.backend.Player())->milestones[0]->damageThreshold;
    EXPECT_EQ(game.backend.ExecuteAction(BossFightSetDamageCheatAction(boss.id, damage)), ActionResult::Success);
    EXPECT_EQ(game.backend.ExecuteAction(ClaimBossFightCompletedRewardsAction(boss.id)), ActionResult::Success);
    game.EnterFight();
    Services().gameFactory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Defeat);
    for (int tap = 0; tap < 20; ++tap, game.Run(100ms)) game.TapAt({700, 150}); // meant for the fight
    ASSERT_TRUE(game.Shows<BossFightResultWindow>());
    game.RunUntil([&] { return game.engine.stage.FindActive("BossFightResultWindow/tapText"); }, 20s);
    EXPECT_FALSE(game.engine.stage.FindActive("BossFightResultWindow/claimAllButton"));
}

TEST(BossFight, SkippedFightDealsTheDamageThatItsButtonShows) {
    EventsGame game(SecondDay());
    const BossFightEventModel& boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->Model();
    const BossFightEventContent& content = *boss.EventContent();
    Grant(game, {BossFightTicketReward(content.completedBattlesToEnableSkip, content.eventMatchingKey)});
    for (int fight = 0; fight < content.completedBattlesToEnableSkip; ++fight) {
        EXPECT_EQ(game.backend.ExecuteAction(StartBossFightBattleAction(boss.id, {"skeleton_dd_rare"})),
                  ActionResult::Success);
        EXPECT_EQ(game.backend.ExecuteAction(FinishBossFightBattleAction(1, 0, true)), ActionResult::Success);
    }
    game.OpenBossFight();
    game.Tap("BossFightWindow/challengeButton");
    game.Run(4s);
    const auto promised = [&] {
        std::string text = game.Text("BossFightSelectionRobotWindow/skipHint");
        std::erase_if(text, [](char c) { return c < '0' || c > '9'; });
        return std::stoi(text);
    };
    const int ofThree = promised();
    game.SavePicture("build/Pictures/boss-skip.png");
    Services().events.Raise(EventType::OnSelectUnit{
        .state = false, .id = Services().robots.selectedRobots.front()->Id(), .index = 0, .keepPositions = true});
    game.Run(100ms);
    const int ofTwo = promised();
    EXPECT_LT(ofTwo, ofThree);
    game.Tap("BossFightSelectionRobotWindow/skipBattleButton");
    game.RunUntil([&] { return game.Shows<BossFightResultWindow>(); }, 20s);
    EXPECT_GE(boss.totalDealtDamage, ofTwo);
    EXPECT_LE(boss.totalDealtDamage, ofTwo * (100 + content.skipBonusDamageMaxPercent) / 100);
}

TEST(BossFight, WithoutAChestShowsTheDamageBeyondTheLastMilestone) {
    EventsGame game(SecondDay(), UnlockedPlayer(), {}, ChangeBoss([](auto& boss) { boss.endlessChestId = {}; }));
    const ModelGuid boss = game.Of<BossFightEventHandler>().GetActiveEvents().at(0)->id;
    EXPECT_EQ(game.backend.ExecuteAction(BossFightSetDamageCheatAction(boss, 9'000'000)), ActionResult::Success);
    game.OpenBossFight();
    EXPECT_EQ(game.Text("BossFightWindow/damageText"), "9,000,000");
}

// However long the track is, only the visible cells exist, and each shows its own milestone.
TEST(BossFight, LongRewardTrackReusesItsCells) {
    EventsGame game(SecondDay());
    BossFightEventController* const press = game.Of<BossFightEventHandler>().GetActiveEvents().at(0);
    auto& milestones = Writable(*press->Model().FindRewardsConfig(Services().backend.Player())).milestones;
    const auto original = milestones;
    while (milestones.Size() < 300) milestones.Add(original[milestones.Size() % original.Size()]);
    Services().popups.TerminateAll();
    GoToBossFight(press->id, "test");
    game.RunUntil([&] { return game.Shows<BossFightWindow>(); }, 30s);
    game.Run(3s);
    game.Tap("EventInfoPopup/gotItButton");
    auto& track = *game.Find<BossFightRewardsTrackView>();
    for (int fling = 0; fling < 40; ++fling) {
        track.FindBelow<ScrollView>()->SetNormalizedPosition({static_cast<float>(fling * 37 % 41) / 40, 0});
        game.Run(16ms);
        std::set<std::string> numbers;
        int shown = 0;
        for (const BossFightRewardTrackItemView* item : track.FindAllBelow<BossFightRewardTrackItemView>()) {
            if (!item->IsActive()) continue;
            ++shown;
            numbers.insert(*item->FindNode("milestoneText")->Find<Label>()->text);
        }
        EXPECT_LE(shown, 8);
        EXPECT_EQ(std::ssize(numbers), shown);
    }
    // including the cells that wait for reuse
    EXPECT_LE(track.FindAllBelow<BossFightRewardTrackItemView>().size(), 17u);
    milestones = original;
}

} // namespace
} // namespace vettle
