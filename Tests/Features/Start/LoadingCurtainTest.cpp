#include "UI/Loading/LoadingCurtain.h"

#include "Platform/Engine/UI/Engine.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct LoadingCurtainTest : testing::Test {
    LoadingCurtainTest() {
        curtain.onShow.Add([this] { events += "show "; });
        curtain.onHideStarted.Add([this] { events += "leaving "; });
        curtain.onHide.Add([this] { events += "hidden "; });
    }
    void Run(Duration span) {
        for (Duration passed; passed < span; passed = passed + 10ms) engine.Frame(10ms);
    }
    std::string Read() { return std::exchange(events, {}); }

    Engine engine;
    LoadingCurtain& curtain = Build<LoadingCurtain>(engine.stage.Root(), "LoadingCurtain");
    std::string events;
};

TEST_F(LoadingCurtainTest, HidesWhenTheLastHolderReleasesIt) {
    curtain.Show("LaunchState");
    curtain.Show("Scene.Workshop");
    curtain.Hide("LaunchState");
    curtain.Hide("a stranger");
    Run(1s);
    EXPECT_EQ(Read(), "show ");
    EXPECT_TRUE(curtain.group.blocksTouches);

    curtain.Hide("Scene.Workshop");
    curtain.Show("BattleState"); // in the same frame: no gap
    Run(1s);
    EXPECT_EQ(Read(), "");

    curtain.Hide("BattleState");
    Run(430ms);
    EXPECT_EQ(Read(), "leaving ");
    Run(50ms);
    EXPECT_EQ(Read(), "hidden ");
    EXPECT_EQ(curtain.group.alpha, 0);
    EXPECT_FALSE(curtain.group.blocksTouches);
    EXPECT_FALSE(curtain.IsActive()) << "its robots would still move";
}

TEST_F(LoadingCurtainTest, ReturnsAtOnceWhileItFadesOut) {
    curtain.Show("LaunchState");
    const Task<> hidden = curtain.HideAsync("LaunchState");
    Run(300ms);
    curtain.Show("ReloadState");
    EXPECT_EQ(curtain.group.alpha, 1);
    Run(1s);
    EXPECT_EQ(Read(), "show leaving show ");
    EXPECT_EQ(curtain.group.alpha, 1);
    EXPECT_TRUE(hidden.IsDone());
}

TEST_F(LoadingCurtainTest, ShowsTheLogoBeforeTheLoadingPanel) {
    const Node& panel = *curtain.FindNode("loopLoadingPanel");
    EXPECT_TRUE(curtain.ShowLogoTask().IsDone());
    curtain.StartShowLogoAnimation();
    curtain.SetActiveLoopLoadingPanel(true);
    Run(3s);
    EXPECT_FALSE(panel.IsActiveSelf());
    EXPECT_FALSE(curtain.ShowLogoTask().IsDone());
    Run(600ms);
    EXPECT_TRUE(panel.IsActiveSelf());
    EXPECT_TRUE(curtain.ShowLogoTask().IsDone());

    curtain.StartShowLogoAnimation();
    curtain.CancelShowLogoAnimation();
    EXPECT_TRUE(curtain.ShowLogoTask().IsDone());
    EXPECT_EQ(curtain.FindNode("sceneLoadingScreen")->group.alpha, 1);
    Run(1s);
    EXPECT_EQ(curtain.group.alpha, 0); // no caller holds it
}

TEST_F(LoadingCurtainTest, ShowsTheProgressOfADownload) {
    struct Case {
        int done, total, width;
        const char* text;
    };
    for (const Case& c : {Case{0, 80, 40, "0/80 Mb"}, Case{12, 80, 209, "12/80 Mb"}, Case{80, 80, 1172, "80/80 Mb"},
                          Case{0, 0, 40, "0/0 Mb"}}) {
        SCOPED_TRACE(c.text);
        curtain.Narrative().Initialize(c.total);
        curtain.Narrative().UpdateLoadingProgress(c.done, true);
        const Node& progress = *curtain.FindNode("progressCanvasGroup");
        EXPECT_EQ(progress.FindNode("progressBarRectTransform")->Size().x, static_cast<float>(c.width));
        EXPECT_EQ(progress.FindNode("progressLoadingText")->Find<Label>()->text.Get(), c.text);
    }
    Node& bar = *curtain.FindNode("progressCanvasGroup");
    bar.group.alpha = 1; // from an earlier start
    curtain.Narrative().SetActiveAsync();
    EXPECT_EQ(bar.group.alpha, 0);
    Run(1100ms);
    curtain.Narrative().SetActiveAsync(); // the player tries a failed download again
    EXPECT_EQ(bar.group.alpha, 1);
}

} // namespace
} // namespace vettle
