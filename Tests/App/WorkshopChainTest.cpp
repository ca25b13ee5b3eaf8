// When a player returns, all news that is due must appear, one after the other.
#include "App/GameHost.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/Shop/ShopActions.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

const SeasonPassEventModel* Season() { return CurrentEventOf<SeasonPassEventModel>(Services().backend.Player()); }
UtcTime FindDayInSeason(int season) {
    UtcTime start = std::chrono::sys_days(2026y / 3 / 1);
    for (int i = 0; i <= season; ++i) start = NextRound("season_of_rust", start + 1h).startsAt;
    return start + 60h;
}

// Closes all pop-ups as a player does, without knowing what comes next.
void CloseAllPopups(GameHost& game) {
    for (int calm = 0, looks = 0; calm < 50 && looks < 3000; ++looks) {
        game.Run(100ms);
        calm = PressAway(game) ? calm + 1 : 0;
    }
}

// A player who has already received all the first mails. When a mail closes, the workshop checks for news again, so a
// mail could hide that another check is missing.
MemoryFiles PlayerAfterAllMails(UtcTime last) {
    MemoryFiles files = UnlockedPlayer();
    for (int day = 8; day >= 0; --day) {
        GameHost game{{.files = files, .date = last - 24h * day, .acceptsCheats = true}};
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
        CloseAllPopups(game);
        files = FilesOf(game);
    }
    return files;
}

