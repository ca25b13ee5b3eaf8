// A player's visit to a tower: from the workshop through its rooms and back.
#include "App/GameHost.h"
#include "Features/Battle/BattleResultWindow.h"
#include "Features/Hub/HubWindow.h"
#include "Features/Tower/TowerHubEntry.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Features/Tower/TowerSelectionRobotWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/BattleViews/TowerRooms.h"
#include "Gameplay/BattleViews/UnitInformationBar.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Towers/TowerData.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct TowerTest : testing::Test {
    TowerTest() {
        EnterWorkshop(host);
        SetBattergy(10);
    }
    static const PlayerModel& Player() { return Services().backend.Player(); }
    static void SetBattergy(int amount) {
        (void)Services().backend.ExecuteAction(UpdateCurrencyAction(CurrenciesType::Battergy, amount, true, 0));
    }
    static void Win(int rooms) {
        for (int room = 1; room <= rooms; ++room) {
            SetBattergy(5);
            ASSERT_EQ(Services().backend.ExecuteAction(StartTowerBattleAction("General", room, {"skeleton_dd_rare"})),
                      ActionResult::Success);
            ASSERT_EQ(Services().backend.ExecuteAction(FinishTowerBattleAction(true)), ActionResult::Success);
        }
        SetBattergy(10);
    }
    static Battle& Fight() { return *Services().gameFactory.CurrentBattle(); }
    void Enter() {
        EnterTower("General");
        WaitForMenu();
    }
    void WaitForMenu() {
        ClosePopupsUntil(host, [this] { return host.Shows<TowerMenuWindow>() && IsReady(); });
    }
    bool IsReady() const { return !Towers().rooms || Towers().rooms->AreEnemiesShown(); }
    int LastRoom() const { return Player().Towers().TryGetLastCompletedRoomIndex("General").value_or(-1); }

    GameHost host{{.files = UnlockedPlayer()}};
};

// The player gets and pays exactly what the screens show: after a defeat, a victory and a skipped fight.
TEST_F(TowerTest, FightsCostAndPayWhatTheScreensShow) {
    Win(5); // the next room can be skipped then
    host.Tap("WorkshopHUD/battleButton");
    host.Run(1s);
    for (HubCard* card : host.Find<HubWindow>()->FindAllBelow<HubCard>())
        if (card->GetEntry().title == "Tower of Scrap") card->FindNode("button")->Find<Button>()->Click();
    WaitForMenu();
    EXPECT_EQ(host.Text("TowerMenuWindow/roomText"), "Room 6");
    const auto fight = [&](BattleEndResult result) {
        host.Tap("TowerMenuWindow/challengeButton");
        host.RunUntil([this] { return host.Shows<TowerSelectionRobotWindow>(); }, 10s);
        host.Run(2s);
        host.Tap("TowerSelectionRobotWindow/confirmSelectionButton");
        host.RunUntil([] { return Fight().IsBattleStarted(); }, 10s);
        Fight().FinishStartedBattle(result);
    };
    const auto seeResult = [&](const std::string& title, const std::string& room) {
        host.RunUntil([this] { return host.Shows<BattleResultWindow>(); }, 10s);
        EXPECT_EQ(host.Text("BattleResultWindow/title"), title);
        EXPECT_EQ(host.Text("BattleResultWindow/pveLevelText"), room);
        EXPECT_EQ(host.Text("BattleResultWindow/hintText").empty(), title == "Victory!") << "advice after a defeat";
        host.Tap("BattleResultWindow/continueButton");
        host.RunUntil([this] { return !host.Shows<BattleResultWindow>(); }, 10s);
        WaitForMenu();
    };
    const int before = Player().Currencies().GetAmount(CurrenciesType::Vettle);
    fight(Fight().GetLeaveBattleResult());
    seeResult("Defeat", "6");
    EXPECT_EQ(LastRoom(), 4);
    EXPECT_EQ(host.Text("TowerMenuWindow/roomText"), "Room 6");
    EXPECT_EQ(Player().Currencies().GetAmount(CurrenciesType::Vettle), before);

    const int promised = std::stoi(host.Text("TowerMenuWindow/rewardsPreviewHolder/reward/amount"));
    fight(BattleEndResult::Victory);
    seeResult("Victory!", "6");
    EXPECT_EQ(LastRoom(), 5);
    EXPECT_EQ(host.Text("TowerMenuWindow/roomText"), "Room 7");
    EXPECT_EQ(Player().Currencies().GetAmount(CurrenciesType::Vettle), before + promised);

    host.Tap("TowerMenuWindow/challengeButton");
    host.RunUntil([this] { return host.Shows<TowerSelectionRobotWindow>(); }, 10s);
    host.Run(2s);
    host.Tap("TowerSelectionRobotWindow/skipBattleButton");
    host.RunUntil([this] { return host.Shows<BattleResultWindow>(); }, 10s);
    const bool isWon = LastRoom() == 6;
    seeResult(isWon ? "Victory!" : "Defeat", "7");
    EXPECT_EQ(Player().Currencies().GetAmount(CurrenciesType::Battergy), 7);
    host.Tap("TowerMenuWindow/closeButton");
    host.RunUntil([this] { return host.Shows<WorkshopHUD>(); }, 20s);
    EXPECT_FALSE(Towers().Selected());
}

