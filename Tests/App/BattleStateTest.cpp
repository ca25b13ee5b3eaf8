#include "Features/Start/States/BattleState.h"

#include "App/GameHost.h"
#include "Features/Battle/SelectionRobotWindowBase.h"
#include "Features/Start/LoadingCurtain.h"
#include "Features/Start/ModalMessageView.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct ScreenWithoutSelection : WindowBase {
    ScreenWithoutSelection() : WindowBase(Absent) {}
};

struct SelectionWindow : SelectionRobotWindowBase {
    Task<> ShowSelectionRobotWindowAsync() override {
        co_await Delay(100ms);
        isShown = true;
    }
    void AutoSetUpUnits() override { isFilled = isShown; }
    Task<> StartBattleAsync() override { return NextFrame(); }

    bool isShown = false;
    bool isFilled = false;
};

struct Battles : IGameFactory {
    Task<LoadStatus> CreateBattleAsync() override {
        ++tries;
        co_await Delay(1s);
        co_return status;
    }
    void LeaveBattle() override { ++left; }
    LoadStatus status = LoadStatus::None; // which is no failure
    int tries = 0;
    int left = 0;
};

struct League : ITournamentService {
    TournamentBattleSceneMode BattleSceneMode() const override { return mode; }
    void SetCurrentEnemyRobots(const RobotContainers&) override {}
    void TrySendUnsentAnalytics() override {}
    TournamentBattleSceneMode mode = TournamentBattleSceneMode::Battle;
};

struct Towers : ITowerService {
    std::optional<TowerSelection> TryGetCurrentSelection() const override { return selection; }
    bool IsTutorialRequestedForTower(const std::string& towerId) const override { return towerId == requested; }
    void ResetTutorialRequest() override { requested.clear(); }
    Task<std::optional<LevelContainer>> GetCurrentLevelContainerAsync() override { co_return std::nullopt; }
    void ApplyRoomCompletion(const TowerRoomCompletedMessage&) override {}

    std::optional<TowerSelection> selection = TowerSelection{"Tower_1", 3};
    std::string requested = "Tower_1";
};

struct BattleStateTest : testing::Test {
    BattleStateTest() {
        Catalogue& catalogue = game.game.engine.catalogue;
        for (const char* name : {"TournamentSelectionRobotWindow", "TournamentDefenceSelectionRobotWindow"})
            AddTemplate<SelectionWindow>(catalogue, name);
        for (const char* name : {"TowerMenuWindow", "BossFightWindow"})
            AddTemplate<ScreenWithoutSelection>(catalogue, name);
        game.Tap("PrivacyPolicyPopup/acceptButton");
        PassTutorials(game);
        game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 5s);
        Services().battles = {&factory, &league, &towers};
    }
    void Enter(LevelModes mode) {
        Services().map.SetLevelMode(mode);
        Services().states.Enter<LoadLevelState>(SceneName::Battle);
    }
    void EnterAndWait(LevelModes mode) {
        Enter(mode);
        game.RunUntil([] { return Services().states.IsActive<BattleState>(); }, 5s);
        game.RunUntil([] { return Services().curtain.ActiveSources().empty(); }, 5s);
    }

    GameHost game;
    Battles factory;
    League league;
    Towers towers;
};

TEST_F(BattleStateTest, EachModeHasItsScreen) {
    struct Case {
        LevelModes mode;
        TournamentBattleSceneMode scene;
        UIId screen;
    };
    using enum TournamentBattleSceneMode;
    for (const Case& c : {Case{LevelModes::PVE, Battle, UIId::SagaSelectionRobotWindow},
                          Case{LevelModes::Tutorial, Battle, UIId::SagaBattleHudWindow},
                          Case{LevelModes::Tournament, Battle, UIId::TournamentSelectionRobotWindow},
                          Case{LevelModes::Tournament, RobotSelection, UIId::TournamentDefenceSelectionRobotWindow},
                          Case{LevelModes::Tower, Battle, UIId::TowerMenuWindow},
                          Case{LevelModes::BossFight, Battle, UIId::BossFightWindow},
                          Case{static_cast<LevelModes>(1), Battle, UIId::None}}) {
        SCOPED_TRACE(ToName(c.screen));
        league.mode = c.scene;
        EnterAndWait(c.mode);
        EXPECT_EQ(Services().ui.GetTopOpenedWindow(), c.screen);
        if (const auto* selection = game.Find<SelectionWindow>()) EXPECT_TRUE(selection->isFilled);
    }
    EXPECT_EQ(factory.tries, 7);
}

TEST_F(BattleStateTest, ATowersMenuOpensWhereThePlayerWas) {
    const auto parameters = [this] {
        EnterAndWait(LevelModes::Tower);
        return game.Find<ScreenWithoutSelection>()->Parameter<TowerMenuWindowParameters>();
    };
    const TowerMenuWindowParameters* first = parameters();
    ASSERT_TRUE(first);
    EXPECT_EQ(first->towerId, "Tower_1");
    EXPECT_EQ(first->initialRoomIndex, 3);
    EXPECT_TRUE(first->isFeatureTutorialRequested);
    EXPECT_FALSE(parameters()->isFeatureTutorialRequested);
    towers.selection.reset();
    EXPECT_FALSE(parameters());
}

TEST_F(BattleStateTest, AMissingBattleIsAskedForAgainUnderTheSameScreen) {
    factory.status = LoadStatus::Failed;
    Enter(LevelModes::Tournament);
    game.RunUntil([this] { return game.Shows<ModalMessageView>(); }, 10s);
    const SelectionWindow* screen = game.Find<SelectionWindow>();
    factory.status = LoadStatus::Succeeded;
    game.Tap("ModalMessageView/button");
    game.RunUntil([] { return Services().curtain.ActiveSources().empty(); }, 5s);
    EXPECT_EQ(game.Find<SelectionWindow>(), screen);
    EXPECT_TRUE(screen->isFilled);
    EXPECT_EQ(factory.tries, 2);
}

TEST_F(BattleStateTest, ABattleThatIsMissingTwiceLeadsHome) {
    factory.status = LoadStatus::Failed;
    Enter(LevelModes::PVE);
    game.RunUntil([this] { return game.Shows<ModalMessageView>(); }, 10s);
    game.Tap("ModalMessageView/button");
    game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 10s);
    EXPECT_EQ(factory.tries, 2);
    EXPECT_EQ(factory.left, 1);
}

TEST_F(BattleStateTest, WhoLeavesGetsNoBattle) {
    factory.status = LoadStatus::Failed;
    Enter(LevelModes::Tournament);
    game.RunUntil([this] { return game.Shows<ModalMessageView>(); }, 10s);
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    game.Run(3s);
    EXPECT_TRUE(game.Shows<ModalMessageView>()); // it waits for its button
    game.Tap("ModalMessageView/button");
    game.Run(3s);
    EXPECT_TRUE(game.Shows<WorkshopHUD>());
    EXPECT_EQ(factory.tries, 1);

    factory.status = LoadStatus::Succeeded;
    EnterAndWait(LevelModes::Tournament);
    EXPECT_TRUE(game.Find<SelectionWindow>()->isFilled);
}

} // namespace
} // namespace vettle
