#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/View.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct NodeMotionsTest : testing::Test {
    Engine engine;
    Node& panel = Build(engine.stage.Root(), "panel");
};

TEST_F(NodeMotionsTest, ChangeOnlyTheirOwnValue) {
    panel.anchoredPosition = Vector3(10, 20, 0);
    panel.rotation = 350;
    Play(MoveAxis(panel, panel.anchoredPosition, &Vector3::y, 40, 1s).With(Ease::Linear));
    Play(TurnTo(panel, 10, 1s).With(Ease::Linear)); // turns through 360 degrees, not back through 180
    Play(FadeTo(panel, 0, 1s).With(Ease::Linear));
    panel.anchoredPosition = Vector3(10, 20, 0);
    engine.Frame(500ms);
    EXPECT_EQ(panel.anchoredPosition.Get(), Vector3(10, 30, 0));
    EXPECT_FLOAT_EQ(panel.rotation, 360);
    EXPECT_FLOAT_EQ(panel.group.alpha, 0.5f);
    engine.Frame(500ms);
    EXPECT_EQ(panel.rotation, 10.0f);
}

TEST_F(NodeMotionsTest, OverlappingPulsesRestoreTheSize) {
    panel.scale = Vector3(2, 2, 2);
    for (int tap = 0; tap < 3; ++tap) {
        Pulse(panel, 3, 100ms);
        engine.Frame(80ms);
        EXPECT_GT(panel.scale->x, 2);
    }
    engine.Frame(80ms);
    engine.Frame(80ms);
    EXPECT_EQ(panel.scale.Get(), Vector3(2, 2, 2));
}

TEST_F(NodeMotionsTest, PanelThatIsReopenedQuicklyAppearsAgain) {
    FadeIn(panel, 250ms);
    engine.Frame(200ms);
    FadeIn(panel, 250ms);
    EXPECT_EQ(panel.group.alpha, 0);
    engine.Frame(10ms); // the first fade is nearly complete
    EXPECT_LT(panel.group.alpha, 0.2f);
    engine.Frame(250ms);
    EXPECT_EQ(panel.group.alpha, 1);
}

TEST_F(NodeMotionsTest, EndWithTheirNodeAndCallOnEnded) {
    Node& bar = Build(panel, "bar");
    bool isSoundPlaying = true;
    Play(ScaleTo(bar, 2, 10s), {.onEnded = [&] { isSoundPlaying = false; }});
    engine.Frame(1s);
    panel.Destroy();
    EXPECT_TRUE(isSoundPlaying);
    engine.Frame(16ms);
    EXPECT_FALSE(isSoundPlaying);
}

} // namespace
} // namespace vettle
