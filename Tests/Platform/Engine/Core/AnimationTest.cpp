#include "Platform/Engine/Core/AnimatorStates.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Core/SkeletonAnimation.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct AnimatorTest : testing::Test {
    static std::shared_ptr<const AnimatorTable> Table() {
        return std::make_shared<AnimatorTable>(AnimatorTable{
            {{"Idle", 1s, {{500ms, "tick"}}}, "Base", true},
            {{"Convert", 2s, {{0s, "begin"}, {2s, "end", 7}}}, "Base", false, {{"Dust"}}},
            {{"Dust", 0s, {}}, "Base"},
            {{"Badge", 1s, {}}, "Badges", false, {}, "ShowBadge"},
        });
    }
    AnimatorTest() {
        listening.push_back(states.stateEntered.Listen([this](std::string_view state, int layer) {
            journal += std::string(state) + "@" + std::to_string(layer) + " ";
        }));
        listening.push_back(states.keyReached.Listen(
            [this](const AnimationKey& key) { journal += key.name + std::to_string(key.number) + " "; }));
    }
    std::string Read() { return std::exchange(journal, {}); }

    AnimatorStates states{Table()};
    std::string journal;
    std::vector<Subscription> listening;
};

TEST_F(AnimatorTest, EntersTheNextStateAndReportsKeys) {
    states.Advance(1600ms);
    EXPECT_EQ(Read(), "tick0 tick0 ");
    EXPECT_FLOAT_EQ(states.NormalizedTime(), 0.6f);
    states.Play("Base.Convert");
    states.Advance(0s);
    EXPECT_EQ(Read(), "Convert@0 begin0 ");
    states.speed = 0;
    states.Advance(5s);
    EXPECT_TRUE(states.IsIn("Convert"));
    states.speed = 2;
    states.Advance(1s);
    EXPECT_EQ(Read(), "end7 Dust@0 ");
    EXPECT_TRUE(states.IsIn("Dust"));
}

TEST_F(AnimatorTest, ParametersEnterStates) {
    states.SetTrigger("ShowBadge");
    states.SetBool("Convert", true);
    states.SetBool("Convert", true);
    states.SetTrigger("Nowhere");
    EXPECT_EQ(Read(), "Badge@1 Convert@0 ");
}

TEST_F(AnimatorTest, UnknownStateStartsAndCountsAsFinished) {
    states.Play("InfoHolder_appear");
    EXPECT_EQ(Read(), "InfoHolder_appear@0 ");
    EXPECT_TRUE(states.IsIn("InfoHolder_appear"));
    EXPECT_EQ(states.Length(), Duration());
    EXPECT_EQ(states.NormalizedTime(), 1);
    EXPECT_FALSE(states.Has("InfoHolder_appear"));
    EXPECT_TRUE(AnimatorStates().IsIn("anything"));
}

struct SkeletonTest : testing::Test {
    Loop loop;
    SkeletonAnimation skeleton{std::make_shared<std::vector<Animation>>(
        std::vector<Animation>{{"Idle", 1s, {}}, {"Shot", 2s, {{500ms, "Attack"}}}, {"Fall", 1s, {{900ms, "Death"}}}})};
    std::string keys;
    const Subscription listening =
        skeleton.keyReached.Listen([this](const AnimationKey& key) { keys += key.name + ' '; });
};

TEST(Animator, StatesInStepStartAtTheClocksPosition) {
    Loop loop;
    loop.Frame(30s);
    const AnimatorStates states(
        std::make_shared<AnimatorTable>(AnimatorTable{{{"Glow", 12s}, "Base", true, {}, {}, true}}));
    EXPECT_FLOAT_EQ(states.NormalizedTime(), 0.5f);
}

TEST_F(SkeletonTest, ReportsTheKeyBeforeTheEnd) {
    const auto shot = skeleton.Play("Shot");
    std::string journal;
    shot->completed.Add([&] {
        journal += "completed ";
        skeleton.Play("Idle", true);
    });
    shot->ended.Add([&] { journal += "ended "; });
    skeleton.Advance(499ms);
    EXPECT_EQ(keys, "");
    skeleton.timeScale = 0;
    skeleton.Advance(1h);
    EXPECT_FLOAT_EQ(skeleton.Share(), 0.2495f);
    skeleton.timeScale = 1;
    skeleton.Advance(1501ms);
    EXPECT_EQ(keys, "Attack ");
    EXPECT_EQ(journal, "completed ended ");
    EXPECT_EQ(skeleton.Playing(), "Idle");
}

TEST_F(SkeletonTest, UnknownAnimationChangesNothing) {
    skeleton.Play("Idle", true);
    EXPECT_EQ(skeleton.Play("Dance"), nullptr);
    EXPECT_EQ(skeleton.Length("Dance"), Duration());
    EXPECT_EQ(skeleton.Playing(), "Idle");
}

TEST_F(SkeletonTest, ReversedAnimationReportsNoKeys) {
    const auto fall = skeleton.Play("Fall");
    fall->isReversed = true;
    skeleton.Advance(250ms);
    EXPECT_FLOAT_EQ(skeleton.Share(), 0.75f);
    skeleton.Clear();
    EXPECT_TRUE(fall->over.Result().IsDone());
    EXPECT_EQ(keys, "");
}

} // namespace
} // namespace vettle
