#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Diary : Service {
    std::string text;
    std::string Read() { return std::exchange(text, {}); }
};

struct LoopTest : testing::Test {
    std::function<void()> Note(std::string what) {
        return [this, what = what + ' '] { journal.text += what; };
    }
    Loop loop;
    Diary journal;
};

Task<> NoteAfter(Task<> wait, Diary& journal, std::string what) {
    co_await std::move(wait);
    journal.text += what + ' ';
}

struct Mover : Moving {
    explicit Mover(std::function<void()> move) : move(std::move(move)) {}
    bool Move(const Clocks&) override {
        move();
        return false;
    }
    std::function<void()> move;
};

TEST_F(LoopTest, FrameRunsItsPhasesInOrder) {
    loop.hooks = {.input = Note("input"),
                  .pointer = Note("pointer"),
                  .fixedUpdate = Note("fixed"),
                  .update = Note("update"),
                  .lateUpdate = Note("late"),
                  .layout = Note("layout"),
                  .removal = Note("removal"),
                  .drawing = Note("drawing")};
    NoteAfter(EndOfFrame(), journal, "end");
    NoteAfter(Delay(10ms), journal, "delay");
    NoteAfter(NextFrame(), journal, "task");
    loop.Move(std::make_shared<Mover>(Note("tween")));
    loop.Post(Note("post"));
    loop.Frame(40ms);
    EXPECT_EQ(journal.Read(),
              "input post pointer fixed fixed update task delay tween late layout end removal drawing ");
}

TEST_F(LoopTest, LogsAnExceptionAndCallsTheHookAgain) {
    const CapturedLog log;
    loop.hooks.update = [] { throw std::runtime_error("broken hook"); };
    loop.hooks.drawing = Note("drawing");
    loop.Frame(16ms);
    loop.Frame(16ms);
    EXPECT_EQ(journal.Read(), "drawing drawing ");
    EXPECT_EQ(log.Count(LogLevel::Exception), 2);
}

TEST_F(LoopTest, DelaysEndByDueTimeThenByStart) {
    for (const int ms : {300, 100, 200, 100}) CallLater(std::chrono::milliseconds(ms), Note(std::to_string(ms)));
    NoteAfter(Delay(100ms), journal, "wait");
    loop.Frame(99ms);
    EXPECT_EQ(journal.Read(), "");
    loop.Frame(201ms);
    EXPECT_EQ(journal.Read(), "100 100 wait 200 300 ");
}

TEST_F(LoopTest, TimeScaleAffectsOnlyGameTime) {
    loop.clocks.timeScale = 0;
    CallLater(100ms, Note("game"));
    CallLater(100ms, Note("real"), Clock::Real);
    CallLater(0ms, Note("soon"));
    int steps = 0;
    loop.hooks.fixedUpdate = [&] { ++steps; };
    loop.Frame(100ms);
    EXPECT_EQ(journal.Read(), "soon real ");
    EXPECT_EQ(steps, 5);
    loop.clocks.timeScale = 2;
    loop.Frame(50ms);
    EXPECT_EQ(journal.Read(), "game ");
    EXPECT_FLOAT_EQ(loop.clocks.Time(), 0.1f);
    EXPECT_FLOAT_EQ(loop.clocks.Time(Clock::Real), 0.15f);
    loop.clocks.Advance(24h * 30); // the game stays open for a month
    EXPECT_NEAR(loop.clocks.Time(Clock::Real) - 30 * 24 * 3600, 0.15, 0.001);
}

TEST_F(LoopTest, NextFrameDoesNotEndInTheCurrentFrame) {
    loop.hooks.update = [&] {
        NoteAfter(NextFrame(), journal, "next");
        NoteAfter(Delay(0ms), journal, "none");
        NoteAfter(EndOfFrame(), journal, "end");
        loop.hooks.update = nullptr;
    };
    loop.Frame(16ms);
    EXPECT_EQ(journal.Read(), "end ");
    loop.Frame(16ms);
    EXPECT_EQ(journal.Read(), "next none ");
}

TEST_F(LoopTest, PostedCallsRunInOrderAndInALaterFrame) {
    const std::shared_ptr<Mailbox> mail = loop.Mail();
    std::thread([&] { mail->Post(Note("thread")); }).join();
    loop.Post([&] {
        journal.text += "first ";
        loop.Post(Note("nested"));
    });
    loop.Post(Note("late"), 20ms);
    loop.Frame(10ms);
    EXPECT_EQ(journal.Read(), "thread first ");
    loop.Frame(10ms);
    EXPECT_EQ(journal.Read(), "nested late ");
}

TEST_F(LoopTest, ConditionIsTestedAtOnceAndInEveryStep) {
    int asked = 0;
    EXPECT_TRUE(Until([] { return true; }).IsDone());
    const Task<> third = Until([&] { return ++asked == 3; });
    const Task<> fixed = Until([&] { return asked == 2; }, Step::Fixed);
    const Task<> broken = Until([]() -> bool { throw std::runtime_error("no answer"); });
    EXPECT_THROW(broken.Result(), std::runtime_error);
    loop.Frame(16ms);
    loop.Frame(3ms);
    EXPECT_TRUE(third.IsDone());
    EXPECT_FALSE(fixed.IsDone()); // no fixed step ran while `asked` was 2
}

} // namespace
} // namespace vettle
