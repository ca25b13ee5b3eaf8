// Rapid taps on a button must not pay for something that appears in the same place afterwards.
#include "App/GameHost.h"
#include "Features/Robots/Modules/ModuleRankUpRewardPopup.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Place {
    const char* name;
    std::vector<const char*> way;                   // from the workshop to the button
    CurrenciesType currency = CurrenciesType::Vuvo; // must not be spent
    // the offer that the first tap buys; null: the first tap costs nothing
    const char* offer = nullptr;
};

void PrintTo(const Place& place, std::ostream* out) { *out << place.name; }

struct QuickFingers : testing::Test {
    QuickFingers() { EnterWorkshop(game); }
    void Follow(std::span<const char* const> way) {
        for (const char* const step : way) {
            if (step == std::string_view("StandaloneChest") && !game.engine.stage.FindActive(step))
                continue; // this tab exists only while there is another machine
            game.Tap(step);
            game.Run(2s);
        }
    }
    void TapTwice(std::string_view path) {
        const Vector2 place = game.MiddleOf(game.Get(path));
        game.TapAt(place);
        game.Run(120ms);
        game.TapAt(place);
        game.Run(1s);
    }

    static constexpr UtcTime kThirdDay = std::chrono::sys_days(std::chrono::January / 7 / 2026) + 12h;

    GameHost game{{.files = UnlockedPlayer(), .date = kThirdDay}}; // everything is on sale from this day on
};

struct QuickFingersAtPlaces : QuickFingers, testing::WithParamInterface<Place> {};

TEST_P(QuickFingersAtPlaces, PayOnlyForTheFirstTap) {
    const auto& [name, way, currency, offer] = GetParam();
    const SharedGameConfig& config = game.backend.Player().Config();
    const int price = offer ? config.offers[offer].metaResourcePrice->amount : 0;
    Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000), CurrencyReward(CurrenciesType::PrintKey, 20)});
    Follow(std::span(way).first(way.size() - 1));
    const int before = Services().currencies.GetAmount(currency);
    TapRepeatedly(game, way.back());
    game.SavePicture(Format("build/Pictures/quick-{0}.png", name));
    EXPECT_EQ(Services().currencies.GetAmount(currency), before - price) << game.Tree();
}

TEST_F(QuickFingers, DoNotPutARemovedModuleBack) {
    Follow(std::array{"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "changeModuleButton"});
    const auto power = [] { return Services().robots.GetCurrentRobotContainer()->GetTotalPower(); };
    const int before = power();
    TapRepeatedly(game, "unequipButton");
    game.Run(1s);
    EXPECT_LT(power(), before);
}

TEST_F(QuickFingers, StopAtTheLastLevel) {
    Follow(std::array{"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage"});
    TapRepeatedly(game, "levelUpButton", 10);
    game.Run(1s);
    EXPECT_TRUE(game.IsInReach(game.Get("RobotWindow/rankUpButton"))) << game.Tree();
}

TEST_F(QuickFingers, DoNotSkipTheNewRank) {
    Follow(std::array{"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "smallRankUpButton"});
    TapRepeatedly(game, "rankButton");
    EXPECT_TRUE(game.Shows<ModuleRankUpRewardPopup>()) << game.Tree();
}

// The settings button lies under the close button of every window.
TEST_F(QuickFingers, CloseAWindowWithoutOpeningTheSettings) {
    Follow(std::array{"WorkshopHUD/squadButton"});
    TapRepeatedly(game, "SquadWindow/closeButton", 2);
    game.Run(1s);
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::WorkshopHUD)) << game.Tree();
}

TEST_F(QuickFingers, OpenTheSettingsOneSecondAfterClosingAWindow) {
    Follow(std::array{"WorkshopHUD/squadButton"});
    const Vector2 place = game.MiddleOf(game.Get("SquadWindow/closeButton"));
    game.TapAt(place);
    game.Run(1s);
    game.TapAt(place);
    game.Run(1s);
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::SettingsWindow)) << game.Tree();
}

// On this day a boss has its card there.
TEST_F(QuickFingers, OpenTheHubWithoutTheCardBehindTheButton) {
    TapRepeatedly(game, "WorkshopHUD/battleButton");
    game.Run(1s);
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::HubWindow)) << game.Tree();
}

TEST_F(QuickFingers, OpenACardThatTheyKeepTapping) {
    game.Tap("WorkshopHUD/battleButton");
    const Vector2 place = game.engine.input.PointerPosition();
    for (int tap = 0; tap < 3; ++tap) {
        game.Run(400ms);
        game.TapAt(place);
    }
    game.Run(1s);
    EXPECT_FALSE(Services().ui.IsTopWindow(UIId::HubWindow)) << game.Tree();
}