MemoryFiles LeaveWithPoints(const MemoryFiles& files, UtcTime date, bool buysPremium) {
    GameHost game{{.files = files, .date = date, .acceptsCheats = true}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
    CloseAllPopups(game);
    if (buysPremium) {
        OfferPurchaseContent content;
        content.rewards = {SeasonPassPremiumReward(0, 500)};
        game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
        Services().iap.PayAsync("com.vettle.season_premium", Poly<BackendPurchaseContent>(content));
        game.Run(500ms);
    }
    EXPECT_EQ(game.backend.ExecuteAction(AddSeasonPassPointsCheatAction(520)), ActionResult::Success);
    return FilesOf(game);
}

// The titles of all pop-ups, in the order of their first appearance.
std::vector<std::string> CollectNews(MemoryFiles files, UtcTime date, bool isKilledAtEach) {
    std::vector<std::string> told;
    for (bool isOver = false; !isOver; date += 1min) {
        GameHost game{{.files = files, .date = date}};
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
        isOver = true;
        for (int calm = 0; calm < 30; game.Run(100ms)) {
            const PopupView* const popup = game.Find<PopupView>();
            const std::string kind = popup ? popup->name.substr(0, popup->name.find('(')) : "";
            if (const std::string news = popup ? kind + ": " + game.Text(kind) : ""; popup && !HasItem(told, news)) {
                told.push_back(news);
                isOver = !isKilledAtEach;
            }
            if (!isOver) break;
            calm = PressAway(game) ? calm + 1 : 0;
        }
        files = FilesOfKilled(game);
    }
    return told;
}

// While the player is away, a season, the First Week and a boss event end, others begin, and a purchase arrives.
TEST(WorkshopChain, AllNewsAppearsInOrderEvenAfterRestarts) {
    const MemoryFiles files = LeaveWithPoints(UnlockedPlayer(), FindDayInSeason(1) - 132h, true);
    const std::vector<std::string> told = CollectNews(files, FindDayInSeason(1), false);
    std::vector<std::string> ofSeason;
    std::ranges::copy_if(told, std::back_inserter(ofSeason),
                         [](const std::string& news) { return news.find(": Season") != std::string::npos; });
    EXPECT_EQ(ofSeason, (std::vector<std::string>{"EventEndPopup: Season of Rust", "WelcomePopup: Season of Rust",
                                                  "EventInfoPopup: Season Premium Plus"}));
    EXPECT_GE(told.size(), 6u);
    EXPECT_EQ(CollectNews(files, FindDayInSeason(1), true), told);
}

TEST(WorkshopChain, NewSeasonShowsThePremiumThatHasArrived) {
    GameHost game{
        {.files = LeaveWithPoints(UnlockedPlayer(), FindDayInSeason(1) - 132h, true), .date = FindDayInSeason(1)}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
    ASSERT_TRUE(WaitForPopup(game, "WelcomePopup", "Season of Rust"));
    game.Tap("WelcomePopup/goButton");
    game.Run(3s);
    game.SavePicture("build/Pictures/premium-in-season.png");
    EXPECT_TRUE(game.Shows<SeasonPassWindow>());
    EXPECT_EQ(game.Text("EventInfoPopup/title"), "Season Premium Plus");
}

TEST(WorkshopChain, NextSeasonStartsAfterTheLastOneHasEnded) {
    const UtcTime last = FindDayInSeason(0) + 240h;
    GameHost game{{.files = LeaveWithPoints(PlayerAfterAllMails(last), last + 1h, false), .date = FindDayInSeason(1)}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
    CloseAllPopups(game);
    ASSERT_TRUE(Season());
    EXPECT_TRUE(Season()->welcomeScreenShown);
    EXPECT_FALSE(Season()->taskContainer->tasks.IsEmpty());
}

Task<> ShowNothingAsync() { co_return; }
Task<> FailAsync() {
    co_await NextFrameStart();
    throw std::runtime_error("the step can't be shown");
}
Task<> ShowPopupAsync() { co_await Services().popups.EnqueueLast<ErrorPopUp>().AwaitClosed(); }

// If one step fails, the next one must still run, and no step may block the workshop.
TEST(WorkshopChain, FailedStepDoesNotBlockTheNextOne) {
    struct Case {
        const char* name;
        std::function<std::optional<Task<>>()> tryStart;
        int times; // how often the step says that it is due
    };
    constexpr int always = 1000;
    const auto fail = []() -> std::optional<Task<>> { throw std::runtime_error("there is no such event"); };
    GameHost game{{.files = UnlockedPlayer()}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
    CloseAllPopups(game);
    for (const Case& c :
         {Case{"the step shows nothing", ShowNothingAsync, always}, Case{"the step fails later", FailAsync, always},
          Case{"the step fails at once", fail, always}, Case{"the step is interrupted", ShowPopupAsync, 1}}) {
        SCOPED_TRACE(c.name);
        int asked = 0;
        bool isNextShown = false;
        const auto first = [&]() -> std::optional<Task<>> { return ++asked > c.times ? std::nullopt : c.tryStart(); };
        const auto next = [&]() -> std::optional<Task<>> {
            return std::exchange(isNextShown, true) ? std::nullopt : std::optional(ShowPopupAsync());
        };
        Services().workshopSteps.Register({.step = WorkshopStep::CancelAccountDeletion, .tryStart = first});
        Services().workshopSteps.Register({.step = WorkshopStep::Mail, .tryStart = next});
        game.Tap("WorkshopHUD/settingsButton");
        game.Tap("SettingsWindow/closeButton");
        game.Run(2s);
        if (c.times == 1) Services().popups.TerminateAll();
        CloseAllPopups(game);
        EXPECT_TRUE(isNextShown);
        EXPECT_LE(asked, 5);
    }
}

TEST(WorkshopChain, NewsAppearsAfterALongAbsence) {
    const UtcTime quiet = FindDayInSeason(1) - 60h + 26h; // no event starts or ends during the next three days
    GameHost game{{.files = PlayerAfterAllMails(quiet), .date = quiet + 1h}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
    CloseAllPopups(game);
    game.engine.loop.application.paused.Raise(true);
    static_cast<TestDevice&>(*game.device).setClock.Set(quiet + 52h); // by then, another offer may open by itself
    // like `Window`, which runs a frame before it reports the end of a pause
    game.Run(17ms);
    game.engine.loop.application.paused.Raise(false);
    game.Run(8s);
    EXPECT_TRUE(Services().popups.HasActivePopup());
}

// The game may end at any moment around the arrival of the premium.
TEST(WorkshopChain, ArrivedPremiumSurvivesASuddenEnd) {
    std::set<std::map<std::string, std::string>> ends; // the files on the device at each of these moments
    {
        GameHost game{
            {.files = LeaveWithPoints(UnlockedPlayer(), FindDayInSeason(0), true), .date = FindDayInSeason(1)}};
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
        const auto end = [&] { ends.insert(FilesOfKilled(game).all); };
        const Subscription granted = Services().hub.Listen<PurchaseGrantedMessage>(end);
        // when the store reports the purchase
        const Subscription told = Services().iap.onPurchased.Listen([&](const StorePurchased&) { end(); });
        game.SetFault("late:100"); // so that the purchase takes some frames
        for (int look = 0; look < 3000 && !(Season() && Season()->IsChapterPremiumUnlocked(0)); ++look) {
            if (Season()) end();
            game.Run(16ms);
            (void)PressAway(game);
        }
        ASSERT_TRUE(Season()->IsChapterPremiumUnlocked(0));
        for (int frame = 0; frame < 3; ++frame) {
            end();
            game.Run(16ms);
        }
    }
    EXPECT_GE(ends.size(), 2u);
    for (const auto& files : ends) {
        MemoryFiles left;
        left.all = files;
        GameHost game{{.files = left, .date = FindDayInSeason(1) + 5min}};
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 30s);
        CloseAllPopups(game);
        ASSERT_TRUE(Season());
        EXPECT_TRUE(Season()->IsChapterPremiumUnlocked(0));
    }
}

} // namespace
} // namespace vettle
