#include "Features/Robots/SquadWindow.h"
#include "App/GameHost.h"
#include "Features/Robots/RobotWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/SquadData.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct SquadWindowTest : testing::Test {
    SquadWindowTest() {
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
        game.Run(1s);
        game.Tap("WorkshopHUD/squadButton");
        game.RunUntil([&] { return game.Shows<SquadWindow>(); }, 5s);
        game.Run(500ms);
    }
    // The names of the robots by slot, as in the saved squad; an empty slot has an empty name.
    static std::vector<std::string> Squad() {
        std::vector<std::string> names;
        for (const Text& id : Services().backend.Player().Squads().TryGetSquad(0)->robots) {
            const auto robot = Services().robots.GetRobotContainerById(id);
            names.push_back(robot ? robot->Data().name.String() : "");
        }
        return names;
    }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(SquadWindowTest, RobotsCanBeRemovedAndMoved) {
    using Names = std::vector<std::string>;
    const Names all = Squad(); // the cards show the first robot, then the last, then the middle one
    game.Tap("SquadWindow/modifyButton");
    game.Run(1s);
    game.Tap("SquadWindow/slots/1/removeButton");
    game.Run(1s);
    EXPECT_EQ(Squad(), (Names{all[0], "", all[2]}));

    const std::string lost = game.Text("SquadWindow/powerChangeText");
    game.Tap("SquadWindow/slots/1");
    game.Tap("SquadWindow/cards/robot"); // this robot moves from another slot
    game.Run(1s);
    EXPECT_EQ(game.Text("SquadWindow/powerChangeText"), lost); // the move has changed no power
    EXPECT_EQ(Squad(), (Names{"", all[0], all[2]}));
    EXPECT_EQ(game.Text("SquadWindow/slots/1/nameText"), all[0]);

    game.Tap("SquadWindow/cards/robot"); // this robot is already in the slot, and leaves it
    game.Run(1s);
    EXPECT_EQ(Squad(), (Names{"", "", all[2]}));
}

TEST_F(SquadWindowTest, NextRobotTakesTheFreedPlace) {
    const std::vector<std::string> all = Squad();
    game.Tap("SquadWindow/modifyButton"); // marks the first place
    game.Run(1s);
    game.Tap("SquadWindow/slots/1/removeButton");
    game.Run(1s);
    game.Tap("SquadWindow/cards/robot#3"); // the robot that has left
    game.Run(1s);
    EXPECT_EQ(Squad(), all);
}

TEST_F(SquadWindowTest, EachCompletePairOfAnElementIsMarked) {
    const int modules = CountModules(Services().squads.GetSquadRobotContainers(), ElementType::Fire);
    const auto marks = game.Get("SquadWindow/elementItems/0/milestonesUI").Children();
    EXPECT_EQ(std::ranges::count_if(marks, &Node::IsActive), modules / 2);
}

TEST_F(SquadWindowTest, CardsCanBeSortedByLevel) {
    game.Tap("SquadWindow/modifyButton");
    game.Run(1s);
    RobotCardList& cards = *game.Find<RobotCardList>();
    const auto names = [&] {
        std::vector<std::string> inOrder;
        for (const auto* card : cards.FindAllBelow<UIRobotCardItem>())
            inOrder.push_back(card->GetRobotContainer()->Data().name.String());
        return inOrder;
    };
    const std::vector<std::string> byPower = names();
    ASSERT_GT(byPower.size(), 2u);
    const auto eachLevel = [&](int step) {
        int level = 0;
        for (const auto* card : cards.FindAllBelow<UIRobotCardItem>())
            const_cast<RobotSaveData&>(card->GetRobotContainer()->Data()).level = level += step;
    };
    eachLevel(1);
    cards.SortByLevel();
    eachLevel(0); // resets the levels, which the server does not know
    EXPECT_EQ(names(), std::vector(byPower.rbegin(), byPower.rend()));
    cards.Sort(true);
    EXPECT_EQ(names(), byPower);
}