TEST_F(QuickFingers, ChooseRobotsBeforeTheFight) {
    Follow(std::array{"WorkshopHUD/battleButton", "HubWindow/card/button#3", "TournamentInfoPopup/closeButton",
                      "matchMakingButton", "enemyItems/1"});
    TapRepeatedly(game, "TournamentMatchmakingWindow/battleButton");
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::TournamentSelectionRobotWindow)) << game.Tree();
}

TEST_F(QuickFingers, OpenTheRobotsOfAFightWithoutTakingOneOut) {
    EnterLevel(game, 4);
    for (const char* const opener : {"selectRobotsButton", "places/1"}) {
        TapTwice(Format("SagaSelectionRobotWindow/{0}", opener));
        EXPECT_EQ(Services().robots.selectedRobots.size(), 3) << opener;
        game.Tap("robotListPanel/doneButton");
        game.Run(1s);
    }
    game.Tap("SagaSelectionRobotWindow/places/1");
    game.Run(120ms);
    game.Tap(game.Get("PlayerRobot_1/removeButton")); // appears where the player may have tapped the robot
    game.Run(1s);
    EXPECT_EQ(Services().robots.selectedRobots.size(), 3);
}

TEST_F(QuickFingers, ChangeTheSquadWithoutUndoingIt) {
    Follow(std::array{"WorkshopHUD/squadButton"});
    TapTwice("SquadWindow/modifyButton");
    EXPECT_TRUE(game.engine.stage.FindActive("SquadWindow/robotCards"));
    TapTwice("SquadWindow/cards/robot#2"); // takes the marked place, and must not leave it again
    EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
}

TEST_F(QuickFingers, TakeTwoNeighboursOutOfTheTeam) {
    EnterLevel(game, 4);
    game.Tap("SagaSelectionRobotWindow/selectRobotsButton");
    game.Run(1s);
    const auto tapEdge = [&](const Node& card, float x) { game.TapAt(game.engine.screen.ToScreen(card, {x, 0})); };
    const Node &left = game.Get("robotListPanel/robot"), &right = game.Get("robotListPanel/robot#2");
    tapEdge(left, left.Rectangle().max.x - 10);
    game.Run(300ms);
    tapEdge(right, right.Rectangle().min.x + 10);
    EXPECT_EQ(Services().robots.selectedRobots.size(), 1);
}

// The question before a large purchase can have its button where the player has just tapped the price.
TEST_F(QuickFingers, ReadAQuestionBeforeTheyAgree) {
    const auto answer = Services().popups.EnqueueLast<ModalChoicePopup>({"", "", "Buy", "Cancel"}).AwaitClosed();
    game.Run(1s);
    const Vector2 place = game.MiddleOf(game.Get("ModalChoicePopup/confirmButton"));
    game.engine.events.enabled = false; // the first tap hits nothing
    game.TapAt(place);
    game.engine.events.enabled = true;
    game.Run(400ms);
    game.TapAt(place);
    game.Run(1s);
    EXPECT_FALSE(answer.IsDone());
    game.TapAt(place);
    game.Run(1s);
    EXPECT_TRUE(answer.IsDone() && answer.Result().output);
}

INSTANTIATE_TEST_SUITE_P(
    All, QuickFingersAtPlaces,
    testing::Values(
        Place{"conveyor", {"shopButton", "Section_RollingOffers", "Offer_0/buyButton"}},
        Place{"offers", {"shopButton", "Offer_didivar_50/buyButton"}, CurrenciesType::Vuvo, "didivar_50"},
        Place{"packs",
              {"shopButton", "Section_Currency", "Offer_vettle_1000/buyButton"},
              CurrenciesType::Vuvo,
              "vettle_1000"},
        Place{"fabricator",
              {"shopButton", "Section_ModuleFactory", "StandaloneChest", "freeDropButton"},
              CurrenciesType::PrintKey},
        Place{"jar", {"idleIncomeEntry", "IdleIncomeLevelUpPopup/closeButton", "moreRewardsButton", "freeButton"}},
        Place{"levels",
              {"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "changeModuleButton",
               "moduleCardsHolder/2/moduleImage", "equipButton"},
              CurrenciesType::Vettle},
        Place{"ranks",
              {"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "smallRankUpButton", "rankButton"},
              CurrenciesType::Vettle}),
    [](const auto& test) { return std::string(test.param.name); });

} // namespace
} // namespace vettle
