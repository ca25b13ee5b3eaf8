#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/NodeTemplate.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

class ChestView : public View {
public:
    Part<Label> state{this, "state"};
    Setting<int> type{this, "type", 1};
};

class ChestWindow : public View {
public:
    Part<Button> claimButton{this, "claimButton"};
    Part<Label> hint{this, "hint", Optional};
    Part<Label> extra{this, "extra", Absent};
    PartList<ChestView> chests{this, "chests", 2};
    Links<Button> glowing{this, "glowing"};
    Template<ChestView> cell{this, "cell"};
    Setting<std::string> sound{this, "sound", "none"};
    Setting<SortingLayer> layer{this, "layer", SortingLayer::UI};
};

struct ViewTest : testing::Test {
    Engine engine;

    ChestWindow& Open() { return Build<ChestWindow>(engine.stage.Root(), "ChestWindow"); }
};

TEST_F(ViewTest, ShowsItsPartsInOrderWithoutALayout) {
    ChestWindow& window = Open();
    EXPECT_TRUE(window.hint);
    EXPECT_FALSE(window.extra);
    EXPECT_THROW(window.extra->text = "", std::logic_error);
    EXPECT_EQ(window.chests.Count(), 2);
    EXPECT_EQ(window.claimButton->text, "Claim");
    EXPECT_LT(window.claimButton->SiblingIndex(), window.hint->SiblingIndex());
    EXPECT_EQ(window.FindNode("ChestWindow/chests"), nullptr);
    EXPECT_EQ(window.FindNode("chests/1/state"), &*window.chests[1].state);
}

TEST_F(ViewTest, OutermostLayoutTakesPrecedence) {
    engine.stage.layouts.Set("ChestView", R"({"": {"type": 2}, "state": {"text": "closed"}})");
    engine.stage.layouts.Set("ChestWindow", R"({
        "": {"sound": "clink", "layer": "Popup", "glowing": ["claimButton"]},
        "backdrop": {"add": "Image", "box": "panel"},
        "hint": {"there": false},
        "claimButton": {"inside": "backdrop"},
        "extra": {"there": true, "text": "more"},
        "chests": {"length": 3},
        "chests/1": {"type": 7},
        "chests/1/state": {"text": "open"},
        "cell": {"type": 9}})");
    ChestWindow& window = Open();
    EXPECT_FALSE(window.hint);
    EXPECT_EQ(window.extra->text, "more");
    EXPECT_EQ(window.sound.Get(), "clink");
    EXPECT_EQ(window.layer.Get(), SortingLayer::Popup);
    EXPECT_EQ(window.glowing.Count(), 1);
    EXPECT_EQ(window.Child(0).name, "backdrop");
    EXPECT_EQ(window.claimButton->Parent()->name, "backdrop");
    std::vector<int> types;
    std::vector<std::string> states;
    for (const ChestView* chest : window.chests) {
        types.push_back(chest->type);
        states.push_back(chest->state->text);
    }
    EXPECT_THAT(types, ElementsAre(2, 7, 2));
    EXPECT_THAT(states, ElementsAre("closed", "open", "closed"));
    EXPECT_EQ(window.cell.Instantiate(window).type, 9);
}

// The parts of the chests have the same name.
TEST_F(ViewTest, LayoutFillsTheViewsOwnParts) {
    engine.stage.layouts.Set("ChestView", R"({"state/star": {"add": "Image"}})");
    engine.stage.layouts.Set("ChestWindow", R"({
        "state": {"add": "Image"}, "state/star": {"add": "Image"}, "state/star/ray": {"add": "Image"},
        "hint": {"inside": "state"}})");
    const ChestWindow& window = Open();
    EXPECT_EQ(window.FindNode("ray")->Parent()->Parent()->Parent(), &window);
    EXPECT_EQ(window.hint->Parent()->Parent(), &window);
}

TEST_F(ViewTest, OuterLayoutRefinesTheStyleOfAnInnerOne) {
    engine.stage.layouts.Set("ChestView", R"({"state": {"style": "title"}})");
    engine.stage.layouts.Set("ChestWindow", R"({"chests/1/state": {"textSize": 20}})");
    const ChestWindow& window = Open();
    EXPECT_EQ(window.chests[0].state->size, engine.stage.look.GetText("title").size);
    EXPECT_EQ(window.chests[1].state->size, 20);
}

TEST_F(ViewTest, LayoutCanExtendAnotherOne) {
    engine.stage.layouts.Set("Welcome", R"({"": {"sound": "clink"}, "claimButton": {"text": "Go", "size": [10, 20]}})");
    engine.stage.layouts.Set("ChestWindow", R"({"like": "Welcome", "claimButton": {"text": "Open"}})");
    const ChestWindow& window = Open();
    EXPECT_EQ(window.sound.Get(), "clink");
    EXPECT_EQ(window.claimButton->text, "Open");
    EXPECT_EQ(window.claimButton->Size(), Vector2(10, 20));
    const auto layout = engine.stage.layouts.Get("ChestWindow");
    EXPECT_EQ(layout->DescribePosition("claimButton", "size"), "Content/Layouts/Welcome.json:1, claimButton");
    EXPECT_EQ(layout->DescribePosition("claimButton", "text"), "Content/Layouts/ChestWindow.json:1, claimButton");
}

TEST_F(ViewTest, LayoutCanDestroyAPartAfterATime) {
    engine.stage.layouts.Set("ChestWindow", R"({"hint": {"secondsToDestroy": 2, "active": false}})");
    const ChestWindow& window = Open();
    const auto run = [this](int seconds) {
        for (int i = 0; i < seconds * 10; ++i) engine.Frame(Seconds(0.1));
    };
    run(5);
    ASSERT_TRUE(window.hint) << "it has not been shown yet";
    window.hint->SetActive(true);
    run(1);
    EXPECT_TRUE(window.hint);
    run(2);
    EXPECT_FALSE(window.hint);
}

TEST_F(ViewTest, SeveralTemplatesCanShareAClass) {
    engine.stage.layouts.Set("ChestView", R"({"": {"type": 2}, "state": {"text": "closed"}})");
    engine.stage.layouts.Set("ChestView/Golden", R"({"": {"type": 3}, "shine": {"add": "Image"}})");
    for (const char* key : {"ChestView/Golden", "ChestView/Plain"}) AddTemplate<ChestView>(engine.catalogue, key);
    const auto open = [this](const char* key) -> ChestView& {
        return Instantiate(engine.catalogue.LoadNow<ChestView>(key), engine.stage.Root());
    };
    EXPECT_EQ(open("ChestView/Plain").type, 2);
    const ChestView& golden = open("ChestView/Golden");
    EXPECT_EQ(golden.type, 3);
    EXPECT_EQ(golden.state->text, "closed");
    EXPECT_TRUE(golden.FindNode("shine"));
}

} // namespace
} // namespace vettle
