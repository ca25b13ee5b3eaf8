#include "UI/Windows/UIService.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Scene/MobileInput.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Windows/HubRedirectWorkaround.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct RobotWindowParameters {
    std::string name;
};

class RobotWindow : public WindowBase {
public:
    Part<Label> name{this, "name"};
    Part<Button> repairButton{this, "repairButton"};
    std::vector<std::string> heard;

private:
    void OnStateOpening() override {
        const auto* robot = Parameter<RobotWindowParameters>();
        if (!robot) throw std::runtime_error("which robot?");
        name->text = robot->name;
    }
    void OnStateClosing() override {
        if (name->text == "broken") throw std::runtime_error("no way out");
    }
    void Enable() override { heard.push_back("uncovered"); }
    void Disable() override { heard.push_back("covered"); }
};

class ShopWindow : public WindowBase {
    Part<Button> _buyButton{this, "buyButton"};
};

class WorkshopHUD : public WindowBase {
public:
    WorkshopHUD() : WindowBase(Absent) {}
    Part<Button> shopButton{this, "shopButton"};
};

struct UIServiceTest : TestScreen {
    template <class T> T& Open(WindowPayload payload = {}) {
        const auto window = ui.OpenWindowWithLoadingScreenAsync<T>(std::move(payload));
        while (!window.IsDone()) Frame();
        return *window.Result();
    }
    RobotWindow& OpenRobot(const std::string& name = "Scrapjaw") {
        return Open<RobotWindow>({.parameter = RobotWindowParameters{name}});
    }
    void Note(Event<UIId>& event, const std::string& what) {
        event.Add([this, what](UIId id) { journal.push_back(what + " " + ToName(id)); });
    }

    UIService& ui = services->ui;
    std::vector<std::string> journal;
};

TEST_F(UIServiceTest, WindowReceivesItsParameter) {
    const RobotWindow& robot = OpenRobot();
    EXPECT_EQ(robot.name->text.Get(), "Scrapjaw");
    EXPECT_EQ(robot.Id(), UIId::RobotWindow);
    Run(1s);
    SavePicture("window");
    Tap(*robot.FindNode("closeButton"));
    Run(1s);
    EXPECT_THAT(ui.OpenedWindowsIds(), IsEmpty());
    EXPECT_EQ(canvas.ChildCount(), 0);
}

TEST_F(UIServiceTest, ButtonsAvoidTheNotch) {
    const RobotWindow& robot = OpenRobot();
    const Node& close = *robot.FindNode("closeButton");
    const auto wayToCorner = [&] { // to the corner of the safe area, in canvas units
        const Vector2 way = engine.screen.SafeArea().max - engine.screen.ToScreen(close, close.Rectangle().max);
        return way * (1 / engine.screen.CanvasScale());
    };
    Frame();
    const Vector2 before = wayToCorner();
    engine.screen.SetCoveredEdges({{0, 0}, {90, 40}});
    Frame();
    Frame();
    EXPECT_NEAR((wayToCorner() - before).Length(), 0, 0.01f);
    EXPECT_NEAR(robot.Size().x, Screen::referenceSize.x, 0.01f) << "it has less room than it was made for";
}

TEST_F(UIServiceTest, RaisesItsEventsInOrder) {
    Note(ui.onWindowOpen, "open");
    Note(ui.onWindowOpened, "opened");
    Note(ui.onWindowClose, "close");
    Note(ui.onWindowClosed, "closed");
    const auto note = [this](const char* what) { return [this, what] { journal.emplace_back(what); }; };
    Open<ShopWindow>({.onClose = note("onClose"), .onOpen = note("onOpen"), .onOpened = note("onOpened")});
    Run(1s);
    ui.CloseWindow(UIId::ShopWindow, note("own onClose"));
    EXPECT_TRUE(ui.IsOpenedWindow(UIId::ShopWindow)); // until it has disappeared
    Run(1s);
    EXPECT_THAT(journal, ElementsAre("onOpen", "open ShopWindow", "opened ShopWindow", "onOpened", "onClose",
                                     "close ShopWindow", "own onClose", "closed ShopWindow"));
}

TEST_F(UIServiceTest, TopWindowHidesTheWindowsBelow) {
    const WorkshopHUD& hud = Open<WorkshopHUD>();
    RobotWindow& robot = OpenRobot();
    const ShopWindow& shop = Open<ShopWindow>();
    Run(1s);
    EXPECT_EQ(hud.group.alpha, 0);
    EXPECT_EQ(robot.group.alpha, 0);
    EXPECT_EQ(shop.group.alpha, 1);
    EXPECT_EQ(robot.heard.back(), "covered");
    EXPECT_EQ(ui.GetCurrentWindowSortingOrder(), 300);

    // The HUD is visible again, although the window above it was the first to close.
    ui.CloseAllWindowsWithExceptions();
    Run(1s);
    EXPECT_THAT(ui.OpenedWindowsIds(), ElementsAre(UIId::WorkshopHUD));
    EXPECT_EQ(hud.group.alpha, 1);
    EXPECT_TRUE(hud.group.blocksTouches);
}

