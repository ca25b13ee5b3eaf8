#include "Tests/UI/TestScreen.h"
#include "UI/Controls/CountingText.h"
#include "UI/Controls/Gestures.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/MeantTaps.h"
#include "UI/Controls/ProgressBars.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Controls/UIDropdown.h"
#include "UI/Controls/UIInputRange.h"
#include "UI/Controls/UIPages.h"
#include "UI/Controls/UIToggleObject.h"
#include "UI/Items/DataColors.h"

#include "Platform/Engine/UI/ScrollView.h"

namespace vettle {
namespace {

struct ControlsTest : TestScreen {
    static std::string TextOf(const Node& node, const char* part) { return node.FindNode(part)->Find<Label>()->text; }

    // A finger goes down on the node, moves that way and leaves after a while.
    void Press(const Node& node, Duration span, Vector2 way = {}) {
        Frame();
        const Vector2 point = engine.screen.ToScreen(node, node.Rectangle().Centre());
        engine.input.Press(point);
        Frame();
        for (int i = 1; i <= 4 && way != Vector2(); ++i) {
            engine.input.MoveTo(point + way * (static_cast<float>(i) / 4));
            Frame();
        }
        Run(span);
        engine.input.Release(point + way);
        Frame();
    }
    Image& Box() {
        auto& box = Build<Image>(canvas, "box");
        box.SetSize({300, 100});
        return box;
    }
};

TEST_F(ControlsTest, SegmentsShowWhatAChangeWouldBring) {
    struct Case {
        float now, then;
        const char* segments; // by the first letters of their colours
        const char* text;
    };
    auto& bar = Build<UIProgressbar>(canvas, "bar");
    for (const Case& c : {Case{35, 60, "BBBBGGG...", "35 <color=#5FFF65>(+42%)"},
                          Case{66, 34, "BBBBRRRR..", "66 <color=#FF8989>(-48%)"},
                          Case{80, 70, "BBBBBBBRR.", "80 <color=#FF8989>(-12%)"}, Case{50, 50, "BBBBBB....", "50"}}) {
        SCOPED_TRACE(c.text);
        bar.UpdateProgressBar(c.now, 100);
        bar.UpdatePreviewProgressBar(c.then);
        std::string segments;
        for (const UIProgressbarSegment* segment : bar.FindAllBelow<UIProgressbarSegment>())
            segments += ".BRG"[static_cast<int>(segment->Filled())];
        EXPECT_EQ(segments, c.segments);
        EXPECT_EQ(TextOf(bar, "valueText"), c.text);
    }
}

TEST_F(ControlsTest, AFingerThatTapsOnIsBelievedAgainOnceItHasRested) {
    auto& button = Build<Button>(canvas, "button");
    TakeOnlyMeantTaps(button);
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
    EXPECT_EQ(bought, "Free Free Free ") << "he still means what stood there before";
    Run(1500ms);
    tap(3);
    EXPECT_EQ(bought, "Free Free Free 40 40 40 ") << "and then as fast as he likes";
    button.anchoredPosition = Vector3(60, 0, 0);
    tap(25);
    EXPECT_GT(bought.size(), 24u) << "nobody is kept waiting for long";
}

TEST_F(ControlsTest, AButtonThatWouldRefuseATapLooksSo) {
    auto& button = Build<Button>(canvas, "button");
    TakeOnlyMeantTaps(button);
    button.text = "Free";
    int clicks = 0;
    button.OnClick([&] { ++clicks; });
    const auto tap = [&] { // whether it counts
        const int before = clicks;
        const bool isReady = button.looksReady;
        Tap(button);
        EXPECT_TRUE(clicks > before || !isReady);
        return clicks > before;
    };
    const auto countLooks = [&](Duration span) { // how often the look changes
        int changes = 0;
        for (Duration passed; passed < span; passed = passed + 16ms) {
            const bool before = button.looksReady;
            Frame();
            changes += button.looksReady != before;
        }
        return changes;
    };
    Run(2s);
    for (int i = 0; i < 5; ++i) {
        EXPECT_TRUE(tap());
        EXPECT_EQ(countLooks(600ms), 0) << "it stays ready for a player who taps with pauses";
    }
    for (const Duration pause : {100ms, 700ms, 1400ms, 1600ms}) {
        SCOPED_TRACE(Format("{0} ms", pause / 1ms));
        Run(2s);
        EXPECT_TRUE(tap());
        button.text = *button.text + "!";
        const bool hasRested = pause > 1500ms;
        EXPECT_EQ(countLooks(pause), hasRested ? 2 : 1);
        EXPECT_EQ(button.looksReady, hasRested);
        EXPECT_TRUE(button.CanBePressed()) << "it only looks so";
        EXPECT_EQ(tap(), hasRested);
        int changes = 0;
        while (!tap()) changes += countLooks(pause);
        EXPECT_LE(changes, 1) << "it doesn't flicker under a hurried finger";
        EXPECT_TRUE(button.looksReady);
    }

    Node& cover = Build<Image>(canvas, "cover");
    cover.SetSize({400, 400});
    Tap(button); // hits the cover
    cover.SetActive(false);
    Frame();
    EXPECT_FALSE(button.looksReady);
    EXPECT_FALSE(tap()) << "it was meant for what lay there";
    Run(1600ms);
    EXPECT_TRUE(button.looksReady);
    EXPECT_TRUE(tap());
}

TEST_F(ControlsTest, APreviewWithoutAMaximumChangesNothing) {
    auto& bar = Build<UISimpleProgressBar>(canvas, "bar");
    bar.UpdateProgressBar(0, 0);
    bar.UpdatePreviewProgressBar(5);
    EXPECT_EQ(bar.FindNode("previewBar")->Find<Image>()->fillAmount, 0);
    bar.UpdateProgressBar(35, 100);
    bar.UpdatePreviewProgressBar(60);
    EXPECT_FLOAT_EQ(bar.FindNode("previewBar")->Find<Image>()->fillAmount, 0.6f);
    EXPECT_FLOAT_EQ(bar.FindNode("progressBar")->Find<Image>()->fillAmount, 0.35f);

    auto& segments = Build<UIProgressbar>(canvas, "segments");
    segments.UpdateProgressBar(0, 0);
    segments.UpdatePreviewProgressBar(5);
    EXPECT_EQ(TextOf(segments, "valueText"), "0");
}

TEST_F(ControlsTest, ARangeTakesWholeNumbersFromButtonsAndHandle) {
    auto& range = Build<UIInputRange>(canvas, "range");
    std::vector<int> told;
    range.onValueChanged.Add([&](int value) { told.push_back(value); });
    range.Setup(0, 10);
    const Node& minus = *range.FindNode("minusButton");
    Tap(minus); // there is nothing below
    Tap(*range.FindNode("plusButton"));
    EXPECT_EQ(told, (std::vector{0, 1}));
    const Slider& handle = *range.FindNode("handler")->Find<Slider>();
    Press(handle, 0ms, {70, 0});
    EXPECT_EQ(range.Value(), 6); // 6.4 of ten
    EXPECT_EQ(handle.Value(), 6);
    range.SetValue(15);
    EXPECT_EQ(TextOf(range, "currenValueText"), "Performed: 10");
    EXPECT_FALSE(range.FindNode("plusButton")->Find<Button>()->interactable);
    EXPECT_TRUE(minus.Find<Button>()->interactable);
    EXPECT_THROW(range.Setup(3, 2), std::invalid_argument);
}

TEST_F(ControlsTest, PagesFollowASwipeAndStopAtTheirEnds) {
    auto& pages = Build<UIPages>(canvas, "pages");
    for (int i = 0; i < 3; ++i) Build<Node>(pages.PagesPlace(), std::to_string(i));
    pages.Initialize(7);
    EXPECT_EQ(pages.CurrentPage(), 3);
    int changes = 0;
    pages.onPageChanged.Add([&] { ++changes; });
    Press(pages, 0ms, {-200, 0}); // there is no further one
    Press(pages, 0ms, {200, 30});
    Run(400ms);
    EXPECT_EQ(pages.CurrentPage(), 2);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(pages.PagesPlace().LocalPosition().x, -800);
    Press(pages, 0ms, {30, 0}); // too short
    EXPECT_EQ(pages.CurrentPage(), 2);
    EXPECT_EQ(changes, 2);
}

TEST_F(ControlsTest, ATouchIsShortLongOrNeither) {
    auto& box = Box();
    auto& touch = box.Attach<LongTouchButton>();
    std::string journal;
    touch.onClick.Add([&] { journal += "click "; });
    touch.onLongClick.Add([&] { journal += "long "; });
    Press(box, 100ms);
    Press(box, 700ms);
    Press(box, 100ms, {0, 300}); // left before it was over
    EXPECT_EQ(journal, "click long ");
}

TEST_F(ControlsTest, AHeldTapCountsOnceBetweenItsTimes) {
    auto& box = Box();
    int taps = 0;
    box.Attach<UIInteractiveItem>().onTappedLeft.Add([&] { ++taps; });
    Press(box, 500ms);
    EXPECT_EQ(taps, 0);
    Press(box, 1200ms);
    EXPECT_EQ(taps, 1);
    Press(box, 2000ms);
    EXPECT_EQ(taps, 2);
}

TEST_F(ControlsTest, ASwipeIsLongAndFlat) {
    auto& box = Box();
    std::vector<SwipeDirection> swipes;
    box.Attach<UIHorizontalSwipeDetector>().onSwipe.Add([&](SwipeDirection way) { swipes.push_back(way); });
    Press(box, 0ms, {80, 40});
    Press(box, 0ms, {-90, 0});
    Press(box, 0ms, {79, 0});
    Press(box, 0ms, {80, 41});
    EXPECT_EQ(swipes, (std::vector{SwipeDirection::Left, SwipeDirection::Right}));
}

TEST_F(ControlsTest, APanelClosesByItsButtonOrATouchElsewhere) {
    auto& menu = Build<UIToggleObject>(canvas, "menu");
    const Node& button = *menu.FindNode("button");
    const Node& panel = *menu.FindNode("object");
    for (int i = 0; i < 2; ++i) {
        EXPECT_FALSE(panel.IsActive());
        Tap(button);
        EXPECT_TRUE(panel.IsActive());
        Tap(i == 0 ? button : panel);
    }
    EXPECT_FALSE(panel.IsActive());
}

TEST_F(ControlsTest, AToggleWhoseClicksAreDisabledLooksLocked) {
    const BoxStyle locked = engine.stage.look.GetBox("well");
    auto& usual = Build<UIButtonToggle>(canvas, "usual");
    engine.stage.layouts.Set("UIButtonToggle", R"({"": {"isDisableClick": true}})");
    auto& disabled = Build<UIButtonToggle>(canvas, "disabled");
    for (const bool isActive : {true, false}) {
        usual.ChangeState(isActive);
        EXPECT_NE(usual.box, locked);
        EXPECT_TRUE(usual.interactable);
        disabled.ChangeState(isActive);
        EXPECT_EQ(disabled.box, locked);
        EXPECT_EQ(disabled.interactable, isActive);
    }
}

TEST_F(ControlsTest, ItemsAndAbilitiesHaveTheColourOfTheirKind) {
    auto& rarity = Build<UIRarityColorText>(canvas, "rarity");
    rarity.UpdateColor(Rarity::Epic);
    EXPECT_EQ(rarity.color, engine.stage.look.GetColor("epic"));
    auto& skill = Build<UISkillTypeColor>(canvas, "skill");
    skill.UpdateColor(SkillType::Heal);
    const Color healing = skill.color;
    EXPECT_EQ(healing, StaticData().colors->healColor.ToColor());
    skill.UpdateColor(SkillType::None);
    EXPECT_EQ(skill.color, healing);
}

TEST_F(ControlsTest, ADropdownShinesWhileItIsOpen) {
    constexpr Color kYellow{1, 0.92156863f, 0.015686275f, 1};
    auto& dropdown = Build<UIDropdown>(canvas, "dropdown");
    dropdown.SetSize({300, 84});
    dropdown.InitializeDropdown({"BattleSpeed", "all", "HP"});
    EXPECT_EQ(dropdown.text, "Battle  Speed");
    std::vector<int> chosen;
    dropdown.changed.Add([&](int value) { chosen.push_back(value); });
    Tap(dropdown);
    EXPECT_EQ(dropdown.box->ink, kYellow);
    EXPECT_EQ(dropdown.FindNode("options/0")->Find<Button>()->box->ink, kYellow);
    EXPECT_NE(dropdown.FindNode("options/2")->Find<Button>()->box->ink, kYellow);
    Tap(*dropdown.FindNode("options/2"));
    EXPECT_EQ(chosen, std::vector{2});
    EXPECT_EQ(dropdown.text, "H  P");
    EXPECT_EQ(dropdown.box->ink, Color());
}

TEST_F(ControlsTest, ANumberThatIsInterruptedKeepsItsOwnColour) {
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
    EXPECT_TRUE(number.text->starts_with("5,0")) << number.text.Get(); // it goes on from there

    auto& value = Build<ParameterUI>(canvas, "value");
    value.SetValue(500, true);
    Run(100ms);
    value.SetValue(0); // of another robot
    Run(1s);
    EXPECT_EQ(TextOf(value, "value"), " -");
}

TEST_F(ControlsTest, AListBringsACellIntoItsMiddle) {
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
}

TEST_F(ControlsTest, CellsComeOneAfterAnother) {
    struct Cell : Node, IContainer {
        void Show() override { isShown = true; }
        void Hide() override { isShown = false; }
        bool isShown = false;
    };
    std::vector<Node*> cells;
    for (int i = 0; i < 5; ++i) cells.push_back(&Build<Cell>(canvas, "cell"));
    const auto count = [&] {
        return std::ranges::count_if(canvas.FindAllBelow<Cell>(), [](const Cell* cell) { return cell->isShown; });
    };
    auto& show = canvas.Attach<UIContainersShow>();
    show.Initialize(cells);
    show.Show();
    EXPECT_EQ(count(), 1);
    Run(64ms); // two frames for each
    EXPECT_EQ(count(), 3);
    cells[4]->Destroy();
    Run(100ms);
    EXPECT_EQ(count(), 4);
    show.Hide();
    EXPECT_EQ(count(), 0);
}

} // namespace
} // namespace vettle
