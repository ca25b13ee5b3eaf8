#include "Platform/Engine/UI/Animator.h"

#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/UI/Engine.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Notification : View {
    Part<Animator> animator{this, "animator"};
    std::string journal;

private:
    void OnCreated() override {
        animator->On("OnShown", [this](int number) { journal += "shown " + std::to_string(number) + "; "; });
    }
};

struct AnimatorNodeTest : testing::Test {
    AnimatorNodeTest() {
        engine.loop.animations = std::make_shared<AnimationLibrary>(R"({"animators": {"panel": [
            {"name": "Idle", "length": 1, "loops": true},
            {"name": "Show", "length": 0.5, "next": "Idle", "keys": [[0.4, "OnShown", 3]]}]}})");
    }
    Engine engine;
};

TEST_F(AnimatorNodeTest, PlaysTheAnimationsOfItsViewAndRaisesKeyEvents) {
    auto& panel = Build<Notification>(engine.stage.Root(), "panel(Clone)");
    EXPECT_TRUE(panel.animator->IsIn("Idle"));
    const Task<> shown = PlayAndWaitAsync(&*panel.animator, "Show");
    EXPECT_TRUE(panel.animator->IsIn("Show"));
    engine.Frame(400ms);
    EXPECT_EQ(panel.journal, "shown 3; ");
    EXPECT_FALSE(shown.IsDone());
    engine.Frame(100ms);
    engine.Frame(16ms); // the wait ends one frame after the animation
    EXPECT_TRUE(shown.IsDone());
    panel.animator->Play("Show");
    panel.SetActive(false);
    panel.SetActive(true);
    EXPECT_TRUE(panel.animator->IsIn("Idle"));
}

TEST_F(AnimatorNodeTest, UnknownStateEndsAtOnceAndMissingAnimatorThrows) {
    auto& panel = Build<Notification>(engine.stage.Root(), "panel");
    EXPECT_TRUE(PlayAndWaitAsync(&*panel.animator, "Unknown").IsDone());
    EXPECT_THROW(PlayAndWaitAsync(nullptr, "Show").Result(), std::invalid_argument);
}

} // namespace
} // namespace vettle
