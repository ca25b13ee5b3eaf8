#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Device/DeviceSystem.h"
#include "Services/Device/Addresses.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Controls/HyperlinkText.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Rewards/MailPopups.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

TEST(Start, NewPlayerReachesTheWorkshopAndIsSaved) {
    std::string name;
    MemoryFiles files;
    {
        GameHost game;
        game.Tap("PrivacyPolicyPopup/acceptButton");
        PassTutorials(game);
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 5s);
        name = game.Text("WorkshopHUD/namePlayer");
        EXPECT_FALSE(name.empty());
        const auto& initialCurrencies = game.backend.Player().Config().globalOptions->initialCurrencies;
        const auto coins = std::ranges::find(initialCurrencies, CurrenciesType::Vettle,
                                             [](const Owned<InitialCurrency>& currency) { return currency->currency; });
        ASSERT_NE(coins, initialCurrencies.end());
        EXPECT_EQ(game.Text("WorkshopHUD/currencyContaines/0/valueText"), FormattedAmount((*coins)->amount));
        files = FilesOf(game);
    }
    GameHost game({.files = files});
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 2s); // without the logo and the consent
    EXPECT_EQ(game.Text("WorkshopHUD/namePlayer"), name);
}

TEST(Start, DocumentsCanBeOpenedBeforeTheConsent) {
    GameHost game;
    game.RunUntil([&] { return game.Shows<PrivacyPolicyHyperlinkHandler>(); }, 10s);
    game.Run(1s);
    const auto& text = *game.Find<PrivacyPolicyHyperlinkHandler>();
    const Box box = text.Rectangle();
    for (float y = 0.05f; y < 1; y += 0.1f)
        for (float x = 0.02f; x < 1; x += 0.04f)
            game.TapAt(game.engine.screen.ToScreen(text, box.min + box.Size() * Vector2{x, y}));
    const auto& opened = dynamic_cast<RecordedSystem&>(game.device->system).opened;
    const Addresses addresses = Addresses::Read();
    EXPECT_EQ(std::set(opened.begin(), opened.end()),
              (std::set{addresses.termsOfUse.String(), addresses.privacyPolicy.String()}));
}

TEST(Start, MailWaitsForTheConnection) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 5s);
    game.SetFault("loss:ConnectionLost*1");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<MailPopupView>());
    game.Run(10s);
    for (int look = 0; look < 50 && !game.Shows<MailPopupView>(); ++look) { // other pop-ups may come first
        (void)PressAway(game);
        game.Run(100ms);
    }
    EXPECT_TRUE(game.Shows<MailPopupView>());
}

TEST(Start, MissingAssetsAreDownloadedAtTheStart) {
    GameHost game;
    game.engine.catalogue.SimulateFault("InitialLoad", {.missingBytes = 40 << 20, .delay = 3s});
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    game.Run(2s);
    EXPECT_FALSE(game.Shows<WorkshopHUD>());
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 5s);
}

TEST(Start, LeavingTheGameSchedulesNotifications) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 5s);
    game.engine.loop.application.focusChanged.Raise(false);
    const auto& scheduled = game.device->notifications.scheduled;
    ASSERT_FALSE(scheduled.empty());
    EXPECT_EQ(scheduled.begin()->second.title, "Your robots are bored");
    game.engine.loop.application.focusChanged.Raise(true);
    EXPECT_TRUE(scheduled.empty());
}

TEST(Start, NewSceneRemovesOldNotices) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    EnterWorkshop(game); // mails would delay the notice
    Services().notices.Push(TaskModelBase(RuleOf(TaskType::KillNEnemies).make(), 10), "ten enemies");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<TaskNotificationView>());
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    game.Run(100ms);
    EXPECT_FALSE(game.Shows<TaskNotificationView>());
}

TEST(Start, AnalyticsReportTheInitialCurrencies) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 5s);
    game.Run(1s);
    const auto& calls = game.device->productAnalytics.calls;
    const std::pair<std::string, AnalyticsValue> source{"Source", std::string("player_init")};
    EXPECT_TRUE(std::ranges::any_of(calls, [&](const AnalyticsCall& call) {
        return call.name == "PlayerEventEconomyTransaction" && std::ranges::count(call.values, source) == 1;
    }));
}

} // namespace
} // namespace vettle
