#include "Platform/Engine/UI/LayoutGroup.h"

#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/View.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct LayoutGroupTest : testing::Test {
    LayoutGroupTest() {
        group.spacing = Vector2{10, 10};
        box.SetSize({300, 200});
        for (const float width : {100.0f, 50.0f, 80.0f, 120.0f}) Build(box, "member").SetSize({width, 40});
    }

    // Returns the lower left corner of each member, relative to the box, and its size.
    std::vector<std::string> Places() {
        RebuildNow(box);
        std::vector<std::string> places;
        for (const Node* member : box.Children()) {
            const Vector2 corner = member->WorldCorners()[0] - box.WorldCorners()[0];
            const Vector2 size = member->Size();
            places.push_back(std::to_string(std::lround(corner.x)) + "," + std::to_string(std::lround(corner.y)) + " " +
                             std::to_string(std::lround(size.x)) + "x" + std::to_string(std::lround(size.y)));
        }
        return places;
    }

    Engine engine;
    Node& box = Build(engine.stage.Root(), "box");
    LayoutGroup& group = box.Attach<LayoutGroup>();
};

TEST_F(LayoutGroupTest, ArrangesItsMembers) {
    struct Case {
        Arrange arrange;
        bool stretches;
        std::vector<std::string> places;
    };
    group.align = Vector2{0, 1};
    for (const Case& c :
         {Case{Arrange::Row, false, {"0,160 100x40", "110,160 50x40", "170,160 80x40", "260,160 120x40"}},
          Case{Arrange::Row, true, {"0,0 100x200", "110,0 50x200", "170,0 80x200", "260,0 120x200"}},
          Case{Arrange::Column, false, {"0,160 100x40", "0,110 50x40", "0,60 80x40", "0,10 120x40"}},
          Case{Arrange::Column, true, {"0,160 300x40", "0,110 300x40", "0,60 300x40", "0,10 300x40"}},
          Case{Arrange::Flow, false, {"0,160 100x40", "110,160 50x40", "170,160 80x40", "0,110 120x40"}},
          Case{Arrange::Grid, false, {"0,160 120x40", "130,160 120x40", "0,110 120x40", "130,110 120x40"}}}) {
        SCOPED_TRACE(static_cast<int>(c.arrange));
        for (int i = 0; i < 4; ++i) box.Child(i).SetSize({std::array{100.0f, 50.0f, 80.0f, 120.0f}[i], 40});
        group.arrange = c.arrange;
        group.stretches = c.stretches;
        EXPECT_EQ(Places(), c.places);
    }
}

TEST_F(LayoutGroupTest, IgnoresHiddenAndManuallyPlacedMembers) {
    group.align = Vector2{0, 1};
    box.Child(0).SetActive(false);
    box.Child(1).ignoresLayout = true;
    const std::vector<std::string> places = Places();
    EXPECT_EQ(places[2], "0,160 80x40");
    EXPECT_EQ(places[3], "90,160 120x40");
}

TEST_F(LayoutGroupTest, CanFitTheNodeToItsContent) {
    group.fitsWidth = group.fitsHeight = true;
    group.padding = Vector2{20, 5};
    engine.Frame(Seconds(0.016));
    EXPECT_EQ(box.Size(), (Vector2{100 + 50 + 80 + 120 + 30 + 40, 50}));
    box.Child(3).Destroy(); // removed after the layout
    engine.Frame(Seconds(0.016));
    engine.screen.Draw(Picture(8, 8).Pixels());
    EXPECT_EQ(box.Size().x, 100 + 50 + 80 + 20 + 40);
    group.minWidth = 1000;
    engine.Frame(Seconds(0.016));
    EXPECT_EQ(box.Size().x, 1000);
}

TEST_F(LayoutGroupTest, ScalesDownARowThatIsTooLong) {
    group.align = Vector2{0.5f, 0};
    box.ignoresLayout = true;
    Node& last = box.Child(3);
    for (const Vector2 pivot : {Vector2{0, 0}, Vector2{0.5f, 0.5f}, Vector2{1, 1}}) {
        box.pivot = pivot;
        const Vector2 corner = box.WorldCorners()[0];
        last.SetActive(true);
        group.ShrinkToFit();
        RebuildNow(box);
        EXPECT_NEAR(box.Child(0).WorldCorners()[0].x, corner.x, 0.01f);
        EXPECT_NEAR(box.Child(0).WorldCorners()[0].y, corner.y, 0.01f);
        EXPECT_NEAR(last.WorldCorners()[2].x, corner.x + 300, 0.01f);
        last.SetActive(false);
        group.ShrinkToFit();
        EXPECT_EQ(box.scale->x, 1) << "the others have room";
    }
}

} // namespace
} // namespace vettle
