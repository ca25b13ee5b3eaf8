// A question closes with what it asks about, and nothing is paid for that has gone.
#include "App/GameHost.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/ErrorPopUp.h"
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

TEST(ClosedQuestions, PayForNothingThatHasGone) {
    struct Case {
        const char* name;
        void (*ask)(GameHost& game);
        const char* question;
        void (*end)(GameHost& game);
        const char* told;
    };
    const auto midnight = [](GameHost& game) { game.Run(60s); };
    const std::initializer_list<Case> cases{
        {"keys of a machine that goes",
         [](GameHost& game) {
             Grant(game, {TLEChestKeyReward(7, "volcano_key")});
             OpenSection(game, "ModuleFactory");
             for (Node* const tab : game.game.engine.stage.FindActive("tabsPlace")->Children())
                 if (tab->name.starts_with("Chest_")) game.Tap(*tab);
             game.Run(1s);
             game.Tap("tleChestView/dropX10");
         },
         "NotEnoughConversionPopupView", midnight, "This event is over. Something new comes soon!"},
        {"an offer of that day",
         [](GameHost& game) {
             (void)Services().currencies.UpdateAmount(CurrenciesType::Vettle, ItemType::Cheat, 3000, true);
             OpenSection(game, "Bundles");
             game.Tap("Offer_vettle_print_key/buyButton");
         },
         "ModalChoicePopup", midnight, "This offer has just ended. Nothing was paid."},
        {"energy that has come back",
         [](GameHost&) {
             (void)Services().currencies.UpdateAmount(CurrenciesType::Battergy, ItemType::Cheat, 1, true);
             AskForMissingAsync(CurrenciesType::Battergy, 2, "Test");
         },
         "NotEnoughResourcesPopup", [](GameHost& game) { Grant(game, {CurrencyReward(CurrenciesType::Battergy, 1)}); },
         nullptr},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        GameHost game{{.files = OpenPlayer(),
                       .date = UtcTime(std::chrono::sys_days(std::chrono::January / 17 / 2026)) + 23h + 59min}};
        EnterWorkshop(game);
        c.ask(game);
        game.Run(1s);
        ASSERT_TRUE(game.game.engine.stage.FindActive(c.question)) << game.Tree();
        const int vuvo = Services().currencies.GetAmount(CurrenciesType::Vuvo);
        c.end(game);
        game.Run(2s);
        EXPECT_FALSE(game.game.engine.stage.FindActive(c.question));
        EXPECT_EQ(game.Shows<ErrorPopUp>(), c.told != nullptr);
        if (c.told) {
            EXPECT_EQ(game.Text("ErrorPopUp/description"), c.told);
            game.Tap("ErrorPopUp/closeButton");
            game.Run(1s);
            EXPECT_FALSE(game.Shows<ErrorPopUp>()) << "he has read it";
        }
        EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::Vuvo), vuvo);
    }
}

} // namespace
} // namespace vettle
