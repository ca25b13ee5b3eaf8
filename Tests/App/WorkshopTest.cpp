#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotMessages.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(Workshop, TheSquadStandsOnItsStage) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, std::chrono::seconds(5));
    const Node& stage = game.Get("WorkshopEnvironmentView");
    const Node& hologram = *stage.FindNode("hologramRobotObject");
    const Node& first = *stage.FindNode("unitViewHandlers/0");
    EXPECT_TRUE(hologram.IsActive()); // a new player has no robot yet
    EXPECT_FALSE(first.IsActive());

    PlayerModel& player = game.game.backend.Player();
    const auto& modules = player.Config().modulesConfig.Values();
    const auto skeleton = std::ranges::find(modules, ModuleType::Skeleton, &ModuleSharedData::type);
    player.Robots().AddRobot("first", "Ada", *skeleton);
    player.Squads().squads = {SquadSaveData()};
    player.Squads().squads[0]->SetRobot(0, "first");
    player.Publish(UpdateSquadMessage{"first", 0});
    EXPECT_FALSE(hologram.IsActive());
    EXPECT_TRUE(first.IsActive());
    EXPECT_FALSE(stage.FindNode("unitViewHandlers/1")->IsActive());
}

TEST(Workshop, TheProfileCountsWhatThePlayerHas) {
    GameHost game({.files = GrownPlayer()});
    game.Tap("WorkshopHUD/profileButton");
    game.Run(std::chrono::seconds(1));
    EXPECT_EQ(game.Text("PlayerWindow/numbersOfRobotsText"), "3");
    EXPECT_EQ(game.Text("PlayerWindow/numbersOfModulesText"), "18");
    EXPECT_NE(game.Text("PlayerWindow/playersPowerText"), "0");
}

TEST(Workshop, MailsAreShownClaimedAndGone) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.Tap("MailPopupView/claimButton");
    game.Tap("MailDailyGiftPopUpView/claimButton");
    game.Run(std::chrono::seconds(2));
    EXPECT_TRUE(game.game.backend.Player().mailInbox.IsEmpty());
    EXPECT_EQ(game.Text("WorkshopHUD/currencyContaines/0/valueText"), "800"); // 500, 200 and 100
    game.Tap("WorkshopHUD/settingsButton");
}

} // namespace
} // namespace vettle
