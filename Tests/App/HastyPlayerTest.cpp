// An impatient player follows the lessons, but between two steps taps anywhere, presses the back key and puts the game
// into the background.
#include "Platform/Engine/UI/Input.h"
#include "Platform/Values/Format.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/MobileInput.h"
#include "Tests/App/ObedientPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"

#include <gtest/gtest.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct HastyPlayerTest : testing::TestWithParam<int> {
    int Any(int count) { return static_cast<int>(random() % count); }

    void DoSomethingRandom() {
        Engine& engine = game.engine;
        switch (Any(12)) {
        case 0: inputs += "back "; return engine.input.PressKey(Key::Back);
        case 1:
            engine.loop.application.paused.Raise(true);
            game.Run(Any(5) * 1s);
            return engine.loop.application.paused.Raise(false);
        default: {
            const Vector2 anywhere{static_cast<float>(Any(1920)), static_cast<float>(Any(1080))};
            inputs += Format("{0},{1} ", anywhere.x, anywhere.y);
            game.TapAt(anywhere);
            game.Run(Any(300) * 1ms);
        }
        }
    }

    std::mt19937 random{static_cast<unsigned>(GetParam())};
    GameHost game;
    std::string inputs; // for the failure message
};

TEST_P(HastyPlayerTest, ReachesTheWorkshop) {
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game);
    CapturedLog log;
    for (int look = 0; look < 6000 && !ObedientPlayer::HasFinishedTutorial(); ++look) {
        player.Look();
        inputs += "[" + player.LastStep() + "] ";
        for (int times = Any(4); times > 0; --times) DoSomethingRandom();
        EXPECT_FALSE(log.Has("stuck"));
        ExpectNoExceptions(log);
        if (HasFailure())
            FAIL() << player.LastStep() << "\n"
                   << inputs.substr(inputs.size() - std::min<std::size_t>(inputs.size(), 300)) << "\n"
                   << game.Tree();
    }
    EXPECT_TRUE(ObedientPlayer::HasFinishedTutorial()) << player.LastStep() << "\n" << game.Tree();
    game.Run(5s);
    EXPECT_TRUE(Services().input.GetInputState());
}

INSTANTIATE_TEST_SUITE_P(Seeds, HastyPlayerTest, testing::Range(1, 7));

} // namespace
} // namespace vettle
