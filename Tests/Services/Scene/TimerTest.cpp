#include "Services/Scene/Timer.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Scene/TimeScaleService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct TimerTest : testing::Test {
    void Watch(Timer& timer) {
        subscriptions.push_back(
            timer.updated.Listen([this](float left) { journal += std::to_string(left).substr(0, 4) + ' '; }));
        subscriptions.push_back(timer.finished.Listen([this] { journal += "end "; }));
    }
    std::string Pass(int frames, Duration length = 0.5s) {
        for (int i = 0; i < frames; ++i) loop.Frame(length);
        return std::exchange(journal, {});
    }

    Loop loop;
    std::vector<Subscription> subscriptions;
    std::string journal;
};

TEST_F(TimerTest, ReportsTheRemainingTimeInEachFrame) {
    Timer timer(1);
    Watch(timer);
    timer.Start();
    EXPECT_EQ(timer.CurrentTimeSeconds(), 1);
    EXPECT_EQ(Pass(1), "1.00 0.50 ");
    EXPECT_EQ(Pass(3, 0.75s), "-0.2 end ");
    EXPECT_FALSE(timer.IsRunning());
    EXPECT_EQ(timer.CurrentTimeSeconds(), 0);
}

TEST_F(TimerTest, RaisesNoEventWhenStoppedAndCanRestart) {
    auto timer = std::make_unique<Timer>(1.0f);
    Watch(*timer);
    timer->Start();
    Pass(1);
    timer->Stop();
    EXPECT_EQ(Pass(4), "");
    timer->Start();
    timer.reset();
    EXPECT_EQ(Pass(4), "1.00 ");
}

TEST_F(TimerTest, CanBeRestartedByAListenerOfItsEnd) {
    Timer timer(0);
    Watch(timer);
    int rounds = 0;
    const Subscription again = timer.finished.Listen([&] {
        if (++rounds < 3) timer.Start();
    });
    timer.Start();
    EXPECT_EQ(Pass(5, {}), "0.00 0.00 end 0.00 0.00 end 0.00 0.00 end ");
}

TEST_F(TimerTest, ASecondStartIsRefused) {
    const CapturedLog log;
    Timer timer(1);
    Watch(timer);
    timer.Start();
    timer.Start();
    EXPECT_TRUE(log.Has("Timer was already started."));
    EXPECT_EQ(Pass(1), "1.00 0.50 ");
}

TEST_F(TimerTest, OnlyRealTimePassesWhileTheGameIsPaused) {
    TimeScaleService timeScale;
    Timer game(1), real(1, Clock::Real);
    game.Start();
    real.Start();
    timeScale.Pause();
    Pass(1);
    EXPECT_EQ(game.CurrentTimeSeconds(), 1);
    EXPECT_EQ(real.CurrentTimeSeconds(), 0.5f);
    timeScale.Resume();
    Pass(1);
    EXPECT_EQ(game.CurrentTimeSeconds(), 0.5f);
}

TEST_F(TimerTest, ResumeRestoresTheTimeScale) {
    TimeScaleService timeScale;
    timeScale.Resume();
    EXPECT_EQ(loop.clocks.timeScale, 1); // without an earlier call of `SetTimeScale` or `Pause`
    timeScale.SetTimeScale(1.5f);
    EXPECT_TRUE(timeScale.IsTimeSpeedUp());
    timeScale.Pause();
    timeScale.SetTimeScale(2);
    timeScale.Resume();
    EXPECT_EQ(loop.clocks.timeScale, 2);
    timeScale.Pause();
    timeScale.Pause();
    timeScale.Resume();
    EXPECT_EQ(loop.clocks.timeScale, 0);
    timeScale.ResetState();
    EXPECT_EQ(loop.clocks.timeScale, 1);
}

} // namespace
} // namespace vettle
