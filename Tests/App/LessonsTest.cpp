#include "App/GameHost.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Map/SagaLevelInfoPopup.h"
#include "Features/Narrative/UINarrative.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TextPanel.h"
#include "Features/Tutorial/TutorialHolder.h"
#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Tutorial/TutorialResourceProvider.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Darkness.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/SharedMaterials.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/UISimplePopup.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(Lessons, ErrorNamesTheFileAndTheStep) {
    struct Case {
        const char* lesson;
        const char* problem;
    };
    for (const Case& c :
         {Case{R"([{"node": "StartNode"}, {"node": "DelaiNode"}])", "Hello, step 2: there is no DelaiNode"},
          Case{R"([{"node": "DelayNode", "valeu": 2}])", "valeu"},
          Case{R"([{"node": "SyncTutorialStepStateNode", "phase": "Phase_9"}])", "MainTutorialPhase"},
          Case{R"([{"node": "StartNode", "next": "end"}])", "there is no step end"},
          Case{R"([{"id": "a", "node": "StartNode"}, {"node": "DelayNode", "next": "a"}])", "back to a"},
          Case{R"([{"tap": "button", "on": "moon"}])", "moon"},
          Case{R"([{"tap": "button", "reprts": "T1"}])", "step 1: there is no parameter reprts"},
          Case{R"([{"node": "GlobalEventsNode", "eventType": "OnVictori"}])", "step 1: GlobalEventsNode"},
          Case{R"([{"begins": "OnVictori"}, {"node": "StartNode"}])", "did you mean OnVictory"},
          Case{R"([{"node": "MaterialColorNode", "material": "Gold"}])", "there is no material Gold"}}) {
        SCOPED_TRACE(c.lesson);
        try {
            ReadTutorialGraph("Hello", c.lesson);
            FAIL() << "the lesson was accepted";
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), HasSubstr("Hello"));
            EXPECT_THAT(error.what(), HasSubstr(c.problem));
        }
    }
}

// Runs a single lesson in the workshop, without the tutorial service.
struct LessonTest : testing::Test {
    LessonTest() : game({.files = GrownPlayer()}) { game.Run(2s); }

    void Start(const std::string& json, const ConfigResolver* staticData = nullptr) {
        graph = ReadTutorialGraph("Hello", json, staticData);
        for (const auto& node : graph->nodes) node->memory = &memory;
        holder = std::make_shared<TutorialHolder>(graph, [] { return Services().input.GetInputState(); });
        holder->onTutorialStepCompleted.Add([this](const std::string& step) { reports.push_back(step); });
        holder->onSaved.Add([this](TutorialType type) { reports.push_back("saved " + ToName(type)); });
        holder->onTutorialCompleted.Add([this](TutorialType) { reports.push_back("over"); });
        holder->onStuck.Add([this](const std::string& step) { reports.push_back("stuck after " + step); });
        holder->Start();
    }
    ~LessonTest() override {
        if (holder) holder->Dispose();
        if (holder) holder->Stop();
    }

    GameHost game;
    TutorialMemory memory;
    std::shared_ptr<TutorialGraph> graph;
    std::shared_ptr<TutorialHolder> holder;
    std::vector<std::string> reports;
};

TEST_F(LessonTest, NextStepsStartBeforeTheEndIsReported) {
    Start(R"([{"node": "CompletedNode", "tutorialType": "Autoplay", "isLastNode": true, "next": ["a", "b"]},
              {"id": "a", "node": "SaveVideoNode", "next": []}, {"id": "b", "node": "InputStateNode"}])");
    EXPECT_THAT(reports, ElementsAre("CompletedNode", "SaveVideoNode", "InputStateNode", "saved Autoplay", "over"));
}

TEST_F(LessonTest, ReportsOnlyStepsThatThePlayerCannotFinish) {
    Start(R"([{"node": "StartNode"}, {"node": "DelayNode", "value": 300}])");
    game.Run(59s);
    EXPECT_THAT(reports, ElementsAre("StartNode"));
    game.Run(4s);
    EXPECT_THAT(reports, ElementsAre("StartNode", "stuck after StartNode"));

    reports.clear();
    Start(R"([{"tap": "WorkshopHUD/battleButton"}])");
    game.Run(120s);
    EXPECT_THAT(reports, ElementsAre("HighlightNode"));
}