TEST_F(SquadWindowTest, RobotsOfTheSquadChangePlaces) {
    const std::vector<std::string> all = Squad();
    game.Tap("SquadWindow/modifyButton"); // marks the first place
    game.Run(1s);
    game.Tap("SquadWindow/cards/robot#2"); // the last robot
    game.Run(1s);
    EXPECT_EQ(Squad(), (std::vector{all[2], all[1], all[0]}));

    game.Tap("SquadWindow/slots/1/removeButton");
    game.Run(1s);
    game.Tap("SquadWindow/slots/0");
    game.Tap("SquadWindow/cards/robot"); // the robot that is now in the last place
    game.Run(1s);
    EXPECT_EQ(Squad(), (std::vector{all[0], std::string(), all[2]})) << "the free place stays free";
}

TEST_F(SquadWindowTest, BackKeyClosesThePanelOnTopFirst) {
    game.Tap("SquadWindow/modifyButton");
    game.Tap("SquadWindow/descriptionPopupButton");
    game.Run(500ms);
    const auto press = [this] {
        game.engine.input.PressKey(Key::Back);
        game.Run(1s);
    };
    const auto shows = [this](const char* node) { return game.engine.stage.FindActive(node) != nullptr; };
    press();
    EXPECT_FALSE(shows("SquadWindow/squadDescriptionPopup"));
    EXPECT_TRUE(shows("SquadWindow/robotCards")) << "the next press closes the cards";
    press();
    EXPECT_FALSE(shows("SquadWindow/robotCards"));
    EXPECT_TRUE(game.Shows<SquadWindow>());
    press();
    EXPECT_FALSE(game.Shows<SquadWindow>());
}

TEST_F(SquadWindowTest, SlotOpensItsRobotOrTheSelection) {
    game.Tap("SquadWindow/slots/2");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<RobotWindow>());
    EXPECT_EQ(Services().robots.GetCurrentRobotContainer()->Data().name.String(), Squad()[2]);
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<SquadWindow>());

    EXPECT_EQ(Services().squads.RemoveRobotFromSquad(Services().robots.GetCurrentRobotId(), 0), ActionResult::Success);
    game.Run(1s);
    game.Tap("SquadWindow/slots/2");
    game.Run(1s);
    const Vector2 card = game.MiddleOf(game.Get("SquadWindow/cards/robot"));
    game.engine.input.Press(card);
    game.Run(1s); // a long press
    game.engine.input.Release(card);
    game.Run(1s);
    EXPECT_FALSE(Squad()[2].empty());
    game.Tap("SquadWindow/closeButton"); // closes the selection; the next press closes the window
    game.Run(1s);
    EXPECT_TRUE(game.Shows<SquadWindow>());
    game.Tap("SquadWindow/closeButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<SquadWindow>());
}

TEST_F(SquadWindowTest, SlotShowsThatItsRobotCanBeImproved) {
    const Node& badge = *game.Find<SquadWindow>()->FindNode("slots/0/squadBadge");
    EXPECT_FALSE(badge.IsActive());
    const auto power = [] { return Services().robots.GetRobotContainerById("Scrapjaw")->GetTotalPower(); };
    const int before = power();
    // now a module is available for the robot
    ASSERT_EQ(Services().robots.TryDetachModule("head_ember"), ActionResult::Success);
    game.Run(1s);
    EXPECT_TRUE(badge.IsActive());
    game.SavePicture("build/Pictures/squad-badge.png");
    ASSERT_EQ(Services().robots.TryAttachModule(*Services().modules.GetModuleContainerByTemplateId("head_ember")),
              ActionResult::Success);
    ASSERT_EQ(
        Services().modules.TryUpgradeModuleLevel(*Services().modules.GetModuleContainerByTemplateId("head_ember")),
        ActionResult::Success);
    game.Run(1s);
    EXPECT_GT(power(), before);
    EXPECT_EQ(game.Text("SquadWindow/slots/0/powerText"), FormattedAmount(power()));
}

} // namespace
} // namespace vettle