// The tower prepares the next room before the result opens, but the advice is about the last fight.
TEST_F(TowerTest, AdviceAfterADefeatFitsTheLastFight) {
    Enter();
    for (const bool isSkipped : {true, false}) {
        SCOPED_TRACE(isSkipped ? "skipped" : "fought");
        host.Tap("TowerMenuWindow/challengeButton");
        host.RunUntil([this] { return host.Shows<TowerSelectionRobotWindow>(); }, 10s);
        host.Run(2s);
        if (isSkipped) {
            Services().events.Raise(EventType::OnStartBattle{.isSkipped = true});
            Fight().Skip(false, {.rewards = Empty, .tournament = nullptr}); // the real outcome is random
        } else {
            host.Tap("TowerSelectionRobotWindow/confirmSelectionButton");
            host.RunUntil([] { return Fight().IsBattleStarted(); }, 10s);
            Fight().FinishStartedBattle(BattleEndResult::Defeat);
        }
        host.RunUntil([this] { return host.Shows<BattleResultWindow>(); }, 10s);
        host.Run(1s);
        EXPECT_THAT(host.Text("BattleResultWindow/hintText"),
                    testing::HasSubstr(isSkipped ? "power and luck decide" : "You are strong enough"));
        host.Tap("BattleResultWindow/continueButton");
        host.RunUntil([this] { return !host.Shows<BattleResultWindow>(); }, 10s);
        WaitForMenu();
    }
}

// Without enough energy, after a loading error and after leaving the selection, the tower's menu must be open again.
TEST_F(TowerTest, MenuReturnsAfterEachFailedChallenge) {
    Enter();
    SetBattergy(0);
    host.Run(100ms);
    EXPECT_TRUE(host.Get("TowerMenuWindow/challengePriceNotEnoughText").IsActive());
    host.Tap("TowerMenuWindow/currencyComponent/buyButton"); // sells energy here, and does not lead to the shop
    host.Tap("NotEnoughResourcesPopup/closeButton");
    SetBattergy(1); // the energy recharges
    host.Run(100ms);
    EXPECT_TRUE(host.Get("TowerMenuWindow/challengePriceText").IsActive());

    host.engine.catalogue.SimulateFault("TowerSelectionRobotWindow", {.fails = true});
    host.Tap("TowerMenuWindow/challengeButton");
    host.RunUntil([this] { return host.Shows<ErrorPopUp>(); }, 10s);
    host.engine.catalogue.SimulateFault("TowerSelectionRobotWindow", {});
    WaitForMenu();
    EXPECT_TRUE(Fight().enemy->units.empty());

    host.Tap("TowerMenuWindow/challengeButton");
    host.RunUntil([this] { return host.Shows<TowerSelectionRobotWindow>(); }, 10s);
    host.Run(2s);
    host.Tap("TowerSelectionRobotWindow/homeButton");
    host.Tap("LeaveBattlePopUp/retreatButton");
    host.Run(1s);
    WaitForMenu();
    EXPECT_EQ(Player().Currencies().GetAmount(CurrenciesType::Battergy), 1);
}

// One swipe moves one floor, and only visible rooms exist.
TEST_F(TowerTest, SwipeMovesToTheNextFloor) {
    Enter();
    for (int room = 2; room <= 40; ++room) {
        host.Drag("TowerMenuWindow/roomsScroll", {0, -300});
        host.Run(300ms);
        ASSERT_EQ(host.Text("TowerMenuWindow/roomText"), Format("Room {0}", room));
    }
    host.Run(1s);
    EXPECT_LT(host.Find<TowerMenuWindow>()->FindAllBelow<TowerRoomItem>().size(), 20u);
    EXPECT_EQ(host.engine.stage.Root().FindAllBelow<TowerRoom>().size(), 1u);
    host.Tap("TowerMenuWindow/toCurrentRoomButton");
    host.Run(2s);
    EXPECT_EQ(host.Text("TowerMenuWindow/roomText"), "Room 1");
}

// Wide enemies stand between the wall and the rewards. The room's power is above them, and must not cover the name of a
// tall one.
TEST_F(TowerTest, NothingCoversTheEnemies) {
    Enter();
    const auto toScreen = [this](const Node& node, Vector2 point) { return host.engine.screen.ToScreen(node, point); };
    for (int room = 2; room <= 10; ++room) {
        host.Drag("TowerMenuWindow/roomsScroll", {0, -300});
        host.Run(300ms);
        if (room % 5 != 0) continue; // only these rooms end with a large robot or a boss
        host.Run(1s);
        const Node &wall = host.Get("TowerMenuWindow/rooms"), &rewards = host.Get("TowerMenuWindow/rewards");
        for (const EnemyFigure* enemy : host.Find<TowerRoom>()->FindAllBelow<EnemyFigure>()) {
            if (!enemy->IsActive()) continue;
            const RobotFigure& figure = enemy->Figure();
            EXPECT_GT(toScreen(figure, figure.Bounds().min).x, toScreen(wall, wall.Rectangle().max).x) << room;
            EXPECT_LT(toScreen(figure, figure.Bounds().max).x, toScreen(rewards, rewards.Rectangle().min).x) << room;
        }
        host.Tap("TowerMenuWindow/nextWaveButton");
        host.Run(2s);
        const Node& power = host.Get("TowerMenuWindow/power");
        for (const UnitNameBar* name : host.engine.stage.Root().FindAllBelow<UnitNameBar>())
            if (name->IsActive())
                EXPECT_LT(toScreen(*name, name->Rectangle().max).y, toScreen(power, power.Rectangle().min).y) << room;
    }
}

} // namespace
} // namespace vettle
