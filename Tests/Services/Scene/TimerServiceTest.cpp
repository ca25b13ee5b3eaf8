#include "Services/Scene/TimerService.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct TimerServiceTest : testing::Test {
    TimerServiceTest() {
        timers.onTimerUpdated.Add([this](const std::string& name, Duration left) {
            journal += name + std::to_string(std::llround(ToSeconds(left) * 10)) + ' '; // in tenths of a second
        });
    }
    std::string Pass(int halfSeconds) {
        for (int i = 0; i < halfSeconds; ++i) loop.Frame(0.5s);
        return std::exchange(journal, {});
    }

    Loop loop;
    SetClock clock{UtcTime()};
    TimerService timers{clock};
    std::string journal;
};

TEST_F(TimerServiceTest, CountsSecondsAndIsRemovedAtItsEnd) {
    timers.CreateTimer("boost", 3);
    timers.StartTimer("boost");
    EXPECT_EQ(Pass(4), "boost20 boost10 ");
    EXPECT_TRUE(timers.TryGetTimer("boost"));
    EXPECT_EQ(Pass(4), "boost0 ");
    EXPECT_FALSE(timers.TryGetTimer("boost"));
}

TEST_F(TimerServiceTest, AChangeWhileRunningDoesNotAddUpdates) {
    timers.CreateTimer("boost", 2);
    timers.StartTimer("boost");
    timers.ChangeTimerDuration("boost", 10);
    EXPECT_EQ(Pass(2), "boost110 ");
    timers.ResetTimer("boost");
    EXPECT_EQ(Pass(4), "");
}

TEST_F(TimerServiceTest, UpdatesInGameTimeAndReportsDeviceTime) {
    loop.clocks.timeScale = 2;
    timers.CreateTimer("boost", 3);
    timers.StartTimer("boost");
    EXPECT_EQ(Pass(3), "boost25 boost20 boost15 ");
}

TEST_F(TimerServiceTest, NeverEndsBeforeItsStart) {
    timers.ChangeTimerDuration("new", -5);
    EXPECT_EQ(timers.TryGetTimer("new"), Duration());
    timers.ChangeTimerDuration("new", 5);
    timers.ChangeTimerDuration("new", -7);
    EXPECT_EQ(timers.TryGetTimerEndTime("new"), timers.TryGetTimerCreationTime("new"));
}

TEST_F(TimerServiceTest, LogsAnErrorForAnUnknownTimer) {
    const CapturedLog log;
    timers.StartTimer("boost");
    EXPECT_TRUE(log.Has("Таймер с именем boost не найден."));
}

} // namespace
} // namespace vettle
