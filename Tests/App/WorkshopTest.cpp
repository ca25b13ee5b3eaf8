#include "App/GameHost.h"
#include "Features/Workshop/WorkshopEnvironmentView.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/SquadActions.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct WorkshopTest : testing::Test {
    WorkshopTest() {
        game.RunUntil([&] { return game.Shows<WorkshopEnvironmentView>(); }, 5s);
        game.Run(1s);
    }
    // The robots to be seen, from left to right, with their places.
    std::map<float, std::string> Shown() {
        std::map<float, std::string> shown;
        for (const RobotPortrait* view : game.Find<WorkshopEnvironmentView>()->FindAllBelow<RobotPortrait>())
            if (view->IsActive()) shown[view->anchoredPosition->x] = view->RobotId().String();
        return shown;
    }
    bool ShowsHologram() { return game.Get("WorkshopEnvironmentView").FindNode("hologramRobotObject")->IsActive(); }
    void Do(const Poly<PlayerActionRoot>& action) {
        EXPECT_EQ(game.game.backend.ExecuteAction(action), ActionResult::Success);
    }

    using Robots = std::map<float, std::string>;
    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(WorkshopTest, RobotsOfTheSquadTakeTurnsOnTheStage) {
    EXPECT_EQ(Shown(), (Robots{{0, "Scrapjaw"}}));
    game.Tap("WorkshopHUD/rightRobotButton");
    game.Run(150ms);
    EXPECT_LT(Shown().begin()->first, -50);
    EXPECT_EQ(Shown().begin()->second, "Scrapjaw");
    game.Run(250ms);
    EXPECT_GT(Shown().begin()->first, 50);
    game.SavePicture("build/Pictures/workshop-switch.png");
    game.Run(300ms);
    EXPECT_EQ(Shown(), (Robots{{0, "Puddle"}}));

    game.Tap("WorkshopHUD/rightRobotButton"); // and back before he is gone
    game.Run(100ms);
    game.Tap("WorkshopHUD/leftRobotButton");
    game.Run(400ms);
    EXPECT_EQ(Shown(), (Robots{{0, "Puddle"}}));
    for (int i = 0; i < 5; ++i) game.Tap("WorkshopHUD/leftRobotButton");
    game.Run(1s);
    EXPECT_EQ(Shown(), (Robots{{0, "Clod"}}));
}

TEST_F(WorkshopTest, AHologramStandsInForAnEmptySquad) {
    EXPECT_FALSE(ShowsHologram());
    for (const char* robot : {"Scrapjaw", "Clod"}) Do(RemoveRobotFromSquadAction(robot, 0));
    game.Run(1s);
    EXPECT_EQ(Shown(), (Robots{{0, "Puddle"}}));
    EXPECT_THROW(game.Get("WorkshopHUD/rightRobotButton"), std::invalid_argument); // nobody to turn to
    Do(RemoveRobotFromSquadAction("Puddle", 0));
    EXPECT_EQ(Shown(), Robots());
    EXPECT_TRUE(ShowsHologram());
    Do(AddRobotToSquadAction("Clod", 1, 0));
    game.Run(1s);
    EXPECT_EQ(Shown(), (Robots{{0, "Clod"}}));
    EXPECT_FALSE(ShowsHologram());
}

TEST_F(WorkshopTest, ARobotShowsWhatItWears) {
    const RobotPortrait& robot = *game.Find<RobotPortrait>();
    const Color before = robot.body;
    EXPECT_TRUE(Services().robots.TrySetRobotModules("Scrapjaw", Empty));
    EXPECT_NE(robot.body.Get(), before);
}

TEST_F(WorkshopTest, TheProfileCountsWhatThePlayerHas) {
    game.Tap("WorkshopHUD/profileButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("PlayerWindow/numbersOfRobotsText"), "3");
    EXPECT_EQ(game.Text("PlayerWindow/numbersOfModulesText"), "18");
    EXPECT_NE(game.Text("PlayerWindow/playersPowerText"), "0");
}

TEST(Workshop, MailsAreShownClaimedAndGone) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.Tap("MailPopupView/claimButton");
    game.Tap("MailDailyGiftPopUpView/claimButton");
    game.Run(2s);
    EXPECT_TRUE(game.game.backend.Player().mailInbox.IsEmpty());
    EXPECT_EQ(game.Text("WorkshopHUD/currencyContaines/0/valueText"), "800"); // 500, 200 and 100
    game.Tap("WorkshopHUD/settingsButton");
}

} // namespace
} // namespace vettle