// The player can close what covers the game, even while the lesson blocks all other input.
TEST_F(LessonTest, TimeLimitsStopWhileTheGameIsCovered) {
    struct Case {
        const char* name;
        std::function<void()> cover, uncover;
    };
    const auto startDialogue = [] {
        Services().narrative.ShowPostBattleDialogueAsync(MapSectorType::Junkyard, LevelDifficulty::Easy, 1,
                                                         MapDialogueType::PostBattleWin);
    };
    const auto finishDialogue = [&] {
        while (game.Shows<UINarrative>()) {
            game.Tap("UINarrative/nextButton");
            game.Run(1.5s);
        }
    };
    for (const Case& c :
         {Case{"pop-up", [] { ShowErrorPopup(); }, [&] { game.Tap("ErrorPopUp/closeButton"); }},
          Case{"talk", startDialogue, finishDialogue},
          Case{"curtain", [] { Services().curtain.Show("Test"); }, [] { Services().curtain.Hide("Test"); }}}) {
        SCOPED_TRACE(c.name);
        reports.clear();
        Start(R"([{"node": "StartNode"}, {"tap": "aLateButton", "atMost": 3}, {"node": "SaveVideoNode"}])");
        game.Run(1s);
        c.cover();
        game.Run(100s);
        EXPECT_THAT(reports, ElementsAre("StartNode"));
        c.uncover();
        game.Run(5s);
        EXPECT_THAT(reports, ElementsAre("StartNode", "HighlightNode", "ClickNode", "SaveVideoNode"));
    }
}

// An animation may take any time in its own window. In another window, the player must be able to go back.
TEST_F(LessonTest, FreesTheInputInAnotherWindow) {
    struct Case {
        const char* event;
        const char* window; // null: the window in which the step started
        bool isFreed;
    };
    for (const Case& c : {Case{"ChestAnimationCompleted", nullptr, false},
                          Case{"ChestAnimationCompleted", "RobotWindow", true}, Case{"RobotAppeared", nullptr, true}}) {
        SCOPED_TRACE(Format("{0}, {1}", c.event, c.window ? c.window : "same window"));
        Services().ui.OpenWindow(UIId::ShopWindow);
        game.Run(1s);
        Start(Format(R"([{"node": "StartNode"}, {"node": "EventsNode", "eventType": "{0}"}])", c.event));
        game.Run(1s);
        if (c.window) Services().ui.OpenWindow(*FromName<UIId>(c.window));
        game.Run(10s);
        EXPECT_EQ(Services().input.GetInputState(), c.isFreed);
        holder->Dispose();
        holder->Stop();
        Services().ui.CloseAllWindowsWithExceptions();
        game.Run(1s);
    }
}

TEST_F(LessonTest, TextStaysReadableAfterAPopup) {
    for (Duration moment = 0s; moment < 1.2s; moment = moment + Duration(50ms)) {
        SCOPED_TRACE(ToSeconds(moment));
        reports.clear();
        Start(R"([{"node": "StartNode"}, {"say": "tutorial_6_tarp"}, {"node": "StartNode"},
                  {"node": "SaveVideoNode"}])");
        game.Run(moment);
        ShowErrorPopup();
        game.Run(2s);
        game.Tap("ErrorPopUp/closeButton");
        game.Run(2s);
        game.Tap("step 2 text/nextButton");
        ShowErrorPopup();
        game.Run(1s);
        game.Tap("ErrorPopUp/closeButton");
        game.Run(2s);
        ASSERT_EQ(reports.back(), "SaveVideoNode");
    }
}

TEST_F(LessonTest, ScreenStaysDarkBetweenTwoTexts) {
    Start(R"([{"node": "StartNode"}, {"say": "tutorial_6_tarp"}, {"say": "tutorial_6_tarp"},
              {"node": "InputStateNode", "state": true}])");
    game.Run(2s);
    const auto light = [&] { // the share of light that the darkness lets through
        float share = 1;
        for (const Darkness* dark : TutorialCanvas().FindAllBelow<Darkness>())
            share *= 1 - dark->color->a * GetEffectiveAlpha(*dark);
        return share;
    };
    const float dark = light();
    ASSERT_LT(dark, 0.9f);
    game.Tap("nextButton");
    for (int frame = 0; frame < 100; ++frame) {
        game.Run(16ms);
        EXPECT_NEAR(light(), dark, 0.05f) << frame;
    }
    game.Tap("nextButton");
    for (int frame = 0; frame < 5; ++frame) {
        EXPECT_FALSE(game.IsInReach(game.Get("WorkshopHUD/battleButton"))) << frame;
        game.engine.Frame(100ms); // on a slow machine
    }
    game.Run(2s);
    EXPECT_EQ(light(), 1);
}

