#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/ConnectionHealthService.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/PopUps/ModalViewBase.h"
#include "UI/PopUps/PopupBackgroundComponent.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/TransitionBackground.h"
#include "UI/Windows/UIService.h"

#include <random>

namespace vettle {
namespace {

int pressed = 0; // number of pressed buttons

template <int number> class AnyPopup : public PopupViewBase<NoPopupPayload, int> {
    void DoInitialize() override {
        _answerButton->OnClick([this] { ++pressed, CloseWithResultAsync(number); });
        _urgentButton->OnClick([] { Services().popups.EnqueueFirst<AnyPopup<(number + 1) % 3>>(); });
        CloseOn(*_closeButton);
    }
    Task<> DoShowFirstTimeAnimationAsync() override { co_await Delay(number * 100ms, Clock::Real); }
    Task<> DoHideForSwapAnimationAsync() override { co_await Delay(number * 50ms, Clock::Real); }
    Task<> DoHideBeforeCloseAnimationAsync() override { co_await Delay(number * 50ms, Clock::Real); }

    Part<Button> _answerButton{this, "answerButton"};
    Part<Button> _urgentButton{this, "urgentButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

template <int number> class AnyWindow : public WindowBase {
    void OnStateOpening() override {
        _nextButton->OnClick(
            [] { ++pressed, Services().ui.OpenWindowWithLoadingScreenAsync<AnyWindow<(number + 1) % 3>>(); });
        _askButton->OnClick([this] { AskAsync(); });
    }
    Task<> AskAsync() {
        const auto answer = co_await Services().popups.EnqueueLast<AnyPopup<number>>().AwaitClosed();
        if (answer.IsCompleted()) Close();
    }

    Part<Button> _nextButton{this, "nextButton"};
    Part<Button> _askButton{this, "askButton"};
};

class NoConnection : public ModalViewBase<int> {
    void InitializeView() override {
        _retryButton->OnClick([this] { Dispose(); });
    }
    Part<Button> _retryButton{this, "retryButton"};
};

class AnyBackground : public TransitionBackgroundViewBase {
    void ApplyIconType(TransitionBackgroundIconType) override {}
};

// Opens and closes windows and pop-ups at random, together with random taps, lost connections and changes of scene.
struct RandomPlayTest : TestScreen, testing::WithParamInterface<int> {
    int Any(std::ptrdiff_t end) { return static_cast<int>(random() % static_cast<unsigned>(end)); }

    template <int number> void Open() {
        WindowPayload payload{.token = session.Token(), .uiId = number == 0 ? UIId::WorkshopHUD : UIId::None};
        payload.onOpened = [scene = scene.get()] { ++*scene; };
        if (Any(8) == 0) payload.onClose = [this] { ui.OpenWindow(UIId::ShopWindow); };
        if (Any(8) == 0) payload.onOpen = [this] { ui.CloseTopWindow(); };
        const auto window = ui.OpenWindowWithLoadingScreenAsync<AnyWindow<number>>(payload);
        closers[static_cast<std::size_t>(Any(std::size(closers)))] = [window] {
            if (window.IsDone() && !window.outcome->error) window.Result().Close();
        };
    }
    void Ask() {
        const auto question = popups.EnqueueFirst<ModalChoicePopup>({"Leave?", "You lose it.", "Leave", "Stay"});
        closers[static_cast<std::size_t>(Any(std::size(closers)))] = [question] { question.Close(); };
    }
    void Reconnect() {
        std::exchange(session, {}).Cancel();
        backend.StartSession().Messages().ConnectTo(&services->hub);
        services->presentables.OpenViewAsync<NoConnection>(0);
    }
    void ShowTooltip() {
        const std::vector<Button*> buttons = engine.stage.Root().FindAllBelow<Button>();
        if (buttons.empty()) return;
        Button& any = *buttons[static_cast<std::size_t>(Any(std::ssize(buttons)))];
        services->tooltips.ShowTooltipForRect<PreloadedUITooltip>(any, {.description = "explains it"});
    }
    void ChangeScene() {
        popups.TerminateAll();
        services->notices.Discard();
        services->tooltips.DestroyCurrentTooltip();
        ui.CloseAllWindows();
        background = NewBackground();
        scene = std::make_unique<int>(); // the sanitizer finds callbacks that still use the old scene
        if (Any(2)) return;
        services->all.ReleaseResources();
        services->all.ResetServices();
        services->all.RetainResources();
    }
    static std::shared_ptr<TransitionBackgroundController> NewBackground() {
        return std::make_shared<TransitionBackgroundController>(ViewKey::Of<AnyBackground>());
    }
    void CoverScreen() {
        background->PreloadAsync();
        background->Show(1, TransitionBackgroundVisualType::Battle, TransitionBackgroundIconType::Default);
    }
    void TapAnyButton() { // if another node covers the button, that node receives the tap
        const std::vector<Button*> buttons = engine.stage.Root().FindAllBelow<Button>();
        if (buttons.empty()) return;
        const Button& button = *buttons[static_cast<std::size_t>(Any(std::ssize(buttons)))];
        engine.input.Press(engine.screen.ToScreen(button, button.Rectangle().Centre()));
        Frame();
        engine.input.Release(engine.input.PointerPosition());
    }

    void Step() {
        switch (Any(70)) {
        case 0: return Open<0>();
        case 1: return Open<1>();
        case 2: return Open<2>();
        case 3: return ui.CloseWindow(ui.GetTopOpenedWindow(), [scene = scene.get()] { ++*scene; });
        case 4: return ui.CloseWindow<AnyWindow<1>>();
        case 5: return ui.CloseAllWindowsWithExceptions();
        case 6:
        case 7:
        case 8:
            if (const auto& close = closers[static_cast<std::size_t>(Any(std::size(closers)))]) close();
            return;
        case 9:
        case 10: return engine.input.PressKey(Key::Back);
        case 11: return Any(4) ? void() : ChangeScene();
        case 12: return Any(4) ? void() : Reconnect();
        case 13: return engine.catalogue.SimulateFault("AnyPopup<1>", {.delay = Any(500) * 1ms, .fails = Any(4) == 0});
        case 14: return engine.catalogue.SimulateFault("AnyWindow<2>", {.delay = Any(500) * 1ms, .fails = Any(4) == 0});
        case 15: popups.EnqueueLast<AnyPopup<0>>(); return;
        case 16: popups.EnqueueFirst<AnyPopup<1>>().Close(); return;
        case 17: return ShowTooltip();
        case 18: return services->notices.Push(TaskModelBase(RuleOf(TaskType::KillNEnemies).make(), 10), "task");
        // 0 pauses the game's clock, as a conversation does
        case 19: engine.loop.clocks.timeScale = static_cast<float>(Any(3)); return;
        case 20: return ui.OpenWindow(UIId::ShopWindow);
        case 21:
        case 22: return Ask();
        case 23: processing = Any(2) ? ui.BlockInputWhileProcessing() : nullptr; return;
        case 24: return CoverScreen();
        case 25: return engine.screen.Resize({800.0f + static_cast<float>(Any(1600)), 600});
        case 26: return engine.input.PressKey(Key::Q);
        case 27: return services->connectionHealth.onHealthChanged.Raise(static_cast<ConnectionHealthType>(Any(3)));
        case 28: return engine.catalogue.SimulateFault("AnyBackground", {.delay = Any(500) * 1ms});
        default: return TapAnyButton();
        }
    }

    // When all animations have ended, the topmost window or pop-up must be visible and take touches.
    void ExpectOrder() {
        processing = nullptr;
        background->Hide();
        engine.input.Release(engine.input.PointerPosition());
        Run(2s);
        std::vector<PopupView*> shown = services->uiCore.popupCanvas.FindAllBelow<PopupView>();
        std::erase_if(shown, [](const PopupView* popup) { return !popup->IsActive(); });
        EXPECT_EQ(shown.size(), popups.HasActivePopup());
        EXPECT_EQ(services->uiCore.popupBackground.IsActive(), popups.HasActivePopup());
        EXPECT_FALSE(services->uiCore.loaderWindow.IsActive());
        EXPECT_TRUE(engine.events.enabled);
        EXPECT_EQ(canvas.FindAllBelow<WindowBase>().size(), ui.OpenedWindowsIds().size());
        if (ui.OpenedWindowsIds().empty()) return;
        const WindowBase& top = *canvas.FindAllBelow<WindowBase>().back();
        EXPECT_TRUE(ui.IsTopWindow(top));
        EXPECT_EQ(top.group.alpha, 1);
        EXPECT_TRUE(top.group.blocksTouches);
    }

    UIService& ui = services->ui;
    PopupService& popups = services->popups;
    std::mt19937 random{static_cast<unsigned>(GetParam())};
    CancelSource session;
    std::unique_ptr<int> scene = std::make_unique<int>();
    InputBlock processing;
    std::shared_ptr<TransitionBackgroundController> background = NewBackground();
    std::array<std::function<void()>, 4> closers;
};

TEST_P(RandomPlayTest, LeavesNothingBehind) {
    CapturedLog log; // failed loads and cancelled tasks are expected
    const std::vector<std::string> loaded = engine.catalogue.LoadedKeys();
    AddTemplate<AnyWindow<1>>(engine.catalogue, "ShopWindow");
    pressed = 0;
    for (int step = 0; step < 4000; ++step) {
        Step();
        Frame((1 + Any(300)) * 1ms);
        if (step % 50 == 49) ExpectOrder();
        if (HasFailure()) FAIL() << "after step " << step;
        log.entries.clear();
    }
    EXPECT_GT(pressed, 20);
    engine.loop.clocks.timeScale = 1;
    ChangeScene();
    closers = {};
    for (Node* modal : services->uiCore.modalCanvas.Children()) modal->Destroy();
    Run(3s);

    EXPECT_EQ(canvas.ChildCount(), 0);
    EXPECT_EQ(services->uiCore.popupCanvas.ChildCount(), 1);
    EXPECT_EQ(engine.stage.FindFirst<TaskNotificationView>(), nullptr);
    EXPECT_EQ(engine.stage.FindFirst<TooltipView>(), nullptr);
    EXPECT_TRUE(engine.events.enabled);
    EXPECT_FALSE(services->uiCore.loaderWindow.IsActive());
    EXPECT_FALSE(services->uiCore.popupBackground.IsActive());
    EXPECT_EQ(engine.catalogue.LoadedKeys(), loaded);

    engine.catalogue.SimulateFault("AnyWindow<2>", {});
    ui.OpenWindowWithLoadingScreenAsync<AnyWindow<2>>();
    Run(1s);
    Tap(*canvas.FindNode("closeButton"));
    Run(1s);
    EXPECT_EQ(canvas.ChildCount(), 0); // the close button still works
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayTest, testing::Range(1, 5));

} // namespace
} // namespace vettle
