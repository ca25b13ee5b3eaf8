#include "App/GameHost.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Reserve/Features/EndlessDefeatWindow.h"
#include "Reserve/Features/RobotStatsDetailsPopup.h"
#include "Reserve/Features/UIDialogueText.h"
#include "Reserve/UI/ScenePopups.h"
#include "Reserve/UI/SimpleWindows.h"
#include "Reserve/UI/WindowButtons.h"
#include "Services/Battles/StatisticService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Texts/Amounts.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct ReserveScreensTest : testing::Test {
    ReserveScreensTest() {
        game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 20s);
        game.Run(2s);
    }
    static std::shared_ptr<RobotContainer> Robot() { return Services().robots.GetCurrentRobotContainer(); }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(ReserveScreensTest, EndlessBattleShowsItsPointsAndLeadsToTheMap) {
    EnterLevel(game, 1);
    Services().statistics.AddEndlessBattlePoints(1250);
    Services().ui.OpenWindowWithLoadingScreenAsync<EndlessDefeatWindow>();
    game.Run(2s);
    game.SavePicture("build/Pictures/battle-endless.png");
    EXPECT_EQ(game.Text("EndlessDefeatWindow/earnedPointsText"), "Points: 1,250");
    game.Tap("EndlessDefeatWindow/continueButton");
    game.RunUntil([this] { return game.Shows<MainMapHUD>(); }, 20s);
    EXPECT_TRUE(game.Shows<MainMapHUD>());
}

TEST_F(ReserveScreensTest, ConfirmingLeavesAPausedBattleForTheMap) {
    EnterLevel(game, 1);
    Services().timeScale.Pause();
    Services().ui.OpenWindowWithLoadingScreenAsync<ConfirmationWindow>();
    game.RunUntil([this] { return game.Shows<ConfirmationWindow>(); }, 10s);
    game.Tap("ConfirmationWindow/yesButton");
    game.RunUntil([this] { return game.Shows<MainMapHUD>(); }, 20s);
    EXPECT_TRUE(game.Shows<MainMapHUD>());
}

TEST_F(ReserveScreensTest, AnyWindowCanShowAModuleCard) {
    auto& card = Build<RewardModuleInfoPopUp>(*game.Find<WorkshopHUD>(), "moduleCard");
    card.Stretch();
    const auto head = Robot()->GetModuleOrSkeleton(ModuleType::Head);
    card.Initialize(head);
    card.ShowPopup();
    game.Run(1s);
    game.SavePicture("build/Pictures/module-card.png");
    EXPECT_EQ(game.Text("moduleCard/powerText"), FormattedAmount(head->GetTotalPower()));
    game.Tap("moduleCard/closeButton");
    game.Run(1s);
    EXPECT_FALSE(card.IsActive());
}

TEST_F(ReserveScreensTest, ShowsTheStatsOfARobot) {
    Services().popups.EnqueueLast<RobotStatsDetailsPopup>({Robot()});
    game.Run(500ms);
    game.SavePicture("build/Pictures/robot-stats.png");
    EXPECT_EQ(game.Text("RobotStatsDetailsPopup/powerText"), FormattedAmount(Robot()->GetTotalPower()));
    game.Tap("RobotStatsDetailsPopup/abilitiesParent/0");
    game.Run(500ms);
    game.Tap("RobotStatsDetailsPopup/closeButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<RobotStatsDetailsPopup>());
}

TEST_F(ReserveScreensTest, DialogueLineFadesWhileTheGameIsPaused) {
    game.engine.stage.layouts.Set("UIDialogueText", R"({ "": { "size": [700, 160] },
        "background": { "anchor": "fill", "box": "speech" }, "text": { "anchor": "fill", "style": "label", "color": "ink" } })");
    auto& line = Build<UIDialogueText>(Services().uiCore.uiCanvas, "line");
    const CharacterStaticData speaker;
    line.Initialize("Hold this for me.", speaker);
    game.engine.loop.clocks.timeScale = 0;
    line.Show(500ms);
    game.Run(1s);
    game.SavePicture("build/Pictures/Story/line.png");
    EXPECT_EQ(line.group.alpha, 1);
    EXPECT_EQ(game.Text("line/text"), "Hold this for me.");
    line.Hide(500ms);
    game.Run(1s);
    EXPECT_EQ(line.group.alpha, 0);
}

TEST_F(ReserveScreensTest, ButtonOpensTheSceneNamedInItsLayout) {
    game.Run(5s);
    game.engine.stage.layouts.Set("UILoadSceneButton",
                                  R"({ "": { "scene": "Map", "size": [300, 100], "box": "primary" } })");
    game.Tap(Build<UILoadSceneButton>(*game.Find<WorkshopHUD>(), "way"));
    game.RunUntil([this] { return game.Shows<MainMapHUD>(); }, 10s);
}

} // namespace
} // namespace vettle
