// A campaign level from the selection of robots to its result, with pictures in build/Pictures.
#include "App/GameHost.h"
#include "Features/Battle/BattlePopups.h"
#include "Features/Battle/BattleResultWindow.h"
#include "Features/Battle/FighterTile.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/BattleLooks.h"
#include "Gameplay/BattleViews/BattleScene.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/BattleViews/TextPopUp.h"
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/VirtualCamera.h"
#include "Services/Battles/StatisticService.h"
#include "Services/Events/EventService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/UnreadableTexts.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct BattleScreensTest : testing::Test {
    BattleScreensTest() {
        game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 20s);
        game.Run(2s);
    }
    void OpenRobotList() {
        game.Tap("SagaSelectionRobotWindow/selectRobotsButton");
        game.Run(1s);
    }
    void BeginFight() {
        game.Tap("SagaSelectionRobotWindow/confirmSelectionButton");
        game.RunUntil([this] { return game.Shows<SagaBattleHudWindow>(); }, 10s);
    }
    void SavePicture(const std::string& name) { game.SavePicture("build/Pictures/battle-" + name + ".png"); }
    Battle& CurrentBattle() { return *Services().gameFactory.CurrentBattle(); }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(BattleScreensTest, LevelLeadsFromRobotSelectionToTheTrophyRoad) {
    EnterLevel(game, 4); // a level without a dialogue after it
    SavePicture("selection");
    game.Tap("SagaSelectionRobotWindow/infoButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("rewardsPanelComponent/levelNameText"), "Junkyard");
    SavePicture("selection-rewards");
    const int rewards = game.Get("rewardsPanelComponent/rewardsContainer").ChildCount();
    game.Tap("rewardsPanelComponent/okButton");
    game.Tap("SagaSelectionRobotWindow/infoButton");
    game.Run(1s);
    EXPECT_EQ(game.Get("rewardsPanelComponent/rewardsContainer").ChildCount(), rewards);
    game.Tap("rewardsPanelComponent/okButton");
    OpenRobotList();
    SavePicture("selection-list");
    game.Tap("robotListPanel/doneButton");
    game.Run(1s);
    BeginFight();
    game.engine.input.PressKey(Key::R); // reloads the scene, but only for developers
    game.Run(2500ms);
    ASSERT_TRUE(game.Shows<SagaBattleHudWindow>());
    SavePicture("hud");
    Services().timeScale.SetTimeScale(3);
    CurrentBattle().FinishStartedBattle(BattleEndResult::Victory);
    game.RunUntil([this] { return game.Shows<BattleResultWindow>(); }, 600ms); // robots fall faster, too
    game.Run(700ms);
    SavePicture("result-stars");
    game.Run(4s);
    SavePicture("result");
    EXPECT_FALSE(Services().notices.IsHeld()) << "there is no time for a notice after the new level";
    for (int press = 0; press < 5 && !game.Shows<TrophyRoadWindow>(); ++press) {
        if (game.Shows<BattleResultWindow>())
            game.Tap(game.Shows<TrophyRoadLevelUpPopup>() ? "goClaimButton" : "BattleResultWindow/continueButton");
        game.Run(4s);
    }
    EXPECT_TRUE(game.Shows<TrophyRoadWindow>()) << game.Tree();
}

TEST_F(BattleScreensTest, RapidTapsDuringTheDialogueDoNotSkipTheResult) {
    EnterLevel(game, 4);
    BeginFight();
    game.Run(2s);
    CurrentBattle().FinishStartedBattle(BattleEndResult::Victory);
    const auto tap = [this] {
        game.TapAt({1000, 300});
        game.Run(100ms);
    };
    for (int taps = 0; taps < 40 && !game.Shows<BattleResultWindow>(); ++taps) tap();
    for (int taps = 0; taps < 3; ++taps) tap();
    game.TapAt({300, 700}); // elsewhere, before the reward appears
    for (int taps = 0; taps < 6; ++taps) tap();
    ASSERT_TRUE(game.Shows<BattleResultWindow>());
    game.Run(4s);
    EXPECT_TRUE(game.Shows<BattleResultWindow>()) << "these taps were not meant for the result";
    EXPECT_FALSE(game.Shows<TrophyRoadLevelUpPopup>()) << "the player has not seen the rewards yet";
    tap();
    game.Run(6s);
    EXPECT_FALSE(game.Shows<SagaBattleHudWindow>());
}

TEST_F(BattleScreensTest, BackKeyClosesPanelsOfTheSelectionFirst) {
    EnterLevel(game, 4);
    const auto pressBack = [this] {
        game.engine.input.PressKey(Key::Back);
        game.Run(1s);
    };
    for (const auto& [button, panel] : {std::pair{"selectRobotsButton", "robotListPanel"},
                                        {"squadElementsHandler/bonusElementTeamInfoButton", "squadDescriptionPopup"},
                                        {"infoButton", "rewardsPanelComponent"}}) {
        SCOPED_TRACE(panel);
        game.Tap(std::string("SagaSelectionRobotWindow/") + button);
        game.Run(1s);
        EXPECT_TRUE(game.Get(panel).IsActive());
        pressBack();
        EXPECT_FALSE(game.Get("SagaSelectionRobotWindow").FindNode(panel)->IsActive());
        EXPECT_FALSE(game.Shows<LeaveBattlePopUp>());
    }
    pressBack();
    EXPECT_TRUE(game.Shows<LeaveBattlePopUp>());
}

TEST_F(BattleScreensTest, ListOfRobotsShowsWhatAChoiceDoesToTheElementBonus) {
    EnterLevel(game, 4);
    game.Tap("SagaSelectionRobotWindow/selectRobotsButton");
    game.Run(1s);
    game.Tap("robotListPanel/list/content/robot");
    game.Run(300ms);
    const auto changes = game.Get("robotListPanel/elementsOnList").FindNodes("squadBonusChange");
    EXPECT_EQ(std::ranges::count_if(changes, [](const Node* each) { return each->group.alpha > 0; }), 1);
}

TEST_F(BattleScreensTest, BossHasALargeHealthBar) {
    EnterLevel(game, 12);
    List<LevelWaveStaticData>& waves = CurrentBattle().level.waves;
    waves[0] = waves[waves.Size() - 1];
    for (int wave = 1; wave < waves.Size(); ++wave) // up to another boss; the fight still starts with the first wave
        game.Tap("SagaSelectionRobotWindow/nextWavePreviewButton");
    BeginFight();
    game.RunUntil([this] { return CurrentBattle().IsPlayersTurn(); }, 20s);
    const UnitPtr boss = CurrentBattle().enemy->units.front();
    boss->hp.TakeDamage(100);
    game.Run(2s);
    SavePicture("boss");
    EXPECT_EQ(game.Text("bossInformationBar/progressbarHPText"),
              FormattedAmount(static_cast<int>(std::lround(boss->hp.GetCurrentHp()))));
    EXPECT_FALSE(game.Find<BattleScene>()->Find(boss)->FindAllBelow<Label>().front()->IsActive());
}

TEST_F(BattleScreensTest, LeavingTheFightShowsADefeat) {
    EnterLevel(game, 1);
    BeginFight();
    game.Run(2s);
    game.Tap("SagaBattleHudWindow/pauseButton");
    game.Run(500ms);
    SavePicture("leave");
    game.Tap("LeaveBattlePopUp/retreatButton");
    game.RunUntil([this] { return game.Shows<BattleResultWindow>(); }, 20s);
    EXPECT_TRUE(Services().notices.IsHeld()) << "no notice may interrupt the result";
    game.Run(4s);
    SavePicture("defeat");
    EXPECT_FALSE(Services().notices.IsHeld());
}

TEST_F(BattleScreensTest, DefeatSaysWhatHelps) {
    Services().narrative.narrativesCompletionOverride = true; // skips the dialogues
    for (const auto& [advantage, isDraw, advice] :
         {std::tuple(0, false, "You are strong enough"), std::tuple(1, false, "Tap “Improve”"),
          std::tuple(0, true, "Both sides fell")}) {
        EnterLevel(game, 3);
        BeginFight();
        game.Run(2s);
        CurrentBattle().enemy->initialPower = CurrentBattle().player.initialPower + advantage;
        if (isDraw)
            for (const Team side : {Team::Player, Team::Enemy}) CurrentBattle().TeamOf(side).units.clear();
        CurrentBattle().FinishStartedBattle(BattleEndResult::Defeat);
        game.RunUntil([this] { return game.Shows<BattleResultWindow>(); }, 20s);
        game.Run(1s);
        EXPECT_THAT(game.Text("BattleResultWindow/hintText"), testing::HasSubstr(advice));
        EXPECT_THAT(UnreadableTexts(game.engine.stage), testing::IsEmpty());
    }
}

TEST_F(BattleScreensTest, VictoryExplainsAMissingStar) {
    EnterLevel(game, 1);
    for (const int stars : {3, 2}) {
        Services().ui.OpenWindowWithLoadingScreenAsync<BattleResultWindow>(
            {.parameter = BattleResultParameters{.progress = stars}, .uiId = UIId::VictoryWindow});
        game.Run(4s);
        EXPECT_EQ(game.engine.stage.FindActive("BattleResultWindow/starsHint") != nullptr, stars < 3);
    }
    SavePicture("two-stars");
}

TEST_F(BattleScreensTest, AFallenRobotDoesNotCelebrate) {
    Services().narrative.narrativesCompletionOverride = true; // skips the dialogues
    EnterLevel(game, 12);
    BeginFight();
    game.Run(2s);
    PlayerTeam& ours = CurrentBattle().player;
    const Text fallen = ours.units.front()->container->Id();
    ours.RemoveDestroyed(ours.units.front());
    CurrentBattle().FinishStartedBattle(BattleEndResult::Victory);
    game.RunUntil([this] { return game.Shows<BattleResultWindow>(); }, 20s);
    const auto squad = game.Get("BattleResultWindow/squad").FindAllBelow<RobotPortrait>();
    EXPECT_EQ(squad.size(), 3u);
    for (const RobotPortrait* robot : squad) EXPECT_EQ(robot->tint->r < 1, robot->RobotId() == fallen);
}

TEST_F(BattleScreensTest, NoticeAppearsBesideTheStars) {
    EnterLevel(game, 1);
    Services().ui.OpenWindowWithLoadingScreenAsync<BattleResultWindow>(
        {.parameter = BattleResultParameters{.progress = 3}, .uiId = UIId::VictoryWindow});
    Services().notices.Push(TaskModelBase(RuleOf(TaskType::KillNEnemies).make(), 10), "First Week");
    game.RunUntil([this] { return game.Shows<TaskNotificationView>(); }, 10s);
    game.Run(1s);
    SavePicture("notice");
    const Node &star = game.Get("BattleResultWindow/stars/2"), &notice = *game.Find<TaskNotificationView>();
    const Screen& screen = game.engine.screen;
    EXPECT_LT(screen.ToScreen(star, star.Rectangle().max).x, screen.ToScreen(notice, notice.Rectangle().min).x);

    Services().ui.CloseWindow(UIId::VictoryWindow);
    const auto isAtTheLeft = [&] { return screen.ToScreen(notice, notice.Rectangle().max).x < screen.Pixels().x / 2; };
    game.RunUntil(isAtTheLeft, 1s);
    EXPECT_GE(screen.ToScreen(notice, notice.Rectangle().min).y, screen.Pixels().y) << "it jumps across the screen";
    game.Run(1s);
    EXPECT_TRUE(isAtTheLeft()) << "a tower's menu follows, with its buttons at the right";
    EXPECT_LT(screen.ToScreen(notice, notice.Rectangle().min).y, screen.Pixels().y);
}

// While the list is open, a tap on a robot removes it.
TEST_F(BattleScreensTest, TapOnARobotAfterTheListHasClosedKeepsTheRobot) {
    EnterLevel(game, 4);
    const auto& slots = CurrentBattle().player.slots;
    const UnitPtr first = slots[0];
    OpenRobotList();
    game.Tap("robotListPanel/doneButton");
    game.Tap(game.Get("SagaSelectionRobotWindow/places/0")); // the list is still sliding away
    game.Run(1s);
    EXPECT_EQ(slots[0], first);
}

TEST_F(BattleScreensTest, RobotCanBeRemovedAddedAndUpgradedBeforeTheFight) {
    EnterLevel(game, 4);
    const auto& slots = CurrentBattle().player.slots;
    const UnitPtr first = slots[0];
    OpenRobotList();
    game.Tap("PlayerRobot_0/removeButton");
    EXPECT_FALSE(slots[0]);
    game.Run(1s);
    SavePicture("selection-free");
    const char* const card = "robotListPanel/list/scroll/viewport/content/robot";
    const Vector2 finger = game.MiddleOf(game.Get(card));
    game.engine.input.Press(finger);
    game.Run(850ms);
    game.engine.input.Release(finger);
    game.Run(100ms);
    EXPECT_FALSE(slots[0]) << "a long press only shows information";
    game.Tap(card);
    ASSERT_TRUE(slots[0]);
    EXPECT_EQ(slots[0]->id, first->id);
    game.Run(500ms);
    SavePicture("selection-complete");
    game.Tap("robotListPanel/doneButton");

    game.Tap("SagaSelectionRobotWindow/modifyButton");
    game.Run(1s);
    SavePicture("selection-modify");
    float hp = slots[0]->hp.GetCurrentHp();
    const std::string power = game.Text("SagaSelectionRobotWindow/playerPowerText");
    const auto torso = slots[0]->container->GetInstalledModuleContainerByType(ModuleType::Torso);
    ASSERT_EQ(Services().modules.TryUpgradeModuleLevel(*torso), ActionResult::Success);
    EXPECT_GT(slots[0]->hp.GetCurrentHp(), hp) << "the upgrade counts in this fight";
    EXPECT_NE(game.Text("SagaSelectionRobotWindow/playerPowerText"), power);
    EXPECT_EQ(game.Get("SagaSelectionRobotWindow/squadBonusChange").group.alpha, 0) << "the elements are the same";
    hp = slots[0]->hp.GetCurrentHp();
    EXPECT_EQ(Services().robots.TrySetRobotModules(first->id, Empty), ActionResult::Success);
    game.Tap("RobotWindow/closeButton");
    game.Run(1s);
    ASSERT_TRUE(slots[0]);
    EXPECT_LT(slots[0]->hp.GetCurrentHp(), hp);
    EXPECT_EQ(Services().robots.selectedRobots.size(), 3u);
    BeginFight();
}

TEST_F(BattleScreensTest, MessageDoesNotCoverTheBonusOfTheNewSquad) {
    EnterLevel(game, 4);
    OpenRobotList();
    game.Tap("PlayerRobot_0/removeButton");
    game.Tap("robotListPanel/list/scroll/viewport/content/robot");
    game.Tap("robotListPanel/doneButton");
    game.Tap("bonusElementTeamInfoButton");
    game.Run(1s);
    ASSERT_TRUE(game.engine.stage.FindActive("squadCompletedNotification"));
    const auto getBonusPixels = [this] {
        const Vector2 middle = game.MiddleOf(game.Get("squadDescriptionPopup/bonus"));
        const Picture picture = game.engine.TakePicture();
        std::vector<Pixel> line;
        for (int x = -60; x < 60; ++x)
            line.push_back(picture.At(static_cast<int>(middle.x) + x, picture.Height() - static_cast<int>(middle.y)));
        return line;
    };
    const std::vector<Pixel> withMessage = getBonusPixels();
    game.Run(5s);
    EXPECT_EQ(withMessage, getBonusPixels());
}

TEST_F(BattleScreensTest, RemoveButtonInFrontOfAnotherRobotRemovesItsOwn) {
    EnterLevel(game, 4);
    OpenRobotList();
    const Node& button = game.Get("PlayerRobot_1/removeButton");
    const Box box = button.Rectangle();
    game.TapAt(game.engine.screen.ToScreen(button, {box.max.x - 5, box.Centre().y}));
    EXPECT_TRUE(CurrentBattle().player.slots[0]);
    EXPECT_FALSE(CurrentBattle().player.slots[1]);
}

TEST_F(BattleScreensTest, RobotsWalkToTheirNewPlaces) {
    EnterLevel(game, 4);
    OpenRobotList();
    game.Tap("PlayerRobot_0/removeButton");
    game.Run(1s);
    const UnitPtr last = CurrentBattle().player.slots[2];
    const UnitView& view = *game.Find<BattleScene>()->Find(last);
    const float before = view.anchoredPosition->x;
    game.Tap("robotListPanel/doneButton");
    EXPECT_EQ(CurrentBattle().player.slots[1], last);
    const Node& plus = *game.Get("SagaSelectionRobotWindow/places/2").FindNode("plusSign");
    for (int picture = 0; picture < 8; ++picture) {
        SavePicture("walk-" + std::to_string(picture));
        if (picture == 2) {
            EXPECT_GT(view.anchoredPosition->x, before);
            EXPECT_LT(view.anchoredPosition->x, view.Home().x);
            EXPECT_EQ(plus.group.alpha, 0) << "the robot is still walking";
        }
        game.Run(100ms);
    }
    EXPECT_EQ(view.anchoredPosition->x, view.Home().x);
    EXPECT_EQ(plus.group.alpha, 1);
}

TEST_F(BattleScreensTest, RemovedSquadMemberDoesNotFight) {
    EnterLevel(game, 4);
    const auto& slots = CurrentBattle().player.slots;
    const Text first = slots[0]->id, second = slots[1]->id;
    EXPECT_EQ(Services().squads.RemoveRobotFromSquad(second, 0), ActionResult::Success);
    game.Run(100ms);
    ASSERT_TRUE(slots[0]);
    EXPECT_EQ(slots[0]->id, first);
    EXPECT_FALSE(slots[1]);
    EXPECT_EQ(Services().robots.selectedRobots.size(), 2u);
}

TEST_F(BattleScreensTest, ImproveShowsOnlyTheRobotsOfThisFight) {
    EnterLevel(game, 4);
    OpenRobotList();
    game.Tap("PlayerRobot_0/removeButton");
    game.Tap("robotListPanel/doneButton");
    game.Tap("SagaSelectionRobotWindow/modifyButton");
    game.Run(1s);
    const RobotService& robots = Services().robots;
    EXPECT_EQ(robots.GetCurrentRobotId(), robots.selectedRobots[0]->Id());
    EXPECT_FALSE(game.engine.stage.FindActive("previousRobotButton")) << "it would lead to the removed robot";
}

TEST_F(BattleScreensTest, SquadAboveASelectionSwitchesBetweenItsOwnRobots) {
    EnterLevel(game, 4);
    OpenRobotList();
    game.Tap("PlayerRobot_0/removeButton");
    game.Tap("robotListPanel/doneButton");
    game.Tap("SagaSelectionRobotWindow/modifyButton");
    game.Tap("RobotWindow/robotSection/tabButton");
    game.Tap("RobotWindow/disassembleButton");
    game.Tap("RobotDisassemblePopup/disassembleButton"); // leads to the squad
    game.Tap("SquadWindow/slots/0");
    game.Tap("RobotWindow/nextRobotButton");
    game.Run(1s);
    EXPECT_TRUE(game.engine.stage.FindActive("previousRobotButton")) << "there is no way back to the first robot";
}

TEST_F(BattleScreensTest, FighterKeepsItsSquadBonusAfterReconnecting) {
    EnterLevel(game, 4);
    BeginFight();
    const RobotContainer& fighter = *CurrentBattle().player.units.front()->container;
    const Fix64 bonus = fighter.squadElementBonus;
    EXPECT_EQ(Services().squads.RemoveRobotFromSquad(fighter.Id(), 0),
              ActionResult::Success); // so that the saved squad differs from the fighting one
    Services().robots.onRobotsInitialized.Raise();
    EXPECT_TRUE(fighter.isInSquad);
    EXPECT_EQ(fighter.squadElementBonus, bonus);
}

TEST_F(BattleScreensTest, ImmediateDefeatShowsOneResult) {
    EnterLevel(game, 1);
    BeginFight();
    CurrentBattle().FinishStartedBattle(BattleEndResult::Defeat);
    game.Run(5s);
    EXPECT_EQ(game.engine.stage.Root().FindAllBelow<BattleResultWindow>().size(), 1u);
}

TEST_F(BattleScreensTest, ResultIsShownWhenTheConfigurationChangesAfterTheFight) {
    EnterLevel(game, 4);
    BeginFight();
    game.Run(2s);
    CurrentBattle().FinishStartedBattle(BattleEndResult::Victory);
    game.SetFault("new-config*1");
    game.SetFault("loss:+ConnectionLost*1");
    game.RunUntil([this] { return game.Shows<BattleResultWindow>(); }, 20s);
}

TEST_F(BattleScreensTest, HealthBarsStayAboveTheFacesOnASlowPhone) {
    EnterLevel(game, 4);
    BeginFight();
    CurrentBattle().autoplay.isFeatureEnabled = CurrentBattle().autoplay.isUnlocked = true;
    Services().events.Raise(EventType::OnAutobattleUpdate{true});
    for (int frame = 0; frame < 100 && !CurrentBattle().IsBattleFinished(); ++frame) {
        game.engine.Frame(300ms);
        for (const UnitView* fighter : game.engine.stage.Root().FindAllBelow<UnitView>()) {
            const UnitInformationBar& bar = *fighter->FindAllBelow<UnitInformationBar>().at(0);
            const RobotFigure& figure = *fighter->FindAllBelow<RobotFigure>().at(0);
            if (bar.IsActive() && fighter->group.alpha > 0) // fighters that take no part in an attack are hidden
                EXPECT_GT(bar.anchoredPosition->y, figure.BoundsOf(RobotModule::Head).Centre().y) << frame;
        }
    }
}

TEST_F(BattleScreensTest, HealthBarsStayBelowTheReservedHeight) {
    EnterLevel(game, 4);
    BeginFight();
    game.RunUntil([this] { return CurrentBattle().IsPlayersTurn(); }, 60s);
    Screen& screen = game.engine.screen;
    const auto fromTop = [&](const Node& node, float height) {
        return screen.SafeArea().max.y - screen.ToScreen(node, {0, height}).y;
    };
    const Node& turns = game.Get("SagaBattleHudWindow/turnsSequenceComponent");
    EXPECT_GE(screen.ReservedHeight(0, 0), fromTop(turns, turns.Rectangle().min.y));
    screen.SetCoveredEdges({{}, {0, 100}});
    for (const float height : {screen.ReservedHeight(0, 0), 500.0f}) {
        screen.Reserve({{.height = height}});
        game.Run(100ms);
        for (const UnitView* fighter : game.Find<BattleScene>()->Fighters()) {
            const UnitInformationBar& bar = fighter->ActiveBar();
            EXPECT_GE(fromTop(bar, bar.HpTextTop()), height) << fighter->name;
        }
    }
}

TEST_F(BattleScreensTest, DamageNumbersGlideWhenTheCameraMoves) {
    EnterLevel(game, 4);
    BeginFight();
    game.RunUntil([this] { return CurrentBattle().IsPlayersTurn(); }, 60s);
    UnitView& enemy = *game.Find<BattleScene>()->Find(*CurrentBattle().enemy->units.front());
    VirtualCamera& camera = *Services().cameras.GetCurrentVirtualCamera();
    const auto moveTo = [&](float x) { camera.SetPosition({x, -2, camera.Position().z}); }; // near the upper edge
    moveTo(0);
    enemy.SetBarVisible(false); // as during a blow
    enemy.ShowPopUp(GetPopUps().damage, {.text = "-229"});
    game.Run(400ms); // until it has its final size
    const TextPopUp& number = *enemy.FindAllBelow<TextPopUp>().at(0);
    const float start = number.anchoredPosition->y;
    float last = start;
    for (int frame = 0; frame < 30; ++frame) { // until the enemy is in the right corner
        moveTo(-0.2f * static_cast<float>(frame));
        game.engine.Frame(16ms);
        EXPECT_NEAR(number.anchoredPosition->y, last, 15) << frame;
        last = number.anchoredPosition->y;
    }
    EXPECT_LT(last, start - 40) << "the number lies behind the switches";
}

TEST_F(BattleScreensTest, EnemyWindowShowsAllItsValues) {
    EnterLevel(game, 4);
    const UnitPtr enemy = CurrentBattle().enemy->units.front();
    Services().events.Raise(EventType::OnClickedUnit{.id = enemy->id, .robotContainer = enemy->container});
    game.Run(1s);
    game.Tap("UnitsInfoWindow/infoCharacteristicsButton");
    game.Run(1s);
    SavePicture("enemy");
    EXPECT_EQ(game.Text("UnitsInfoWindow/nameText"), enemy->container->enemyName.String());
    EXPECT_EQ(game.Text("unitCharacteristics/rows/0/valueText"), game.Text("UnitsInfoWindow/attackAttributeText"));
    EXPECT_EQ(dynamic_cast<Image&>(game.Get("slots/abilityContainer/abilityTypeIcon")).sprite, "skill_attack");
    game.Tap("unitCharacteristics/closeButton");
    game.Tap("UnitsInfoWindow/infoCharacteristicsButton");
    game.engine.input.PressKey(Key::Back);
    game.Run(500ms);
    EXPECT_TRUE(game.Shows<UnitsInfoWindow>()) << "the back key closes only the characteristics";
    game.Tap("UnitsInfoWindow/closeButton");
}

// The window shows the bonus of six modules for an enemy, but its hits have the bonus of four.
TEST_F(BattleScreensTest, EnemyWindowShowsTheElementBonusOfRealHits) {
    EnterLevel(game, 6);
    const auto find = [](const Units& units, ElementType element) {
        for (const UnitPtr& unit : units)
            if (unit->container->GetElementType() == element) return unit->container;
        throw std::runtime_error("no robot has the element " + ToName(element));
    };
    const auto enemy = find(CurrentBattle().enemy->units, ElementType::Fire);
    const auto weaker = find(CurrentBattle().player.units, ElementType::Earth);
    const auto percent = [](const RobotContainer& attacker, const RobotContainer& target) {
        const AbilityConfig& ability = attacker.GetSkills().front()->Config();
        const DamageResult hit = DamageCalculator::RollDamage(attacker, target, ability, 0, HitReach::Target);
        return std::lround((hit.elementBonusMultiplier - 1) * 100);
    };
    const ElementSetBonus shown = ElementSetBonus::Of(*enemy);
    EXPECT_EQ(shown.attack, percent(*enemy, *weaker));
    EXPECT_EQ(-shown.defence, percent(*weaker, *enemy));
}

TEST_F(BattleScreensTest, PlayersRobotHasItsNameInItsWindow) {
    EnterLevel(game, 1);
    BeginFight();
    game.Run(3s);
    game.Tap("SagaBattleHudWindow/turnsSequenceButton");
    game.Run(1s);
    EXPECT_EQ(game.Text("UnitsInfoWindow/nameText"), "Puddle"); // this robot acts first
    for (const FighterTile* head : game.Get("UnitsInfoWindow").FindAllBelow<FighterTile>())
        EXPECT_EQ(head->Size(), head->Parent()->Size()) << "the portrait covers its neighbours";
}

} // namespace
} // namespace vettle
