#include "Features/Battle/BattleState.h"

#include "App/GameHost.h"
#include "Features/Battle/BattleFinish.h"
#include "Features/Battle/SelectionRobotWindowBase.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Start/ModalMessageView.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/Battles/PVEBattle.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/PlainMode.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct SelectionWindow : SelectionRobotWindowBase {
    Task<> ShowSelectionRobotWindowAsync() override {
        co_await Delay(100ms);
        isShown = true;
    }
    void AutoSetUpUnits() override { isFilled = isShown; }
    Task<> ConfirmSelectionAsync() override { return NextFrame(); }

    bool isShown = false;
    bool isFilled = false;
};

// A mode whose level loads slowly, or not at all.
struct SlowMode : PlainMode<PVEBattle> {
    SlowMode() {
        screen = UIId::FusionWindow;
        hasWave = false;
    }
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override {
        ++tries;
        co_await Delay(1s);
        if (isMissing) co_return std::nullopt;
        co_return LevelContainer();
    }
    Task<> ShowResultAsync(BattleEnd) override { throw std::runtime_error("the result has no picture"); }
    bool isMissing = false;
    int tries = 0;
};

struct BattleStateTest : testing::Test {
    BattleStateTest() {
        Catalogue& catalogue = game.engine.catalogue;
        AddTemplate<SelectionWindow>(catalogue, "FusionWindow");
        game.Tap("PrivacyPolicyPopup/acceptButton");
        PassTutorials(game);
        game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 5s);
        mode = &Services().battleModes.Register<SlowMode>(LevelModes::Tournament);
    }
    void Enter(LevelModes mode) {
        Services().map.SetCurrentMapType(MapSectorType::Junkyard);
        Services().map.SetCurrentLevelIndex(1);
        Services().map.SetLevelMode(mode);
        Services().states.Enter<LoadLevelState>(SceneName::Battle);
    }
    void EnterAndWait(LevelModes mode) {
        Enter(mode);
        game.RunUntil([] { return Services().states.IsActive<BattleState>(); }, 5s);
        game.RunUntil([] { return Services().curtain.ActiveSources().empty(); }, 5s);
    }

    GameHost game;
    SlowMode* mode = nullptr;
};

TEST_F(BattleStateTest, EachModeOpensItsScreen) {
    struct Case {
        LevelModes mode;
        UIId screen;
    };
    for (const Case& c :
         {Case{LevelModes::PVE, UIId::SagaSelectionRobotWindow}, Case{LevelModes::Tutorial, UIId::SagaBattleHudWindow},
          Case{LevelModes::Tournament, UIId::FusionWindow}}) {
        SCOPED_TRACE(ToName(c.screen));
        EnterAndWait(c.mode);
        EXPECT_EQ(Services().ui.GetTopOpenedWindow(), c.screen);
        if (const auto* selection = game.Find<SelectionWindow>()) EXPECT_TRUE(selection->isFilled);
    }
}

TEST_F(BattleStateTest, UnknownModeReturnsToTheWorkshop) {
    Enter(static_cast<LevelModes>(1));
    game.Run(1s);
    game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 5s);
}

TEST_F(BattleStateTest, MissingBattleIsLoadedAgainOnTheSameScreen) {
    mode->isMissing = true;
    Enter(LevelModes::Tournament);
    game.RunUntil([this] { return game.Shows<ModalMessageView>(); }, 10s);
    const SelectionWindow* screen = game.Find<SelectionWindow>();
    mode->isMissing = false;
    game.Tap("ModalMessageView/button");
    game.RunUntil([] { return Services().curtain.ActiveSources().empty(); }, 5s);
    EXPECT_EQ(game.Find<SelectionWindow>(), screen);
    EXPECT_TRUE(screen->isFilled);
    EXPECT_EQ(mode->tries, 2);
}

TEST_F(BattleStateTest, SecondFailureReturnsToTheWorkshop) {
    mode->isMissing = true;
    Enter(LevelModes::Tournament);
    game.RunUntil([this] { return game.Shows<ModalMessageView>(); }, 10s);
    game.Tap("ModalMessageView/button");
    game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 10s);
    EXPECT_EQ(mode->tries, 2);
}

TEST_F(BattleStateTest, LeavingStopsTheLoadingOfABattle) {
    mode->isMissing = true;
    Enter(LevelModes::Tournament);
    game.RunUntil([this] { return game.Shows<ModalMessageView>(); }, 10s);
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    game.Run(3s);
    EXPECT_TRUE(game.Shows<ModalMessageView>()); // the message stays until its button is pressed
    game.Tap("ModalMessageView/button");
    game.Run(3s);
    EXPECT_TRUE(game.Shows<WorkshopHUD>());
    EXPECT_EQ(mode->tries, 1);

    mode->isMissing = false;
    EnterAndWait(LevelModes::Tournament);
    EXPECT_TRUE(game.Find<SelectionWindow>()->isFilled);
}

TEST_F(BattleStateTest, PlayerLeavesABattleWhoseResultCannotBeShown) {
    EnterAndWait(LevelModes::PVE);
    ShowBattleResult(EventType::OnDefeat{}); // no rewards, not even an empty list: the server refused the result
    game.Tap("ErrorPopUp/closeButton");
    game.RunUntil([this] { return game.Shows<MainMapHUD>(); }, 10s);

    EnterAndWait(LevelModes::Tournament);
    ShowBattleResult(EventType::OnVictory{});
    game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 10s);
}

} // namespace
} // namespace vettle
