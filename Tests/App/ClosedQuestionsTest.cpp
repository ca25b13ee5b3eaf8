// A question closes when its offer or event ends, or when the player no longer needs it, and the player pays
// nothing.
#include "App/GameHost.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayContent.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/IShopWindow.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

void OpenSection(GameHost& game, const char* section) {
    OpenShop({.source = "Test", .sectionId = section});
    game.Run(2s);
}

void SleepThroughTheFirstWeek(GameHost& game) {
    SleepFor(game, GetDayByDayContent("first_week").userRelativeEventDuration.ToChrono());
}

TEST(ClosedQuestions, CloseWhenTheyAreOutOfDate) {
    struct Case {
        const char* name;
        UtcTime time; // a minute after the question opens
        void (*ask)(GameHost& game);
        const char* question;
        void (*end)(GameHost& game);
        const char* message;
    };
    const UtcTime january = std::chrono::sys_days(2026y / 1 / 1);
    const UtcTime ofTheChest = NextRound("volcano_chest", january).endsAt,
                  ofTheBoss = NextRound("giga_press", january).endsAt,
                  ofTheSeason = NextRound("season_of_rust", january - 24h * 7).endsAt,
                  ofTheFirstWeek = january + 24h * 7;
    const auto aMinute = [](GameHost& game) { game.Run(60s); };
    const auto sleepUntilFree = [](GameHost& game) { SleepFor(game, 21h); };
    const std::initializer_list<Case> cases{
        {"keys of a machine that ends", ofTheChest,
         [](GameHost& game) {
             Grant(game, {TLEChestKeyReward(7, "volcano_key")});
             OpenSection(game, "ModuleFactory");
             for (Node* const tab : game.engine.stage.FindActive("tabsPlace/content")->Children())
                 if (tab->name.starts_with("Chest_")) game.Tap(*tab);
             game.Run(1s);
             game.Tap("tleChestView/dropX10");
         },
         "NotEnoughConversionPopupView", aMinute, "This event is over. Something new comes soon!"},
        {"an offer of the day", ofTheChest,
         [](GameHost& game) {
             (void)Services().currencies.UpdateAmount(CurrenciesType::ScrapDust, ItemType::Cheat, 30, true);
             OpenSection(game, "SecretSection");
             game.Tap("Offer_dust_print_key/buyButton");
         },
         "ModalChoicePopup", aMinute, "This offer has just ended. Nothing was paid."},
        {"a fight with a boss whose event ends", ofTheBoss,
         [](GameHost& game) { (void)WaitForPopup(game, "WelcomePopup", "Giga Press"); }, "WelcomePopup", aMinute,
         "This event is over. Something new comes soon!"},
        {"a season, which has its own last message", ofTheSeason,
         [](GameHost& game) { (void)WaitForPopup(game, "WelcomePopup", "Season of Rust"); }, "WelcomePopup", aMinute,
         "The fair has packed up. See you at the next one!"},
        {"an offer of the player's first week", ofTheFirstWeek,
         [](GameHost& game) {
             const int firstReward = GetDayByDayContent("first_week").milestones[0]->rewardAmountRequiredForClaim;
             (void)game.backend.ExecuteAction(AddTLEDayByDayXPCheatAction(firstReward, "first_week"));
             for (const char* const tap : {"hubMainMenuRightSidePanel/card/button#3", "EventInfoPopup/gotItButton",
                                           "DayByDayWindow/tab_specials"})
                 game.Tap(tap);
             (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 70, true);
             game.Tap("Offer_week_pack_1/buyButton");
         },
         "ModalChoicePopup", SleepThroughTheFirstWeek, "You forgot something here. Take it along!"},
        {"energy that is full again", ofTheChest,
         [](GameHost&) {
             (void)Services().currencies.UpdateAmount(CurrenciesType::Battergy, ItemType::Cheat, 1, true);
             AskForMissingAsync(CurrenciesType::Battergy, 2, "Test");
         },
         "NotEnoughResourcesPopup", [](GameHost& game) { Grant(game, {CurrencyReward(CurrenciesType::Battergy, 1)}); },
         nullptr},
        {"a print that is free again", ofTheChest,
         [](GameHost& game) {
             (void)game.backend.ExecuteAction(GachaChestBluePrintRewardsFreeAction());
             (void)Services().currencies.UpdateAmount(CurrenciesType::PrintKey, ItemType::Cheat, 0, true);
             OpenSection(game, "ModuleFactory");
             game.Tap("chestView/dropX1");
         },
         "NotEnoughConversionPopupView", sleepUntilFree, nullptr},
        {"new opponents that are free again", ofTheChest,
         [](GameHost& game) {
             (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 0, true);
             for (const char* const tap : {"hubMainMenuRightSidePanel/card/button#2", "TournamentInfoPopup/closeButton",
                                           "TournamentHUD/matchMakingButton"})
                 game.Tap(tap);
             for (int press = 0; press < 4; ++press) {
                 game.Run(2s);
                 game.Tap("TournamentMatchmakingWindow/refreshButton");
             }
         },
         "NotEnoughResourcesPopup", sleepUntilFree, nullptr},
        {"a jar that is free again after midnight", ofTheChest,
         [](GameHost& game) {
             (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 0, true);
             (void)game.backend.ExecuteAction(IdleIncomeDropMaximumPassiveIncomeFreeAction());
             for (const char* const tap : {"idleIncomeEntry/button", "IdleIncomeLevelUpPopup/closeButton",
                                           "moreRewardsButton", "IdleIncomeMoreRewardsWindow/buyButton"})
                 game.Tap(tap);
         },
         "NotEnoughResourcesPopup", aMinute, nullptr},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const bool isWelcomed = c.question == std::string_view("WelcomePopup");
        GameHost game{{.files = isWelcomed ? UnlockedPlayerWithNews() : UnlockedPlayer(),
                       .date = c.time - 1min,
                       .acceptsCheats = true}};
        if (isWelcomed)
            game.Run(5s);
        else
            EnterWorkshop(game);
        c.ask(game);
        game.Run(1s);
        ASSERT_TRUE(game.engine.stage.FindActive(c.question)) << game.Tree();
        const int vuvo = Services().currencies.GetAmount(CurrenciesType::Vuvo);
        c.end(game);
        game.Run(2s);
        EXPECT_FALSE(game.engine.stage.FindActive(c.question));
        EXPECT_EQ(game.Shows<PopupView>(), c.message != nullptr);
        if (c.message) {
            const auto isShown = [&] { return game.Tree().find(c.message) != std::string::npos; };
            for (int others = 0; others < 20 && !isShown(); ++others) { // more urgent news comes first
                PressAway(game);
                game.Run(500ms);
            }
            EXPECT_TRUE(isShown()) << game.Tree();
            PressAway(game);
            game.Run(1s);
            EXPECT_FALSE(isShown()) << "the message is closed";
        }
        EXPECT_GE(Services().currencies.GetAmount(CurrenciesType::Vuvo), vuvo);
    }
}

} // namespace
} // namespace vettle
