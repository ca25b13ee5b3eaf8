#include "Reserve/UI/ButtonGroup.h"
#include "Reserve/UI/ParameterUI.h"
#include "Reserve/UI/ProgressBars.h"
#include "Reserve/UI/UIContainersShow.h"
#include "Reserve/UI/UIDropdown.h"
#include "Reserve/UI/UIInputRange.h"
#include "Reserve/UI/UIInteractiveItem.h"
#include "Reserve/UI/UISkillTypeColor.h"
#include "Reserve/UI/UIToggleObject.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

struct ReserveControlsTest : TestScreen {
    static std::string TextOf(const Node& node, const char* part) { return node.FindNode(part)->Find<Label>()->text; }
};

TEST_F(ReserveControlsTest, SegmentsPreviewAChange) {
    struct Case {
        float now, then;
        const char* segments; // the first letters of their colours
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

TEST_F(ReserveControlsTest, PreviewWithoutAMaximumIsIgnored) {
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

TEST_F(ReserveControlsTest, RangeAcceptsWholeNumbersFromButtonsAndSlider) {
    auto& range = Build<UIInputRange>(canvas, "range");
    std::vector<int> reportedValues;
    range.onValueChanged.Add([&](int value) { reportedValues.push_back(value); });
    range.Setup(0, 10);
    const Node& minus = *range.FindNode("minusButton");
    Tap(minus); // the value is already the minimum
    Tap(*range.FindNode("plusButton"));
    EXPECT_EQ(reportedValues, (std::vector{0, 1}));
    const Slider& handle = *range.FindNode("handler")->Find<Slider>();
    Press(handle, 0ms, {70, 0});
    EXPECT_EQ(range.Value(), 6); // the handle is at 6.4
    EXPECT_EQ(handle.Value(), 6);
    range.SetValue(15);
    EXPECT_EQ(TextOf(range, "currenValueText"), "Performed: 10");
    EXPECT_FALSE(range.FindNode("plusButton")->Find<Button>()->interactable);
    EXPECT_TRUE(minus.Find<Button>()->interactable);
    EXPECT_THROW(range.Setup(3, 2), std::invalid_argument);
}

TEST_F(ReserveControlsTest, HeldTapCountsOnce) {
    auto& box = Build<Image>(canvas, "box");
    box.SetSize({300, 100});
    int taps = 0;
    box.Attach<UIInteractiveItem>().onTappedLeft.Add([&] { ++taps; });
    Press(box, 500ms);
    EXPECT_EQ(taps, 0);
    Press(box, 1200ms);
    EXPECT_EQ(taps, 1);
    Press(box, 2000ms);
    EXPECT_EQ(taps, 2);
}

TEST_F(ReserveControlsTest, PanelClosesAfterItsButtonOrATouchElsewhere) {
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

TEST_F(ReserveControlsTest, ToggleWithDisabledClicksLooksLocked) {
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

TEST_F(ReserveControlsTest, DropdownIsHighlightedWhileOpen) {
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

TEST_F(ReserveControlsTest, CellsAppearOneAfterAnother) {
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
    Run(64ms); // two frames for each cell
    EXPECT_EQ(count(), 3);
    cells[4]->Destroy();
    Run(100ms);
    EXPECT_EQ(count(), 4);
    show.Hide();
    EXPECT_EQ(count(), 0);
}

TEST_F(ReserveControlsTest, AbilityHasTheColourOfItsType) {
    auto& skill = Build<UISkillTypeColor>(canvas, "skill");
    skill.UpdateColor(SkillType::Heal);
    const Color healing = skill.color;
    EXPECT_EQ(healing, StaticData().colors->healColor.ToColor());
    skill.UpdateColor(SkillType::None);
    EXPECT_EQ(skill.color, healing);
}

TEST_F(ReserveControlsTest, NewValueReplacesARunningAnimation) {
    auto& value = Build<ParameterUI>(canvas, "value");
    value.SetValue(500, true);
    Run(100ms);
    value.SetValue(0); // such as the value of another robot
    Run(1s);
    EXPECT_EQ(TextOf(value, "value"), " -");
}

} // namespace
} // namespace vettle
