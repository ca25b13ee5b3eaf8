#include "Services/Scene/MobileInput.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Scene/UpdateService.h"
#include "Tests/Services/TestResources.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct DarkPanel : Attachment, IDarkPanel {
    using Attachment::Attachment;
};

struct MobileInputTest : testing::Test {
    MobileInputTest() {
        update.Retain(resources);
        engine.Frame({});
    }

    Engine engine;
    NoResources resources;
    UpdateService update;
    MobileInput input{update, engine.input, engine.events};
};

TEST_F(MobileInputTest, ALongTouchLastsUntilItIsReleased) {
    engine.input.Press({500, 500});
    engine.Frame(0.3s);
    EXPECT_TRUE(input.IsTouchDown());
    engine.Frame(0.4s);
    EXPECT_FALSE(input.IsLongTouch());
    engine.Frame(0.1s);
    EXPECT_TRUE(input.IsLongTouch());
    input.UpdateLongTouchState(false);
    EXPECT_FALSE(input.IsLongTouch());
    input.UpdateLongTouchState(true);
    engine.input.Release({500, 500});
    engine.Frame(0.1s);
    EXPECT_TRUE(input.IsTouchUp());
    EXPECT_FALSE(input.IsLongTouch());
}

TEST_F(MobileInputTest, ATapInAFastBattleIsNotALongTouch) {
    engine.loop.clocks.timeScale = 3;
    engine.input.Press({500, 500});
    engine.Frame(0.1s);
    engine.Frame(0.3s);
    EXPECT_FALSE(input.IsLongTouch());
}

TEST_F(MobileInputTest, ADragBeginsBeyondTenPixels) {
    engine.input.Press({500, 500});
    engine.Frame(0.1s);
    engine.input.MoveTo({510, 500});
    engine.Frame(0.1s);
    EXPECT_FALSE(input.IsDragging());
    engine.input.MoveTo({511, 500});
    engine.Frame(0.1s);
    EXPECT_TRUE(input.IsDragging());
}

TEST_F(MobileInputTest, CanBeSwitchedOff) {
    int backs = 0;
    input.onBackButton.Add([&] { ++backs; });
    const auto press = [&] {
        engine.input.Press({500, 500});
        engine.input.PressKey(Key::Back);
        engine.Frame(0.1s);
        engine.input.Release({500, 500});
        engine.Frame(0.1s);
    };
    input.UpdateInputState(false);
    const auto block = input.BlockBackKey();
    press();
    EXPECT_FALSE(input.IsTouchUp());
    EXPECT_FALSE(engine.events.enabled);
    EXPECT_EQ(backs, 0);
    input.ResetState();
    press();
    EXPECT_TRUE(input.IsTouchUp());
    EXPECT_TRUE(engine.events.enabled);
    EXPECT_EQ(backs, 1);
}

TEST_F(MobileInputTest, TheBackKeyClosesTheLatestOverlay) {
    std::string closed;
    input.onBackButton.Add([&] { closed += "window "; });
    std::vector<Node*> overlays;
    for (const char* const name : {"list", "card"}) {
        Node& overlay = *overlays.emplace_back(&Build(engine.stage.Root(), name));
        input.CloseOnBackKey(overlay, [&] {
            closed += overlay.name + " ";
            overlay.SetActive(false);
        });
        overlay.SetActive(false);
    }
    for (const int shown : {1, 0}) {
        overlays.at(static_cast<std::size_t>(shown))->SetActive(true);
        engine.Frame(0.1s);
    }
    for (int press = 0; press < 3; ++press) {
        engine.input.PressKey(Key::Back);
        engine.Frame(0.1s);
    }
    EXPECT_EQ(closed, "list card window ");
}

TEST_F(MobileInputTest, FindsNodesUnderThePointer) {
    EXPECT_FALSE(input.IsPointerOverUI());
    Node& canvas = Build(engine.stage.Root(), "Popup");
    canvas.Attach<Canvas>(CanvasMode::Overlay);
    canvas.SetSize(engine.screen.CanvasSize());
    auto& button = Build<Button>(canvas, "button");
    button.Stretch();
    engine.input.MoveTo({500, 500});
    engine.Frame({});
    EXPECT_TRUE(input.IsPointerOverUI());
    EXPECT_EQ(input.FindComponentUnderPointer<Button>(), &button);
    EXPECT_TRUE(IsOverlayCanvasHit(input.GetHits()));
    EXPECT_FALSE(input.IsPointerOverDarkPanel());
    button.Attach<DarkPanel>();
    EXPECT_TRUE(input.IsPointerOverDarkPanel());
    button.tag = "TutorialHighlight";
    EXPECT_FALSE(input.IsPointerOverUI());
}

} // namespace
} // namespace vettle
