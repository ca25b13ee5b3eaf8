#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Controls/CountingText.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Gestures.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/UIPages.h"
#include "UI/Items/DataColors.h"

namespace vettle {
namespace {

struct ControlsTest : TestScreen {
    static std::string TextOf(const Node& node, const char* part) { return node.FindNode(part)->Find<Label>()->text; }

    Image& Box() {
        auto& box = Build<Image>(canvas, "box");
        box.SetSize({300, 100});
        return box;
    }
};

TEST_F(ControlsTest, AcceptsTapsAgainAfterThePlayerHasPaused) {
    auto& button = Build<Button>(canvas, "button");
    IgnoreAccidentalTaps(button);
    button.text = "Free";
    std::string bought;
    button.OnClick([&] { bought += *button.text + " "; });
    const auto tap = [&](int times) {
        for (; times > 0; --times) {
            Tap(button);
            Run(120ms);
        }
    };
    Run(1s);
    tap(3);
    EXPECT_EQ(bought, "Free Free Free ");
    button.text = "40";
    tap(5);
    EXPECT_EQ(bought, "Free Free Free ") << "the tap was meant for the button that was there before";
    Run(1500ms);
    tap(3);
    EXPECT_EQ(bought, "Free Free Free 40 40 40 ") << "and then however fast the player taps";
    button.anchoredPosition = Vector3(60, 0, 0);
    tap(25);
    EXPECT_GT(bought.size(), 24u) << "no player has to wait for long";
}

TEST_F(ControlsTest, ButtonLooksDisabledAfterAnIgnoredTap) {
    auto& button = Build<Button>(canvas, "button");
    IgnoreAccidentalTaps(button);
    button.text = "Free";
    int clicks = 0;
    button.OnClick([&] { ++clicks; });
    const auto tap = [&] { // returns whether the tap was accepted
        const int before = clicks;
        Tap(button);
        EXPECT_EQ(button.looksEnabled, clicks > before) << "the player sees what became of the tap";
        EXPECT_TRUE(button.CanBePressed()) << "it only looks disabled";
        return clicks > before;
    };
    const auto countLooks = [&](Duration span) { // counts the changes of the look
        int changes = 0;
        for (Duration passed; passed < span; passed = passed + 16ms) {
            const bool before = button.looksEnabled;
            Frame();
            changes += button.looksEnabled != before;
        }
        return changes;
    };
    Run(2s);
    for (const Duration pause : {100ms, 700ms, 1400ms, 1600ms}) {
        SCOPED_TRACE(Format("{0} ms", pause / 1ms));
        EXPECT_TRUE(tap());
        button.text = *button.text + "!";
        EXPECT_EQ(countLooks(pause), 0) << "a player who only looks sees no change";
        EXPECT_EQ(tap(), pause > 1500ms);
        int changes = 0;
        while (!tap()) changes += countLooks(pause);
        EXPECT_LE(changes, 1) << "it doesn't flicker under a hurried finger";
        Run(2s);
    }

    Node& cover = Build<Image>(canvas, "cover");
    cover.SetSize({400, 400});
    Tap(button); // hits the cover
    cover.SetActive(false);
    EXPECT_EQ(countLooks(100ms), 0);
    EXPECT_FALSE(tap()) << "it was meant for what lay there";
    Run(1600ms);
    EXPECT_TRUE(button.looksEnabled);
    EXPECT_TRUE(tap());

    button.text = "Again";
    Frame();
    EXPECT_FALSE(tap());
    button.SetActive(false);
    Run(20s);
    button.SetActive(true);
    Frame();
    EXPECT_TRUE(button.looksEnabled) << "the refusal was long ago";
}

TEST_F(ControlsTest, ThumbThatRollsBuysNothingByAccident) {
    auto& button = Build<Button>(canvas, "button");
    button.SetSize({300, 100});
    button.text = "Free";
    IgnoreAccidentalTaps(button);
    std::string bought;
    button.OnClick([&] {
        bought += *button.text + " ";
        button.text = "500";
    });
    Run(2s);
    for (int tap = 0; tap < 4; ++tap) {
        Press(button, 50ms, {30, 0});
        Run(300ms);
    }
    EXPECT_EQ(bought, "Free ");
}

TEST_F(ControlsTest, TouchThatStopsAListIsNoTapOnItsButtons) {
    auto& list = Build<ScrollView>(canvas, "list");
    list.SetSize({400, 300});
    auto& button = Build<Button>(list.Content(), "button");
    button.layoutSize = Vector2{0, 9000};
    IgnoreAccidentalTaps(button);
    int clicks = 0;
    button.OnClick([&] { ++clicks; });
    for (const auto& [pause, expected] : {std::pair{100ms, 0}, std::pair{400ms, 1}}) { // a double tap buys nothing
        SCOPED_TRACE(Format("{0} ms", pause / 1ms));
        Run(2s);
        clicks = 0;
        list.SetVelocity({0, 1000});
        Run(50ms);
        Tap(list);
        Run(pause);
        Tap(list);
        EXPECT_EQ(clicks, expected);
    }
}

TEST_F(ControlsTest, SwipesTurnThePagesUpToTheLast) {
    auto& pages = Build<UIPages>(canvas, "pages");
    for (int i = 0; i < 3; ++i) Build<Node>(pages.PagesPlace(), std::to_string(i));
    pages.Initialize(7);
    EXPECT_EQ(pages.CurrentPage(), 3);
    int changes = 0;
    pages.onPageChanged.Add([&] { ++changes; });
    Press(pages, 0ms, {-200, 0}); // this is the last page
    Press(pages, 0ms, {200, 30});
    Run(400ms);
    EXPECT_EQ(pages.CurrentPage(), 2);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(pages.PagesPlace().LocalPosition().x, -800);
    Press(pages, 0ms, {30, 0}); // too short
    EXPECT_EQ(pages.CurrentPage(), 2);
    EXPECT_EQ(changes, 2);
}

TEST_F(ControlsTest, EachPageHasADot) {
    auto& pages = Build<UIPages>(canvas, "pages");
    for (int i = 0; i < 7; ++i) Build<Node>(pages.PagesPlace(), std::to_string(i));
    pages.Initialize(7);
    const std::vector<Node*> dots = pages.FindNode("barImages")->Children();
    ASSERT_EQ(dots.size(), 7u);
    EXPECT_EQ(dots.back()->Find<Image>()->color, engine.stage.look.GetColor("brass"));
}

TEST_F(ControlsTest, DistinguishesShortAndLongTouches) {
    auto& box = Box();
    auto& touch = box.Attach<LongTouchButton>();
    std::string journal;
    touch.onClick.Add([&] { journal += "click "; });
    touch.onLongClick.Add([&] { journal += "long "; });
    Press(box, 100ms);
    Press(box, 700ms);
    Press(box, 100ms, {0, 300}); // the finger has left the box
    EXPECT_EQ(journal, "click long ");
}

TEST_F(ControlsTest, DetectsOnlyLongHorizontalSwipes) {
    auto& box = Box();
    std::vector<SwipeDirection> swipes;
    box.Attach<UIHorizontalSwipeDetector>().onSwipe.Add([&](SwipeDirection way) { swipes.push_back(way); });
    Press(box, 0ms, {80, 40});
    Press(box, 0ms, {-90, 0});
    Press(box, 0ms, {79, 0});
    Press(box, 0ms, {80, 41});
    EXPECT_EQ(swipes, (std::vector{SwipeDirection::Left, SwipeDirection::Right}));
}

TEST_F(ControlsTest, ItemsHaveTheColourOfTheirRarity) {
    auto& rarity = Build<UIRarityColorText>(canvas, "rarity");
    rarity.UpdateColor(Rarity::Epic);
    EXPECT_EQ(rarity.color, engine.stage.look.GetColor("epic"));
}

// Players who don't see green see the same blue in both.
TEST_F(ControlsTest, RareIsLighterThanEpic) {
    const Look& look = engine.stage.look;
    const auto brightness = [](Color color) {
        return 0.05f + 0.2126f * std::pow(color.r, 2.2f) + 0.7152f * std::pow(color.g, 2.2f) +
               0.0722f * std::pow(color.b, 2.2f);
    };
    const Color rare = look.GetColor("rare"), epic = look.GetColor("epic");
    EXPECT_GT(brightness(rare) / brightness(epic), 1.3f);
    EXPECT_GT(brightness(look.InkOnCream(rare)) / brightness(look.InkOnCream(epic)), 1.3f);
}

TEST_F(ControlsTest, InterruptedCountingRestoresTheColour) {
    auto& number = Build<TextValueTweener>(canvas, "number");
    const Color usual = number.color;
    number.text = "100";
    number.AnimateText(2000, 500ms);
    Run(100ms);
    EXPECT_EQ(number.color, Color(0.37f, 0.82f, 0.6f, 1));
    number.AnimateText(50, 500ms);
    EXPECT_EQ(number.color, Color(0.94f, 0.39f, 0.38f, 1));
    Run(600ms);
    EXPECT_EQ(number.text, "50");
    EXPECT_EQ(number.color, usual);
    number.AnimateText(5000, 100ms);
    Run(200ms);
    number.AnimateText(5100, 500ms);
    Run(50ms);
    EXPECT_TRUE(number.text->starts_with("5,0")) << number.text.Get(); // continues from the last number
}

TEST_F(ControlsTest, ScrollsACellToTheMiddle) {
    auto& list = Build<ScrollView>(canvas, "list");
    list.SetSize({400, 500});
    for (int i = 0; i < 10; ++i) Build<Image>(list.Content(), std::to_string(i)).layoutSize = Vector2{300, 180};
    Frame();
    const auto middleOf = [&](int cell) {
        const Node& node = list.Content().Child(cell);
        return node.ToWorld()(node.Rectangle().Centre()).y;
    };
    ScrollToTarget(list, list.Content().Child(5), 200ms);
    Run(300ms);
    EXPECT_NEAR(middleOf(5), 0, 1);
    ScrollToTarget(list, list.Content().Child(8), 200ms);
    Run(300ms);
    EXPECT_EQ(list.NormalizedPosition().y, 0);
    ScrollToTarget(list, list.Content().Child(1), 200ms);
    Run(300ms);
    EXPECT_EQ(list.NormalizedPosition().y, 1);
    ScrollToTarget(list, list.Content().Child(2), 200ms);
    Run(300ms);
    EXPECT_NEAR(middleOf(2), 0, 1);
    ScrollToTarget(list, list.Content().Child(2), 200ms, 3);
    Run(300ms);
    EXPECT_EQ(list.NormalizedPosition().y, 1);
}

TEST_F(ControlsTest, SpinnerTurnsOnlyWhileItIsActive) {
    auto& spinner = Build<SpinnerAnimation>(canvas, "spinner");
    const Node& turning = *spinner.FindNode("transform");
    Run(150ms);
    const float turned = turning.rotation;
    EXPECT_LT(turned, -150); // a full turn takes 0.3 s, clockwise
    EXPECT_GT(turned, -210);
    spinner.SetActive(false);
    Run(100ms);
    EXPECT_EQ(turning.rotation, turned);
}

} // namespace
} // namespace vettle