TEST_F(LessonTest, TextsAndButtonsStayOutsideTheNotch) {
    Screen& screen = game.engine.screen;
    screen.Resize({2532, 1170});
    screen.SetCoveredEdges({{141, 63}, {141, 0}});
    const auto isClear = [&](std::string_view path) {
        const Node& node = game.Get(path);
        const Vector2 from = screen.ToScreen(node, node.Rectangle().min);
        const Vector2 to = screen.ToScreen(node, node.Rectangle().max);
        const Box free = screen.SafeArea();
        return from.x >= free.min.x && from.y >= free.min.y && to.x <= free.max.x && to.y <= free.max.y;
    };
    for (const char* button : {"WorkshopHUD/battleButton", "WorkshopHUD/squadButton"}) {
        SCOPED_TRACE(button);
        Start(R"([{"node": "StartNode"}, {"tap": ")" + std::string(button) + R"(", "text": "tutorial_2_battle"}])");
        game.Run(3s);
        EXPECT_TRUE(isClear("textHolder"));
        holder->Dispose();
        holder->Stop();
        game.Run(1s);
    }
    Services().narrative.PlayVideo();
    game.Run(2s);
    EXPECT_TRUE(isClear("UINarrative/skipButton"));
}

TEST_F(LessonTest, TextStaysOnTheScreenAfterAResize) {
    Screen& screen = game.engine.screen;
    for (const char* button : {"WorkshopHUD/battleButton", "WorkshopHUD/settingsButton"}) {
        screen.Resize({1440, 1080});
        Start(R"([{"node": "StartNode"}, {"tap": ")" + std::string(button) + R"(", "text": "tutorial_2_battle"}])");
        game.Run(3s);
        for (const Vector2 shape : {Vector2{2400, 1080}, {1440, 1080}, {1920, 1080}}) {
            SCOPED_TRACE(std::string(button) + " " + std::to_string(shape.x));
            screen.Resize(shape);
            game.Run(100ms);
            const Node& said = game.Get("textHolder");
            const Box whole{{}, shape};
            EXPECT_TRUE(whole.Contains(screen.ToScreen(said, said.Rectangle().min)));
            EXPECT_TRUE(whole.Contains(screen.ToScreen(said, said.Rectangle().max)));
        }
        holder->Dispose();
        holder->Stop();
        game.Run(1s);
    }
}

TEST_F(LessonTest, RebuiltButtonIsHighlightedAgain) {
    Node& screen = Build(Services().uiCore.uiCanvas, "screen");
    Build<Button>(screen, "print");
    Start(R"([{"node": "StartNode"}, {"tap": "screen/print"}])");
    game.Run(2s);
    game.Get("screen/print").Destroy();
    Build<Button>(screen, "print");
    game.Run(1s);
    const Node& lit = game.Get("screen/print");
    ASSERT_TRUE(lit.GetSorting()) << "the new button is not highlighted";
    EXPECT_EQ(lit.GetSorting()->layer, SortingLayer::Tutorial);
}

// Node names exist only at runtime, so a wrong name can't be found earlier.
TEST_F(LessonTest, LogsATargetThatIsNotOnTheScreen) {
    CapturedLog log;
    Start(R"([{"node": "StartNode"}, {"tap": "WorkshopHUD/batleButton"}])");
    game.Run(30s);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_TRUE(log.Has("Hello, step 2, HighlightNode: target WorkshopHUD/batleButton is not on the screen"));
    EXPECT_TRUE(log.Has("WorkshopHUD/battleButton"));
}

