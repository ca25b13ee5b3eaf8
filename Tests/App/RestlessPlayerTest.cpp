#include "App/GameHost.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/League/TournamentHUD.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/League/TournamentService.h"
#include "Services/Player/ITutorialService.h"
#include "SharedCode/Robots/SquadActions.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "Tests/App/RandomFinger.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Presses random buttons, preferably new ones, while the connection is lost, robots join and leave the squad, nights
// pass, events end, and the game is killed and starts again.
struct RestlessPlayerTest : testing::TestWithParam<int> {
    template <int N> const char* Any(const char* const (&of)[N]) { return of[Any(N)]; }
    int Any(int count) { return finger.Any(count); }

    void Tap(const Button* button) { // if another node covers the button, that node receives the tap
        if (button) game->Tap(*button);
    }
    void Step() {
        switch (Any(40)) {
        case 0:
        case 1: return CurrentEngine().input.PressKey(Key::Back);
        case 2: return Any(3) ? void() : CurrentEngine().input.PressKey(Key::R);
        case 3:
            return game->SetFault(
                Any({"loss:ConnectionLost*1", "loss:+ConnectionLost*1", "terminated*1", "another-device*1",
                     "new-device*1", "start:ServerMaintenance*2", "social-switch*1", "desync*1"}));
        case 4: return game->SetFault(Any({"late:700", "-late", "store:Declined*1", "store:WaitsForApproval*1"}));
        case 5: return CurrentEngine().screen.Resize({800.0f + static_cast<float>(Any(1600)), 600});
        case 6: return Do(RemoveRobotFromSquadAction(Any({"Scrapjaw", "Clod", "Puddle"}), 0));
        case 7: return Do(AddRobotToSquadAction(Any({"Scrapjaw", "Clod", "Puddle"}), Any(3), 0));
        case 8: return game->Run(20s);
        case 9: return SleepFor(*game, std::chrono::hours(1 + Any(60)));
        case 10: return Any(3) ? void() : RestartGame();
        default: return Tap(Any(4) ? finger.RarestOf(ButtonsInReach(*game)) : finger.PickButton(ActiveButtons(*game)));
        }
    }
    void RestartGame() { // with the files that the device has saved until then
        const GameOptions options{.files = CurrentDevice().memory, .date = CurrentDevice().setClock.UtcNow()};
        game.reset();
        game.emplace(options);
    }
    // For a new player, the first battle counts as home, too.
    bool IsAtHome() {
        const bool isBeginner = !Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1);
        return CurrentEngine().events.enabled &&
               (game->Shows<WorkshopHUD>() || (isBeginner && game->Shows<SagaBattleHudWindow>()));
    }
    void Play(int defaultSteps, const std::function<void()>& doSomething);
    void Do(const Poly<PlayerActionRoot>& action) {
        if (game->backend.PlayerUnchecked()) (void)game->backend.ExecuteAction(action);
    }

    RandomFinger finger{GetParam()};
    std::optional<GameHost> game{std::in_place, GameOptions{.files = GetParam() % 3 == 0   ? MemoryFiles{}
                                                                     : GetParam() % 3 == 1 ? GrownPlayer()
                                                                                           : UnlockedPlayer()}};
    Engine& CurrentEngine() { return game->engine; }
    TestDevice& CurrentDevice() { return static_cast<TestDevice&>(*game->device); }
};

// Every 100 steps, the player must be able to return to the workshop. Set VETTLE_STEPS=10000 for a longer run.
void RestlessPlayerTest::Play(int defaultSteps, const std::function<void()>& doSomething) {
    CapturedLog log;
    const int steps = GetTestOption("VETTLE_STEPS", defaultSteps);
    for (int step = 0; step < steps; ++step) {
        SCOPED_TRACE(step);
        doSomething();
        game->Run((1 + Any(400)) * 1ms);
        ExpectNoExceptions(log, "[ReloadGameService]");
        if (HasFailure()) return;
        if (step % 100 < 99) continue;
        game->SetFault("-late");
        game->Run(20s);
        for (int press = 0; press < 60 && !IsAtHome(); ++press) {
            LeaveBattle(*game);
            // Until the tutorial is complete, its lessons lead to the workshop. Later, two presses of the back key
            // follow each random tap, since a tap may open another window.
            if (!Services().tutorial.IsLastPhaseCompleted())
                ObedientPlayer(*game).GoHome();
            else
                press % 3 == 2 ? Tap(finger.PickButton(ButtonsInReach(*game)))
                               : CurrentEngine().input.PressKey(Key::Back);
            game->Run(10s);
        }
        ASSERT_TRUE(IsAtHome()) << "step " << step << "\n" << game->Tree();
    }
}

TEST_P(RestlessPlayerTest, AlwaysReachesTheWorkshop) {
    Play(600, [this] { Step(); });
}

const int kFirstSeed = GetTestOption("VETTLE_SEED", 1);
INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerTest, testing::Range(kFirstSeed, kFirstSeed + 4));

// Spends most of the time in the league, including nights and the ends of seasons.
struct RestlessLeaguePlayerTest : RestlessPlayerTest {
    void LiveInLeague() {
        const bool isFree = game->Shows<WorkshopHUD>() && Services().ui.IsTopWindow(UIId::WorkshopHUD);
        if (isFree && Services().tournament.EventState() == TournamentEventState::Active && Any(3))
            return void(Services().ui.OpenWindowWithLoadingScreenAsync<TournamentHUD>());
        Any(60) ? Step() : SleepFor(*game, std::array<Duration, 3>{4h, 13h, 40h}[Any(3)]);
    }
};

TEST_P(RestlessLeaguePlayerTest, AlwaysReachesTheWorkshop) {
    Play(300, [this] { LiveInLeague(); });
}

// this seed selects the player with all features
INSTANTIATE_TEST_SUITE_P(Seeds, RestlessLeaguePlayerTest, testing::Values(kFirstSeed * 3 - 1));

} // namespace
} // namespace vettle
