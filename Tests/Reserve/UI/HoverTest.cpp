#include "Reserve/UI/Hover.h"
#include "Platform/Engine/UI/Image.h"
#include "Reserve/UI/ItemWithInfoWindowUI.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

struct HoverTest : TestScreen {
    HoverTest() {
        image.SetSize({300, 100});
        image.sprite = "cog";
    }
    void Point(Vector2 place) { // in pixels from the middle of the screen
        engine.input.MoveTo(place + engine.screen.Pixels() * 0.5f);
        Run(600ms);
    }
    Image& image = Build<Image>(canvas, "image");
};

TEST_F(HoverTest, ChangesLastWhileThePointerStays) {
    auto& shown = Build(canvas, "shown");
    auto& hidden = Build(canvas, "hidden");
    ShowOnHover(image, shown, &hidden);
    ChangeSpriteOnHover(image, "robot");
    GrowOnHover(image);
    MoveOnHover(image, {5, 0});
    for (const bool isHovered : {false, true, false}) {
        SCOPED_TRACE(isHovered);
        Point({isHovered ? 0.0f : 500.0f, 0});
        EXPECT_EQ(shown.IsActive(), isHovered);
        EXPECT_EQ(hidden.IsActive(), !isHovered);
        EXPECT_EQ(*image.sprite, isHovered ? "robot" : "cog");
        EXPECT_FLOAT_EQ(image.scale->x, isHovered ? 1.3f : 1);
        EXPECT_FLOAT_EQ(image.anchoredPosition->x, isHovered ? 5 : 0);
    }
}

TEST_F(HoverTest, ItemIsExplainedAfterHoveringOrASingleTap) {
    auto& item = image.Attach<ItemWithInfoWindowUI>();
    std::vector<bool> shown;
    item.onShowWindow.Add([&](bool isTapped) { shown.push_back(isTapped); });
    Point({0, 0});
    EXPECT_TRUE(shown.empty());
    Run(600ms);
    EXPECT_EQ(shown, std::vector{false});
    Tap(image);
    Run(300ms);
    EXPECT_EQ(shown, (std::vector{false, true}));
    Tap(image);
    Tap(image);
    Run(300ms);
    EXPECT_EQ(shown.size(), 2u) << "two taps show nothing";
}

} // namespace
} // namespace vettle