TEST_F(LessonTest, MaterialChangeAppliesEverywhere) {
    const MaterialPointer marker = GetSharedMaterial("UnitMarker"), point = GetSharedMaterial("MapPoint");
    Start(R"([{"node": "StartNode", "next": ["a", "b", "c"]},
              {"id": "a", "node": "UnitMarkerMaterialChange", "material": "UnitMarker", "brightValue": 0.5, "next": []},
              {"id": "b", "node": "MapMaterialChange", "material": "MapPoint", "fadeValue": 0.2, "next": []},
              {"id": "c", "node": "MaterialColorNode", "material": "MapPoint", "colorValue": "#FF0000"}])");
    game.Run(1s);
    EXPECT_EQ(marker->Apply({1, 1, 1, 1}), (Color{0.5f, 0.5f, 0.5f, 1}));
    EXPECT_EQ(point->Apply({1, 1, 1, 1}), (Color{1, 0, 0, 1}));
    EXPECT_EQ(point->Get("_InnerOutlineFade", 0.0f), 0.2f);
    EXPECT_THAT(reports, ElementsAre("StartNode")); // no step may follow these
}

TEST_F(LessonTest, HighlightedButtonIsPressedOnceAndRestored) {
    Button& button = *game.Get("WorkshopHUD/battleButton").Find<Button>();
    int presses = 0;
    button.OnClick([&] { ++presses; });
    Start(R"([{"tap": "WorkshopHUD/battleButton", "text": "tutorial_2_battle"}])");
    game.Run(2s);
    EXPECT_FALSE(button.interactable);
    const Vector2 place = game.MiddleOf(button);
    game.TapAt({place.x, place.y + 400}); // next to the button
    game.Run(1s);
    EXPECT_EQ(presses, 0);
    game.TapAt(place);
    game.Run(1s);
    EXPECT_EQ(presses, 1);
    EXPECT_TRUE(button.interactable);
    EXPECT_FALSE(button.GetSorting());
    EXPECT_TRUE(TutorialPanels<TutorialPanel>().empty());
}

// The shop, for example, rebuilds its cards when an offer begins or ends.
TEST_F(LessonTest, PressesTheButtonThatReplacesTheTappedOne) {
    int presses = 0;
    const auto build = [&]() -> Button& {
        auto& button = Build<Button>(game.Get("WorkshopHUD"), "offerButton");
        button.OnClick([&] { ++presses; });
        return button;
    };
    Button& tapped = build();
    Start(R"([{"tap": "offerButton"}])");
    game.Run(2s);
    game.TapAt(game.MiddleOf(tapped));
    tapped.Destroy();
    build();
    game.Run(1s);
    EXPECT_EQ(presses, 1);
}

TEST_F(LessonTest, OnlyTheHighlightedLevelCanBeOpened) {
    ClosePopupsUntil(game, [&] { return Services().curtain.IsHidden(); });
    Services().map.SetCurrentMapType(MapSectorType::Junkyard);
    Services().states.Enter<LoadLevelState>(SceneName::Map);
    game.RunUntil([&] { return game.Shows<MainMapHUD>() && Services().curtain.IsHidden(); }, 20s);
    game.Run(1s);
    const auto middleOf = [&](const char* level) { return game.MiddleOf(*FindTarget(level)); };
    const Vector2 lit = middleOf("levelPoints/0"), other = middleOf("levelPoints/1");
    Start(R"([{"tap": "levelPoints/0", "on": "level"}])");
    game.Run(2s);
    game.TapAt(other);
    game.Run(1s);
    EXPECT_THAT(reports, ElementsAre("HighlightNode"));
    game.TapAt(lit);
    game.Run(1s);
    EXPECT_THAT(reports, ElementsAre("HighlightNode", "PVELevelPointClickNode"));
    EXPECT_TRUE(game.Shows<SagaLevelInfoPopup>());
}

