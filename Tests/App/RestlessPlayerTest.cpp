#include "App/GameHost.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/League/TournamentHUD.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/League/TournamentService.h"
#include "Services/Player/ITutorialService.h"
#include "SharedCode/Robots/SquadActions.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>
#include <map>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Presses everything at any time, gladly what is new to him, while the connection comes and goes and robots join and
// leave the squad.
struct RestlessPlayerTest : testing::TestWithParam<int> {
    template <std::size_t N> const char* Any(const char* const (&of)[N]) { return of[Any(N)]; }
    std::size_t Any(std::size_t count) { return random() % count; }

    std::vector<Button*> Buttons(bool onlyInReach) {
        std::vector<Button*> buttons = engine.stage.Root().FindAllBelow<Button>();
        std::erase_if(buttons,
                      [&](Button* button) { return !button->IsActive() || (onlyInReach && !game.IsInReach(*button)); });
        return buttons;
    }
    void TapAnyButton(bool onlyInReach = false) {
        const std::vector<Button*> buttons = Buttons(onlyInReach);
        if (!buttons.empty()) game.Tap(*buttons[Any(buttons.size())]);
    }
    void TapRarestButton() { // what he has pressed least
        std::vector<Button*> buttons = Buttons(true);
        if (buttons.empty()) return;
        std::ranges::shuffle(buttons, random);
        const auto presses = [&](const Button* button) -> int& {
            return pressed[button->Parent()->name + "/" + button->name];
        };
        const Button& button = **std::ranges::min_element(buttons, {}, presses);
        ++presses(&button);
        game.Tap(button);
    }
    void Step() {
        switch (Any(40)) {
        case 0:
        case 1: return engine.input.PressKey(Key::Back);
        case 2: return Any(3) ? void() : engine.input.PressKey(Key::R);
        case 3:
            return game.SetFault(
                Any({"loss:ConnectionLost*1", "loss:+ConnectionLost*1", "terminated*1", "another-device*1",
                     "new-device*1", "start:ServerMaintenance*2", "social-switch*1", "desync*1"}));
        case 4: return game.SetFault(Any({"late:700", "-late"}));
        case 5: return engine.screen.Resize({800.0f + static_cast<float>(Any(1600)), 600});
        case 6: return Do(RemoveRobotFromSquadAction(Any({"Scrapjaw", "Clod", "Puddle"}), 0));
        case 7: return Do(AddRobotToSquadAction(Any({"Scrapjaw", "Clod", "Puddle"}), static_cast<int>(Any(3)), 0));
        case 8: return game.Run(20s);
        default: return Any(4) ? TapRarestButton() : TapAnyButton();
        }
    }
    // Who has never won is at home in his first battle, too.
    bool IsAtHome() const {
        const bool isBeginner = !Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1);
        return engine.events.enabled &&
               (game.Shows<WorkshopHUD>() || (isBeginner && game.Shows<SagaBattleHudWindow>()));
    }
    void Play(int steps, const std::function<void()>& doSomething);
    void Do(const Poly<PlayerActionRoot>& action) {
        if (game.game.backend.PlayerUnchecked()) std::ignore = game.game.backend.ExecuteAction(action);
    }

    std::map<std::string, int> pressed;
    std::mt19937 random{static_cast<unsigned>(GetParam())};
    GameHost game{{.files = GetParam() % 3 == 0 ? MemoryFiles{} : GetParam() % 3 == 1 ? GrownPlayer() : OpenPlayer()}};
    Engine& engine = game.game.engine;
};

// Every now and then he goes home, and gets there.
void RestlessPlayerTest::Play(int steps, const std::function<void()>& doSomething) {
    CapturedLog log;
    for (int step = 0; step < steps; ++step) {
        doSomething();
        game.Run(static_cast<int>(1 + Any(400)) * 1ms);
        for (const LogEntry& entry : log.entries)
            if (entry.level == LogLevel::Exception && !entry.text.starts_with("[ReloadGameService]"))
                ADD_FAILURE() << "step " << step << ": " << entry.text;
        log.entries.clear();
        if (HasFailure()) return;
        if (step % 100 < 99) continue;
        game.SetFault("-late");
        game.Run(20s);
        for (int press = 0; press < 60 && !IsAtHome(); ++press) {
            press % 2 ? TapAnyButton(true) : engine.input.PressKey(Key::Back);
            game.Run(10s);
        }
        ASSERT_TRUE(IsAtHome()) << "step " << step << "\n" << game.Tree();
    }
}

TEST_P(RestlessPlayerTest, AlwaysComesHome) {
    Play(600, [this] { Step(); });
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerTest, testing::Range(1, 5));

// He lives in the league, through nights and the ends of its seasons. VETTLE_STEPS=10000 asks for more.
struct RestlessLeaguePlayerTest : RestlessPlayerTest {
    void LiveInLeague() {
        SetClock& clock = static_cast<TestDevice&>(*game.game.device).setClock;
        const bool isFree = game.Shows<WorkshopHUD>() && Services().ui.IsTopWindow(UIId::WorkshopHUD);
        if (isFree && Services().tournament.EventState() == TournamentEventState::Active && Any(3))
            return void(Services().ui.OpenWindowWithLoadingScreenAsync<TournamentHUD>());
        if (Any(60)) return Step();
        const Duration night = std::array<Duration, 3>{4h, 13h, 40h}[Any(3)];
        engine.loop.application.paused.Raise(true);
        clock.Set(clock.UtcNow() + night);
        engine.loop.application.paused.Raise(false);
    }
};

TEST_P(RestlessLeaguePlayerTest, AlwaysComesHome) {
    const char* const asked = std::getenv("VETTLE_STEPS");
    Play(asked ? std::atoi(asked) : 300, [this] { LiveInLeague(); });
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessLeaguePlayerTest, testing::Values(2)); // for whom all is open

} // namespace
} // namespace vettle
