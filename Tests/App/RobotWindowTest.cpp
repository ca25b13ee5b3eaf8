#include "Features/Robots/RobotWindow.h"
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct RobotWindowTest : testing::Test {
    RobotWindowTest() {
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
        game.Run(1s);
        game.Tap("WorkshopHUD/robotButton");
        game.RunUntil([&] { return game.Shows<RobotWindow>(); }, 5s);
        game.Run(500ms);
    }
    static std::shared_ptr<RobotContainer> Robot() { return Services().robots.GetCurrentRobotContainer(); }
    std::string Power() { return game.Text("RobotWindow/robotInfo/powerText"); }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(RobotWindowTest, AModuleIsTakenOffAndPutOnAgain) {
    const int before = Robot()->GetTotalPower();
    EXPECT_EQ(Power(), std::to_string(before));
    game.Tap("RobotWindow/2/moduleImage"); // the head
    game.Run(500ms);
    game.Tap("RobotWindow/changeModuleButton");
    game.Run(500ms);
    game.Tap("RobotWindow/unequipButton");
    game.Run(3s);
    EXPECT_FALSE(Robot()->GetModuleOrSkeleton(ModuleType::Head));
    EXPECT_LT(Robot()->GetTotalPower(), before);
    EXPECT_EQ(Power(), std::to_string(Robot()->GetTotalPower()));

    game.Tap("RobotWindow/2/plus"); // the slot is empty now, which leads straight to the list
    game.Run(500ms);
    game.Tap("RobotWindow/equipButton");
    game.Run(3s);
    EXPECT_EQ(Robot()->GetTotalPower(), before);
    EXPECT_EQ(Power(), std::to_string(before));
}

TEST_F(RobotWindowTest, BackLeadsOutOfTheListAndThenOutOfTheWindow) {
    game.Tap("RobotWindow/2/moduleImage");
    game.Run(500ms);
    game.Tap("RobotWindow/changeModuleButton");
    game.Run(500ms);
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    ASSERT_TRUE(game.Shows<RobotWindow>());
    EXPECT_TRUE(game.Get("RobotWindow/changeModuleButton").IsActive());
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<RobotWindow>());
}

} // namespace
} // namespace vettle