// Includes steps that only future lessons will use.
TEST_F(LessonTest, StepEndsAfterItsChange) {
    Node& root = game.engine.stage.Root();
    Node& wall = Build<Node>(root, "wall");
    const auto& collider = wall.Attach<Collider>();
    const auto& animator = Build<Animator>(root, "wheel");
    Build<UISimplePopup>(root, "Hint").SetActive(false);
    const auto isActive = [&](const char* name) { return game.engine.stage.FindActive(name) != nullptr; };
    struct Case {
        const char* step;
        std::function<bool()> isDone;
        int steps = 2; // completed steps; 0: no step can follow this one
    };
    Services().hubRedirect.SetActive(true);
    for (const Case& c : {
             Case{R"("SetSortingNode", "textObjectName": "wall")",
                  [&] { return wall.GetSorting() && wall.GetSorting()->layer == SortingLayer::UI; }, 0},
             Case{R"("RemoveSortingNode", "textObjectName": "wall")", [&] { return !wall.GetSorting(); }, 0},
             Case{R"("SkipHubWindow")", [] { return !Services().hubRedirect.IsHubActive(); }, 0},
             Case{R"("SetMapSectorNode", "sectorType": "GarageSales")",
                  [] { return Services().map.GetCurrentMapType() == MapSectorType::GarageSales; }, 0},
             Case{R"("OpenWindowNode", "windowId": "SettingsWindow")",
                  [] { return Services().ui.IsOpenedWindow(UIId::SettingsWindow); }},
             Case{R"("CloseWindowNode", "windowId": "SettingsWindow")",
                  [] { return !Services().ui.IsOpenedWindow(UIId::SettingsWindow); }},
             Case{R"("OpenPopUpNode", "popUpId": "Hint")", [&] { return isActive("Hint"); }},
             Case{R"("ElementVisibilityNode", "objectToFindName": "wall", "currentElementVisibility": "Hide",
                     "isCanvasObject": true)",
                  [&] { return wall.group.alpha == 0; }},
             Case{R"("ElementVisibilityNode", "objectToFindName": "wall", "currentElementVisibility": "Hide",
                     "isDisableObject": true)",
                  [&] { return !isActive("wall"); }},
             Case{R"("ElementVisibilityNode", "objectToFindName": "wall", "currentElementVisibility": "Show",
                     "isDisableObject": true)",
                  [&] { return isActive("wall"); }},
             Case{R"("BoxCollider2DStateNode", "objectName": "wall", "state": false)",
                  [&] { return !collider.enabled; }},
             Case{R"("ChangeColliderSizeNode", "objectName": "wall", "newSize": {"x": 3, "y": 4})",
                  [&] { return collider.size == Vector2{3, 4}; }},
             Case{R"("AnimationNode", "objectNameWithAnimation": "wheel", "state": "Stop")",
                  [&] { return !animator.enabled; }},
             Case{R"("UnitRemoveNode", "leaveOnlyOne": true)",
                  [] { return Services().squads.GetSquadRobotContainers().size() == 1; }},
             Case{R"("ModuleRemoveNode")", [] { return Services().modules.GetObtainedModuleContainers().empty(); }},
         }) {
        SCOPED_TRACE(c.step);
        reports.clear();
        Start(Format(R"([{"node": {0}}, {"node": "SaveVideoNode"}])", c.step));
        game.Run(2s);
        EXPECT_EQ(reports.size(), c.steps);
        EXPECT_TRUE(c.isDone());
    }
}

TEST_F(LessonTest, StepWaitsForTheLoadingScreen) {
    Start(R"([{"node": "CurtainHideStartedNode"}, {"node": "CurtainHideNode"}])");
    game.Run(1s);
    EXPECT_TRUE(reports.empty());
    Services().states.Enter<LoadLevelState>(SceneName::Map);
    game.RunUntil([&] { return !reports.empty(); }, 20s);
    EXPECT_GT(Services().curtain.group.alpha, 0);
    game.RunUntil([&] { return reports.size() == 2; }, 5s);
    EXPECT_EQ(Services().curtain.group.alpha, 0);
}

TEST_F(LessonTest, RobotWindowOpensOverTheWorkshop) {
    Start(R"([{"node": "HideWorkshopNode"}])");
    game.Run(3s);
    EXPECT_THAT(reports, ElementsAre("HideWorkshopNode"));
    EXPECT_TRUE(Services().ui.IsTopWindow(UIId::RobotWindow));
}