TEST_F(UIServiceTest, HandleClosesOnlyItsOwnWindow) {
    const auto first = ui.OpenWindowWithLoadingScreenAsync<RobotWindow>({.parameter = RobotWindowParameters{"first"}});
    Run(1s);
    OpenRobot("second");
    first.Result().Close();
    first.Result().Close();
    Run(1s);
    EXPECT_FALSE(first.Result());
    ASSERT_EQ(ui.OpenedWindowsIds().size(), 1u);
    EXPECT_EQ(ui.GetOpenedWindow<RobotWindow>()->name->text.Get(), "second");
    first.Result().Close();
    EXPECT_TRUE(ui.IsTopWindow(UIId::RobotWindow));
}

TEST_F(UIServiceTest, BackKeyClosesOnlyTheTopWindow) {
    Open<WorkshopHUD>();
    OpenRobot();
    Open<ShopWindow>();
    Run(1s);
    InputBlock loading = ui.BlockInputWhileProcessing();
    engine.input.PressKey(Key::Back);
    Run(1s);
    EXPECT_TRUE(ui.IsTopWindow(UIId::ShopWindow));
    loading = nullptr;
    std::vector<UIId> closed;
    ui.onWindowClosed.Add([&](UIId uiId) { closed.push_back(uiId); });
    engine.input.PressKey(Key::Back);
    Run(100ms);
    engine.input.PressKey(Key::Back); // the window is already closing
    Run(1s);
    EXPECT_THAT(closed, ElementsAre(UIId::ShopWindow));
    EXPECT_THAT(ui.OpenedWindowsIds(), ElementsAre(UIId::WorkshopHUD, UIId::RobotWindow));
}

TEST_F(UIServiceTest, ClosingWindowTakesFurtherTaps) {
    engine.stage.layouts.Set("RobotWindow", R"({"repairButton": {"anchor": "center", "size": [300, 300]}})");
    engine.stage.layouts.Set("WorkshopHUD", R"({"shopButton": {"anchor": "fill"}})");
    int pressed = 0;
    Open<WorkshopHUD>().shopButton->OnClick([&] { ++pressed; });
    OpenRobot().repairButton->OnClick([&] { ui.CloseTopWindow(); });
    Run(1s);
    const auto tapFor = [&](Duration span) {
        for (Duration passed; passed < span; passed = passed + 48ms) {
            engine.input.Press(engine.screen.Pixels() * 0.5f);
            Frame();
            engine.input.Release(engine.input.PointerPosition());
            Run(32ms);
        }
    };
    tapFor(450ms);
    EXPECT_EQ(pressed, 0);
    tapFor(200ms);
    EXPECT_GT(pressed, 0);
}

TEST_F(UIServiceTest, FailedWindowLeavesNothingBehind) {
    const CapturedLog log;
    const auto broken = ui.OpenWindowWithLoadingScreenAsync<RobotWindow>(); // the parameter is missing
    engine.catalogue.SimulateFault("ShopWindow", {.fails = true});
    const auto missing = ui.OpenWindowWithLoadingScreenAsync<ShopWindow>();
    Run(1s);
    EXPECT_THROW(broken.Result(), std::runtime_error);
    EXPECT_FALSE(missing.Result());
    EXPECT_TRUE(log.Has("Error loading window with key: ShopWindow"));
    EXPECT_THAT(ui.OpenedWindowsIds(), IsEmpty());
    EXPECT_EQ(canvas.ChildCount(), 0);
    EXPECT_TRUE(engine.events.enabled);
    EXPECT_FALSE(services->uiCore.loaderWindow.IsActive());

    engine.catalogue.SimulateFault("ShopWindow", {});
    Open<ShopWindow>();
}

TEST_F(UIServiceTest, WindowThatFailsToCloseStillDisappears) {
    const CapturedLog log;
    Open<ShopWindow>();
    OpenRobot("broken");
    ui.CloseAllWindowsWithExceptions();
    Run(1s);
    EXPECT_TRUE(log.Has("no way out"));
    EXPECT_EQ(canvas.ChildCount(), 0);
}

TEST_F(UIServiceTest, CloseAllWindowsAlsoClosesThoseThatOpenMeanwhile) {
    const CapturedLog log;
    Open<WorkshopHUD>();
    AddTemplate<WorkshopHUD>(engine.catalogue, "HubWindow");
    Open<ShopWindow>({.onClose = [this] {
        ui.OpenWindow(UIId::HubWindow);
        throw std::runtime_error("nobody to tell");
    }});
    ui.CloseAllWindows();
    Run(1s);
    EXPECT_TRUE(log.Has("nobody to tell"));
    EXPECT_EQ(canvas.ChildCount(), 0);
    EXPECT_EQ(ui.GetCurrentWindowSortingOrder(), 0);
}

