#include "Platform/Engine/Core/Tween.h"

#include "Platform/Engine/Core/Waits.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct TweenTest : testing::Test {
    Motion Move(float to, Duration length = 1s) {
        return ChangeTo([this] { return x; }, to, length, [this](float now) { x = now; }).With(Ease::Linear);
    }
    std::function<void()> Note(std::string what) {
        return [this, what = what + ' '] { journal += what; };
    }
    std::string Read() { return std::exchange(journal, {}); }

    Loop loop;
    float x = 0;
    std::string journal;
};

TEST(EaseTest, EveryEaseGoesFromStartToEnd) {
    struct Case {
        Ease ease;
        double quarter, half;
    };
    for (const Case& c : {Case{Ease::Linear, 0.25, 0.5}, Case{Ease::InQuad, 0.0625, 0.25},
                          Case{Ease::OutQuad, 0.4375, 0.75}, Case{Ease::InOutCubic, 0.0625, 0.5},
                          Case{Ease::InBack, -0.06413656, -0.0876975}, Case{Ease::OutBounce, 0.47265625, 0.765625},
                          Case{Ease::OutElastic, 0.91161165, 1.015625}, Case{Ease::InOutBack, -0.09968184, 0.5}}) {
        SCOPED_TRACE(static_cast<int>(c.ease));
        EXPECT_NEAR(Eased(c.ease, 0.25), c.quarter, 1e-6);
        EXPECT_NEAR(Eased(c.ease, 0.5), c.half, 1e-6);
    }
    for (int ease = 0; ease <= static_cast<int>(Ease::InOutBounce); ++ease) {
        SCOPED_TRACE(ease);
        EXPECT_NEAR(Eased(static_cast<Ease>(ease), 1e-9), 0, 1e-3);
        EXPECT_NEAR(Eased(static_cast<Ease>(ease), 1 - 1e-9), 1, 1e-3);
        EXPECT_EQ(Eased(static_cast<Ease>(ease), 1), 1);
    }
}

TEST_F(TweenTest, StartsAtTheCurrentValueAndEndsExactly) {
    x = 2;
    const Tween tween = Play(Move(4), {.onCompleted = Note("completed"), .onEnded = Note("ended")});
    loop.Frame(500ms);
    EXPECT_FLOAT_EQ(x, 3);
    EXPECT_EQ(Read(), "");
    loop.Frame(700ms);
    EXPECT_EQ(x, 4);
    EXPECT_EQ(Read(), "completed ended ");
    tween.Kill();
    EXPECT_EQ(Read(), "");
    const auto next = [this] { Play(ChangeFrom(7.0f, 8.0f, 1s, [this](float now) { x = now; })); };
    Play(Move(9), {.onCompleted = next});
    loop.Frame(1s);
    EXPECT_EQ(x, 7); // the next tween begins in the same frame
}

TEST_F(TweenTest, WithoutLengthEndsWithinTheCall) {
    EXPECT_FALSE(Play(Move(4, 0s), {.onCompleted = Note("completed")}).IsPlaying());
    EXPECT_EQ(x, 4);
    EXPECT_EQ(Read(), "completed ");
}

TEST_F(TweenTest, KillStopsInPlaceAndCompleteJumpsToTheEnd) {
    const TweenOptions options{.onCompleted = Note("completed"), .onEnded = Note("ended")};
    const Tween killed = Play(Move(4), options);
    loop.Frame(250ms);
    killed.Kill();
    killed.Complete(); // has no effect after `Kill`
    loop.Frame(250ms);
    EXPECT_FLOAT_EQ(x, 1);
    EXPECT_EQ(Read(), "ended ");
    Play(Move(4), options).Complete();
    EXPECT_EQ(x, 4);
    EXPECT_EQ(Read(), "completed ended ");
}

TEST_F(TweenTest, EndsWithItsTargetOrItsBoundObject) {
    auto window = std::make_shared<int>();
    const MotionTarget target{window.get(), [alive = std::weak_ptr(window)] { return !alive.expired(); }};
    Play(Move(4).Of(target), {.onEnded = Note("killed")});
    KillTweensOf(window.get());
    EXPECT_EQ(Read(), "killed ");
    const Tween left = Play(Move(4), {.onEnded = Note("never"), .boundTo = target});
    const Task<> end = left.Ended();
    Play(Sequence().Append(Move(4).Of(target)).Call(Note("never, too")));
    window.reset();
    loop.Frame(500ms);
    loop.Frame(500ms);
    EXPECT_EQ(x, 0);
    EXPECT_EQ(Read(), "");
    EXPECT_TRUE(end.IsDone());
}

TEST_F(TweenTest, WaitChoosesTheEffectOfItsToken) {
    struct Case {
        WhenCancelled choice;
        float x;
        bool isCancelled, isPlaying;
    };
    for (const Case& c : {Case{WhenCancelled::Kill, 1, true, false}, Case{WhenCancelled::Complete, 4, false, false},
                          Case{WhenCancelled::Stop, 1, false, false}, Case{WhenCancelled::Leave, 1, true, true}}) {
        SCOPED_TRACE(static_cast<int>(c.choice));
        x = 0;
        CancelSource source;
        const Tween tween = Play(Move(4));
        const Task<> end = tween.Ended(source.Token(), c.choice);
        loop.Frame(250ms);
        source.Cancel();
        EXPECT_FLOAT_EQ(x, c.x);
        EXPECT_EQ(tween.IsPlaying(), c.isPlaying);
        loop.RunReady();
        ASSERT_TRUE(end.IsDone());
        if (c.isCancelled)
            EXPECT_THROW(end.Result(), Cancelled);
        else
            EXPECT_NO_THROW(end.Result());
    }
}

TEST_F(TweenTest, SequencePlaysEachStepAtItsTime) {
    Sequence steps;
    steps.Append(Move(4)).Call(Note("there")).Join(Move(2, 0s)).Pause(1s).Append(Move(10, 2s)).Insert(0s, [&] {
        return ChangeFrom(0, 3, 3s, [this](int number) { journal += std::to_string(number) + ' '; }).With(Ease::Linear);
    }());
    EXPECT_EQ(steps.Length(), Duration(4s));
    Play(steps, {.clock = Clock::Real});
    loop.clocks.timeScale = 0;
    loop.Frame(500ms);
    EXPECT_FLOAT_EQ(x, 2);
    loop.Frame(500ms);
    EXPECT_FLOAT_EQ(x, 2); // moved to 4, then set to 2 at once
    loop.Frame(2000ms);
    EXPECT_FLOAT_EQ(x, 6);
    EXPECT_EQ(Read(), "1 there 3 ");
}

TEST_F(TweenTest, RepeatsBackAndForthOrEndlessly) {
    Play(Move(4).Repeated(2, true));
    std::vector<float> seen;
    for (int frame = 0; frame < 4; ++frame) {
        loop.Frame(500ms);
        seen.push_back(x);
    }
    EXPECT_EQ(seen, (std::vector<float>{2, 4, 2, 0}));
    Sequence pulse;
    pulse.Append(Move(4)).Call(Note("tick"));
    const Tween endless = Play(pulse, {.isEndless = true});
    for (int frame = 0; frame < 5; ++frame) loop.Frame(750ms);
    EXPECT_FLOAT_EQ(x, 3);
    EXPECT_EQ(Read(), "tick tick tick ");
    EXPECT_TRUE(endless.IsPlaying());
}

} // namespace
} // namespace vettle