TEST_F(LessonTest, StepWaitsForAModule) {
    Start(R"([{"node": "ModuleLoaded", "moduleTemplateId": "head_volcano"}])");
    game.Run(1s);
    EXPECT_TRUE(reports.empty());
    (void)Services().backend.ExecuteAction(CreateModuleAction(ModuleTemplateId("head_volcano"), 0));
    game.Run(1s);
    EXPECT_THAT(reports, ElementsAre("ModuleLoaded"));
    reports.clear();
    Start(R"([{"node": "ModuleLoaded", "moduleTemplateId": "head_volcano"}])"); // the player already has the module
    game.Run(1s);
    EXPECT_THAT(reports, ElementsAre("ModuleLoaded"));
}

TEST_F(LessonTest, PhaseIsSkippedWhenTheRewardIsClaimed) {
    const char* const lesson = R"([{"node": "SkipPhaseIfTrophyRoadRewardClaimedNode"}])";
    Start(lesson);
    game.Run(100ms);
    EXPECT_EQ(reports.size(), 1);
    ASSERT_EQ(Services().backend.ExecuteAction(ConsumeTrophyRoadItemRewardsAction(1, CheatRewardSource)),
              ActionResult::Success);
    reports.clear();
    Start(lesson);
    game.Run(100ms);
    EXPECT_TRUE(reports.empty());
}

// Provides data that is already loaded. A battle finds a robot by the address of its skeleton's data.
struct LoadedData : ConfigResolver {
    std::map<std::string, const SkeletonStaticData*, std::less<>> skeletons;
    AssetReference<AbilityStaticData> strike =
        Services().assetLoader.LoadNow<AbilityStaticData>("AbilityStaticData/strike");

    const void* FindRow(std::type_index type, const ConfigKey& key) const override {
        if (type == typeid(SkeletonStaticData)) return skeletons.find(key.text)->second;
        return &strike.Asset();
    }
};

TEST_F(LessonTest, LessonControlsTheTurnsOfABattle) {
    std::shared_ptr<Battle> battle;
    const Subscription begun = Services().events.On<EventType::OnInitializeHUD>().Listen(
        [&](const EventType::OnInitializeHUD& event) { battle = event.battle; });
    Services().map.SetCurrentMapType(MapSectorType::Junkyard);
    Services().map.SetCurrentLevelIndex(1);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
    game.RunUntil([&] { return battle != nullptr; }, 20s);
    game.Tap("SagaSelectionRobotWindow/confirmSelectionButton");
    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 20s);

    const UnitPtr enemy = battle->enemy->units.front(), last = battle->player.units.back();
    UnitPtr acted;
    const Subscription acting = battle->onEffectComplete.Listen([&](const UnitPtr& unit) { acted = unit; });
    LoadedData data;
    data.skeletons = {{"his", enemy->container->GetSkeletonStaticData()},
                      {"mine", last->container->GetSkeletonStaticData()}};
    Start(Format(R"([{"node": "StopBattleFlow"},
                     {"node": "ActionNode", "team": "Enemy", "skeletonStaticData": "his", "actionDelay": 0.5,
                      "abilityStaticData": "strike", "unitsActionParameters": [{"unitPosition": {0}}]},
                     {"node": "ActionNode", "team": "Player", "skeletonStaticData": "mine", "unitPosition": {0}},
                     {"node": "StartBattleFlow"}])",
                 battle->player.units.size()),
          &data);
    game.RunUntil([&] { return acted != nullptr; }, 10s);
    EXPECT_EQ(acted, enemy);
    EXPECT_EQ(battle->enemy->victimUnits, Units{last});

    game.RunUntil([&] { return battle->IsPlayersTurn(); }, 10s);
    EXPECT_EQ(battle->currentRobot, last);
    Services().input.UpdateInputState(true);
    battle->SelectAbility(last->container->GetSkills().front());
    battle->ClickUnit(enemy);
    game.RunUntil([&] { return acted == last; }, 10s);
    game.Run(1s);
    EXPECT_THAT(reports, ElementsAre("StopBattleFlow", "ActionNode", "ActionNode", "StartBattleFlow"));
    EXPECT_FALSE(battle->isCanNotProceed);

    Start(R"([{"tap": "PlayerRobot_0", "on": "unit"}])");
    game.Run(2s);
    EXPECT_TRUE(last->isBlockClick && !enemy->isBlockClick) << "one of the player's own robots is the target";

    battle->player.RemoveDestroyed(battle->player.units.front());
    Start(Format(R"([{"tap": "PlayerRobot_{0}", "on": "unit"}])", last->initialPositionIndex));
    game.Run(2s);
    EXPECT_FALSE(last->isBlockClick) << "a robot is found by its name after another one was destroyed";
}

