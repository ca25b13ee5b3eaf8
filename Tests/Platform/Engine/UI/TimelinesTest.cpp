#include "Platform/Engine/UI/Timelines.h"

#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Image.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Card : View {
    Part<Image> star{this, "star"};
    Part<Animator> animator{this, "animator"};
};

struct TimelinesTest : testing::Test {
    TimelinesTest() {
        engine.loop.animations = std::make_shared<AnimationLibrary>(R"({
            "timelines": {"Fall": [
                [0, 0.4, "star", "y", [100, 0], "Linear"], [0, 0.2, "star", "alpha", [0, 1], "Linear"],
                [0.4, 0, "star", "sprite", "moon"], [0.2, 0, "nothing", "alpha", 1]]},
            "animators": {"Card": [
                {"name": "Hidden", "moves": [[0, 0, "star", "active", false]]},
                {"name": "Show", "next": [["Proud", "IsNew"], "Rest"], "moves": [
                    [0, 0, "star", "active", true], [0, 1, "star", "scale", [0, 1], "Linear"]]},
                {"name": "Proud", "length": 1, "loops": true, "moves": [[0, 1, "star", "rotation", [0, 360], "Linear"]]},
                {"name": "Rest"}]}})");
        engine.stage.layouts.Set("Card", R"({"star": {"anchor": "center", "at": [10, 20]}})");
    }
    Engine engine;
};

TEST_F(TimelinesTest, PartsReturnToTheirPositionInTheLayout) {
    auto& card = Build<Card>(engine.stage.Root(), "Card");
    for (int round = 0; round < 2; ++round) {
        const Tween falling = Play(MotionOf(card, "Fall"));
        engine.Frame(100ms);
        EXPECT_FLOAT_EQ(card.star->anchoredPosition->y, 95); // 75 units above its position in the layout
        EXPECT_FLOAT_EQ(card.star->group.alpha, 0.5f);
        engine.Frame(300ms);
        EXPECT_EQ(card.star->anchoredPosition, Vector3(10, 20));
        EXPECT_EQ(card.star->sprite, "moon");
        EXPECT_FALSE(falling.IsPlaying());
    }
    EXPECT_FALSE(Play(MotionOf(card, "Unknown")).IsPlaying());
}

TEST_F(TimelinesTest, OwnPartsComeBeforePartsOfParts) {
    struct Show : View {
        Part<Card> card{this, "card"};
        Part<Image> star{this, "star"};
    };
    auto& show = Build<Show>(engine.stage.Root(), "Show");
    Play(MotionOf(show, "Fall"));
    engine.Frame(100ms);
    EXPECT_FLOAT_EQ(show.star->group.alpha, 0.5f);
    EXPECT_EQ(show.card->star->group.alpha, 1);
}

TEST_F(TimelinesTest, AnimatorPlaysTheMovesOfItsStates) {
    auto& card = Build<Card>(engine.stage.Root(), "Card");
    EXPECT_FALSE(card.star->IsActiveSelf());
    card.animator->Play("Show", 0, 0.25f);
    EXPECT_TRUE(card.star->IsActiveSelf());
    EXPECT_FLOAT_EQ(card.star->scale->x, 0.25f);
    card.animator->speed = 0;
    engine.Frame(5s);
    EXPECT_FLOAT_EQ(card.star->scale->x, 0.25f);
    card.animator->speed = 2;
    engine.Frame(250ms);
    EXPECT_FLOAT_EQ(card.star->scale->x, 0.75f);
    card.animator->SetBool("IsNew", true);
    engine.Frame(250ms); // includes 0.25 s of the next state
    EXPECT_FLOAT_EQ(card.star->scale->x, 1);
    EXPECT_FLOAT_EQ(card.star->rotation, 90);
    engine.Frame(500ms);
    EXPECT_FLOAT_EQ(card.star->rotation, 90);

    card.animator->SetBool("IsNew", false);
    card.animator->Play("Show", 0, 1);
    EXPECT_FLOAT_EQ(card.star->scale->x, 1);
    engine.Frame(16ms);
    EXPECT_TRUE(card.animator->IsIn("Rest"));
}

} // namespace
} // namespace vettle
