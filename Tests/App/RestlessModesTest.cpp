// A player makes random taps and swipes and turns the phone in a tower, in a boss fight or in an event window, while
// assets load slowly or fail, the connection is lost and events end.
//     VETTLE_PLAYERS=20 VETTLE_STEPS=1000 build/game/AppTests --gtest_filter='*RestlessModes*'
#include "App/GameHost.h"
#include "Features/LiveEvents/BossFight/BossFightEvent.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Features/LiveEvents/DayByDay/DayByDayWindow.h"
#include "Features/Tower/TowerHubEntry.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/BattleViews/TowerRooms.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ILiveEventsService.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/RandomFinger.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

enum class Mode { Tower, Boss, Week };

struct RestlessModesTest : testing::TestWithParam<std::tuple<Mode, int>> {
    static constexpr std::array kAssets{"TowerSelectionRobotWindow", "BossFightSelectionRobotWindow",
                                        "BossFightWindow",           "TowerMenuWindow",
                                        "EnemyStaticData/scrap_rat", "BattleResultWindow",
                                        "BossFightResultWindow",     "BossFightBattleHudWindow"};

    int Any(int count) { return finger.Any(count); }
    bool IsAtHome() { return game.Shows<WorkshopHUD>() && Services().ui.GetOpenedWindowsCount() == 0; }
    static Battle* Fight() { return Services().gameFactory.CurrentBattle().get(); }

    void Enter() {
        if (mode == Mode::Tower) return EnterTower(TowerId(Any(3) ? "General" : "Rock"));
        if (mode == Mode::Boss) {
            const auto bosses = Services().liveEvents.GetEventHandler<BossFightEventHandler>().GetActiveEvents();
            if (!bosses.empty() && bosses.front()->Model().IsInActivePhase()) GoToBossFight(bosses.front()->id, "test");
            return;
        }
        const auto weeks = Services().liveEvents.GetEventHandler<DayByDayEventHandler>().GetActiveEvents();
        if (!weeks.empty()) OpenDayByDayWindow(weeks.front()->id, "test");
    }
    void GiveEnergyAndTickets() { // so that the player can start more fights
        List<Poly<PlayerRewardRoot>> rewards{CurrencyReward(CurrenciesType::Battergy, 5)};
        rewards.Add(BossFightTicketReward(3, "giga_press"));
        Grant(game, std::move(rewards));
    }
    void TapAnyButton() {
        if (const Button* const button = finger.PickButton(ButtonsInReach(game))) game.Tap(*button);
    }
    void Swipe() {
        Input& input = game.engine.input;
        const Vector2 from{200.0f + static_cast<float>(Any(600)), 300.0f + static_cast<float>(Any(300))};
        input.Press(from);
        const Vector2 to = from + Vector2(0, static_cast<float>(Any(600)) - 300);
        for (int step = 1; step <= 4; ++step) {
            input.MoveTo(from + (to - from) * (static_cast<float>(step) / 4));
            game.Run(16ms);
        }
        input.Release(to);
    }
    void Step() {
        Engine& engine = game.engine;
        switch (Any(30)) {
        case 0: return engine.input.PressKey(Key::Back);
        case 1: return game.SetFault("loss:ConnectionLost*1");
        case 2: return game.SetFault(Any(2) ? "late:700" : "-late");
        case 3: return engine.screen.Resize({900.0f + static_cast<float>(Any(1300)), 800});
        case 4:
        case 5:
            return engine.catalogue.SimulateFault(kAssets.at(Any(kAssets.size())), {.delay = 3s, .fails = Any(2) == 0});
        case 6: return Repair();
        case 7: return GiveEnergyAndTickets();
        case 8:
            engine.loop.application.paused.Raise(true);
            game.Run(1s);
            return engine.loop.application.paused.Raise(false);
        case 9: { // hours pass, and events end
            auto& clock = static_cast<TestDevice&>(*game.device).setClock;
            if (Any(4) == 0) clock.Set(clock.UtcNow() + std::chrono::hours(Any(20)));
            return;
        }
        case 10:
        case 11:
            if (Battle* const fight = Fight(); fight && fight->IsBattleStarted())
                fight->FinishStartedBattle(Any(2) ? BattleEndResult::Victory : BattleEndResult::Defeat);
            return;
        case 12:
        case 13:
        case 14: return Swipe();
        default: return TapAnyButton();
        }
    }
    void Repair() {
        for (const char* asset : kAssets) game.engine.catalogue.SimulateFault(asset, {});
    }
    void ReturnToWorkshop() {
        Repair();
        game.SetFault("-late");
        game.engine.screen.Resize({1920, 1080});
        game.Run(10s);
        if (game.Shows<TowerMenuWindow>() && !Services().popups.HasActivePopup() && Towers().rooms)
            EXPECT_TRUE(Towers().rooms->AreEnemiesShown()) << "the challenge has no enemies";
        for (int press = 0; press < 90 && !IsAtHome(); ++press) {
            if (Battle* const fight = Fight(); fight && fight->IsBattleStarted())
                fight->FinishStartedBattle(BattleEndResult::Defeat);
            LeaveBattle(game);
            PressAway(game);
            press % 2 ? TapAnyButton() : game.engine.input.PressKey(Key::Back);
            game.Run(3s);
        }
        ASSERT_TRUE(IsAtHome()) << game.Tree();
    }

    const Mode mode = std::get<0>(GetParam());
    RandomFinger finger{std::get<1>(GetParam())};
    GameHost game{{.files = UnlockedPlayer(), .date = UtcTime(std::chrono::sys_days(std::chrono::January / 7 / 2026))}};
};

TEST_P(RestlessModesTest, AlwaysReachesTheWorkshop) {
    const int steps = GetTestOption("VETTLE_STEPS", 25);
    EnterWorkshop(game);
    CapturedLog log;
    for (int step = 0; step < steps && !HasFatalFailure(); ++step) {
        SCOPED_TRACE(step);
        if (IsAtHome()) {
            GiveEnergyAndTickets();
            Enter();
            game.Run(4s);
        }
        Step();
        game.Run((1 + Any(700)) * 1ms);
        ExpectNoExceptions(log, "cannot be loaded");
        if (HasFailure()) return;
        if (step % 50 == 49 || step == steps - 1) ReturnToWorkshop();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessModesTest,
                         testing::Combine(testing::Values(Mode::Tower, Mode::Boss, Mode::Week),
                                          testing::Range(GetTestOption("VETTLE_SEED", 1),
                                                         GetTestOption("VETTLE_SEED", 1) +
                                                             GetTestOption("VETTLE_PLAYERS", 1))));

} // namespace
} // namespace vettle
