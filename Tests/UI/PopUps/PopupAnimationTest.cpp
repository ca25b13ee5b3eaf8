#include "UI/PopUps/PopupAnimation.h"
#include "Platform/Engine/UI/Button.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

struct PopupAnimationTest : TestScreen {
    PopupAnimationTest() {
        panel.anchoredPosition = place;
        panel.OnClick([this] { ++pressed; });
        engine.loop.clocks.timeScale = 0; // the game behind the panel is paused
    }

    const Vector3 place{100, 50, 0};
    Button& panel = Build<Button>(canvas, "panel");
    int pressed = 0;
};

TEST_F(PopupAnimationTest, PanelTakesTapsOnlyWhenItHasArrived) {
    auto& animation = panel.Attach<PopupAnimation>();
    const Task<> shown = animation.ShowAsync();
    EXPECT_EQ(panel.group.alpha, 0);
    Run(100ms);
    Tap(panel); // the panel still moves
    EXPECT_FALSE(shown.IsDone());
    Run(200ms);
    EXPECT_TRUE(shown.IsDone());
    EXPECT_EQ(panel.anchoredPosition.Get(), place);
    EXPECT_EQ(pressed, 0);
    Tap(panel);
    EXPECT_EQ(pressed, 1);

    animation.HideAsync();
    Run(200ms);
    EXPECT_EQ(panel.group.alpha, 0);
}

TEST_F(PopupAnimationTest, CancelledAnimationsEndAtOnce) {
    auto& animation = panel.Attach<PopupAnimation>();
    const auto cancelHalfWay = [this](Task<> (PopupAnimation::*slide)(CancelToken), PopupAnimation& animation) {
        CancelSource patience;
        const Task<> task = (animation.*slide)(patience.Token());
        Run(100ms);
        const Vector3 halfWay = panel.anchoredPosition;
        patience.Cancel();
        Frame();
        EXPECT_NO_THROW(task.Result());
        return halfWay;
    };
    cancelHalfWay(&PopupAnimation::ShowAsync, animation);
    EXPECT_EQ(panel.anchoredPosition.Get(), place); // the panel is in its place at once
    const Vector3 halfWay = cancelHalfWay(&PopupAnimation::HideAsync, animation);
    EXPECT_EQ(panel.anchoredPosition.Get(), halfWay); // the panel stops
}

} // namespace
} // namespace vettle