TEST_F(UIServiceTest, RaisesNoLateEventsInTheNextScene) {
    const auto note = [this] { journal.emplace_back("late"); };
    Open<WorkshopHUD>();
    Run(1s);
    Open<ShopWindow>({.onOpened = note});
    ui.CloseWindow(UIId::WorkshopHUD, note);
    ui.CloseAllWindows();
    Note(ui.onWindowOpened, "opened");
    Note(ui.onWindowClosed, "closed");
    Run(1s);
    EXPECT_THAT(journal, IsEmpty());
}

TEST_F(UIServiceTest, LoadingWindowIsCancelledWithItsScene) {
    engine.catalogue.SimulateFault("ShopWindow", {.delay = 1s});
    const auto late = ui.OpenWindowWithLoadingScreenAsync<ShopWindow>();
    Run(500ms);
    ui.CloseAllWindows();
    const WorkshopHUD& hud = Open<WorkshopHUD>();
    Run(2s);
    EXPECT_THROW(late.Result(), Cancelled);
    EXPECT_THAT(ui.OpenedWindowsIds(), ElementsAre(UIId::WorkshopHUD));
    EXPECT_EQ(ui.GetCurrentWindowSortingOrder(), 100);
    EXPECT_EQ(hud.group.alpha, 1);
}

TEST_F(UIServiceTest, PartsAppearOneAfterTheOther) {
    engine.stage.layouts.Set("ShopWindow", R"({
        "": {"scaledObjects": ["first", "buyButton"]},
        "first": {"add": "Image"}
    })");
    const ShopWindow& shop = Open<ShopWindow>();
    const auto sizes = [&] {
        return std::pair(shop.FindNode("first")->scale->x, shop.FindNode("buyButton")->scale->x);
    };
    EXPECT_EQ(sizes(), std::pair(0.0f, 0.0f));
    Run(200ms); // the second part begins after half of the 0.25 s
    EXPECT_GT(sizes().first, 0.2f);
    EXPECT_EQ(sizes().second, 0.0f);
    Run(500ms);
    EXPECT_EQ(sizes(), std::pair(1.0f, 1.0f));

    // Closing a window stops the parts that still appear.
    ui.CloseWindow<ShopWindow>();
    const ShopWindow& brief = Open<ShopWindow>();
    Run(300ms);
    ui.CloseWindow<ShopWindow>();
    Run(200ms);
    EXPECT_EQ(brief.FindNode("buyButton")->scale->x, 0);
}

TEST_F(UIServiceTest, RaisedPartStaysBelowTheNextWindow) {
    engine.stage.layouts.Set("ShopWindow", R"({
        "sale": {"add": "Image", "anchor": "center", "size": [300, 300], "over": 10},
        "buyButton": {"anchor": "center", "size": [300, 300]}
    })");
    engine.stage.layouts.Set("WorkshopHUD", R"({
        "": {"hideElementsPreviousWindow": false},
        "shopButton": {"anchor": "fill"}
    })");
    const auto top = [&] {
        Run(1s);
        return engine.events.RayCast(engine.screen.Pixels() * 0.5f).front()->name;
    };
    Open<ShopWindow>();
    EXPECT_EQ(top(), "sale");
    Open<WorkshopHUD>();
    EXPECT_EQ(top(), "shopButton");
}

TEST_F(UIServiceTest, CloseAllButtonResetsTheHubRedirect) {
    engine.stage.layouts.Set("ShopWindow", R"({"closeAllButton": {"there": true}})");
    Open<WorkshopHUD>();
    OpenRobot();
    const ShopWindow& shop = Open<ShopWindow>();
    services->hubRedirect.SetActive(true);
    Run(1s);
    Tap(*shop.FindNode("closeAllButton"));
    Run(1s);
    EXPECT_THAT(ui.OpenedWindowsIds(), ElementsAre(UIId::WorkshopHUD));
    EXPECT_FALSE(services->hubRedirect.IsHubActive());
}

TEST_F(UIServiceTest, DisabledInputStaysDisabled) {
    Open<ShopWindow>();
    services->input.UpdateInputState(false);
    Run(1s);
    EXPECT_FALSE(engine.events.enabled);
}

TEST_F(UIServiceTest, LoaderDisappearsWithTheLastBlock) {
    const auto& loader = services->uiCore.loaderWindow;
    InputBlock first = ui.BlockInputWhileProcessing();
    InputBlock second = ui.BlockInputWhileProcessing();
    EXPECT_TRUE(loader.IsActive());
    Run(400ms);
    EXPECT_EQ(loader.group.alpha, 0); // becomes visible only after a while
    Run(1s);
    EXPECT_EQ(loader.group.alpha, 1);
    SavePicture("loader");
    first = nullptr;
    EXPECT_TRUE(loader.IsActive());
    second = nullptr;
    EXPECT_FALSE(loader.IsActive());
}

} // namespace
} // namespace vettle