void AddLesson(GameHost& game, const char* steps) {
    const auto read = [steps] {
        return std::make_shared<TutorialGraphAsset>("Welcome", ReadTutorialGraph("Welcome", steps));
    };
    game.engine.catalogue.Add("Tutorials/Welcome", typeid(TutorialGraphAsset), read, {kLessons});
    game.Run(2s);
}

// The lesson is only a file. Its first line names the event that starts it.
TEST(Lessons, NewLessonStartsWithItsEventAndRunsOnce) {
    GameHost game({.files = GrownPlayer()});
    AddLesson(game, R"([{"begins": "ShopTabsCreated"}, {"node": "StartNode"}, {"tap": "ShopWindow/closeButton"},
                        {"node": "CompletedNode", "isLastNode": true}])");
    const ITutorialService& lessons = Services().tutorial;
    EXPECT_FALSE(lessons.IsTutorialActive());
    game.Tap("WorkshopHUD/shopButton");
    game.RunUntil([&] { return lessons.IsTutorialActive(TutorialType::FeatureTutorial); }, 10s);
    game.Tap("ShopWindow/closeButton");
    game.RunUntil([&] { return !lessons.IsTutorialActive(); }, 10s);
    EXPECT_TRUE(Services().backend.Player().Tutorial().IsTutorialCompleted("Welcome"));
    game.Tap("WorkshopHUD/shopButton");
    game.Run(5s);
    EXPECT_FALSE(lessons.IsTutorialActive());
}

// A skipped step must not leave the lesson suspended.
TEST(Lessons, ContinueAfterASkippedStepInAnotherWindow) {
    GameHost game({.files = GrownPlayer()});
    AddLesson(game, R"([{"begins": "ShopTabsCreated"}, {"node": "StartNode"}, {"tap": "missing", "atMost": 1},
                        {"tap": "RobotWindow/closeButton"}, {"node": "CompletedNode", "isLastNode": true}])");
    game.Tap("WorkshopHUD/shopButton");
    game.Run(8s); // the lesson waits for another window, and suspends itself
    game.Tap("ShopWindow/closeButton");
    game.Run(1s);
    game.Tap("WorkshopHUD/robotOverlayButton");
    game.Run(3s);
    EXPECT_TRUE(Services().tutorial.IsTutorialActive());
    game.Tap("RobotWindow/closeButton");
    game.Run(2s);
    EXPECT_FALSE(Services().tutorial.IsTutorialActive());
}

TEST(Lessons, CloseTheirPanelsWhenTheGameReloads) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.Tap("UINarrative/skipButton");
    game.RunUntil([&] { return game.Shows<TutorialTextPanelUI>(); }, 20s);
    game.Run(1s);
    game.SetFault("loss:ConnectionLost*1");
    game.RunUntil([] { return !Services().tutorial.IsTutorialActive(); }, 20s); // the game reloads
    EXPECT_FALSE(game.Shows<TutorialPanel>());
}

// Every text of a lesson exists in both languages, and each lesson is found by its name.
TEST(Lessons, HaveAllTheirTexts) {
    GameHost game({.files = GrownPlayer()});
    game.Run(2s);
    const auto* const lessons = Services().resourceContainer.GetResourceProvider<TutorialResourceProvider>();
    std::set<std::string> keys;
    for (const TutorialType type : ValuesOf<TutorialType>()) {
        const std::string file = "Content/Tutorials/" + ToName(type) + ".json";
        if (!std::filesystem::exists(GameFile("Content/Tutorials") / (ToName(type) + ".json"))) continue;
        EXPECT_TRUE(lessons->GetTutorialGraph(ToName(type))) << file;
        for (const auto& step : nlohmann::json::parse(ReadGameFile(file)))
            for (const char* said : {"say", "text"})
                if (step.contains(said)) keys.insert(step[said]);
    }
    for (const char* language : {"en", "de"}) {
        Services().localization.SetLanguage(language);
        game.Run(1s);
        for (const std::string& key : keys) EXPECT_NE(Services().localization.GetTextByKey(key), key) << language;
    }
}

} // namespace
} // namespace vettle
