#include "Platform/Engine/UI/NodeTemplate.h"
#include "Reserve/UI/SimpleWindows.h"
#include "Reserve/UI/UITooltipTriggerComponent.h"
#include "Reserve/UI/WindowButtons.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

using ReserveWindowsTest = TestScreen;

struct HubWindow : WindowBase {};

TEST_F(ReserveWindowsTest, ButtonOpensTheWindowNamedInItsLayout) {
    AddTemplate<HubWindow>(engine.catalogue, "HubWindow");
    engine.stage.layouts.Set("UIOpenWindowButton", R"({ "": { "uiId": "HubWindow", "size": [300, 100] } })");
    Tap(Build<UIOpenWindowButton>(canvas, "button"));
    Run(1s);
    EXPECT_TRUE(services->ui.IsOpenedWindow(UIId::HubWindow));
}

struct HintWindow : PopupWindow {
    Node& Body() const { return *FindNode("window"); }
};

TEST_F(ReserveWindowsTest, PopupWindowGrowsFromTheFinger) {
    engine.input.MoveTo(engine.screen.Pixels()); // the upper right corner
    Frame();
    const auto opening = services->ui.OpenWindowWithLoadingScreenAsync<HintWindow>();
    while (!opening.IsDone()) Frame();
    const HintWindow& hint = *opening.Result();
    EXPECT_EQ(hint.Body().scale->x, 0);
    Run(1s);
    EXPECT_EQ(hint.Body().scale->x, 1);
    EXPECT_EQ(hint.Body().pivot.Get(), (Vector2{1, 1}));
    const Vector2 corner = engine.screen.ToScreen(hint.Body(), hint.Body().Rectangle().max);
    EXPECT_NEAR(corner.x, engine.screen.Pixels().x, 1);
    EXPECT_NEAR(corner.y, engine.screen.Pixels().y, 1);
}

struct MiniUpgradeWindow : WindowBase {};

TEST_F(ReserveWindowsTest, HoveringOpensTheUpgradeWindow) {
    AddTemplate<MiniUpgradeWindow>(engine.catalogue, "MiniUpgradeWindow");
    const auto addButton = [this](const char* name, float x) -> Button& {
        auto& button = Build<Button>(canvas, name);
        button.SetSize({200, 90});
        button.anchoredPosition = Vector3(x, -300);
        return button;
    };
    Button& info = addButton("info", 0);
    const Button& other = addButton("other", -600);
    info.Attach<UITooltipTriggerComponent>();
    const auto isOpen = [&] { return services->ui.IsOpenedWindow(UIId::MiniUpgradeWindow); };
    const auto rest = [&](const Node& node, Duration span) {
        engine.input.MoveTo(engine.screen.ToScreen(node, {}));
        Run(span);
    };
    rest(info, 400ms);
    rest(other, 400ms);
    EXPECT_FALSE(isOpen());
    rest(info, 600ms);
    EXPECT_TRUE(isOpen());
    rest(other, 400ms);
    EXPECT_FALSE(isOpen());
}

} // namespace
} // namespace vettle
