#include "UI/PopUps/PopupService.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Label.h"
#include "Tests/UI/TestScreen.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/PopupBackgroundComponent.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct BuyPayload {
    std::string question;
    Duration appears = {};
    Duration leaves = {};
};

std::vector<std::string> disposed;

class BuyPopup : public PopupViewBase<BuyPayload, bool> {
public:
    Part<Label> question{this, "question"};
    Part<Button> buyButton{this, "buyButton"};
    Part<Button> closeButton{this, "closeButton"};

private:
    void DoInitialize() override {
        if (payload.question.empty()) throw std::runtime_error("nothing to ask");
        question->text = payload.question;
        buyButton->OnClick([this] { CloseWithResultAsync(true); });
        CloseOn(*closeButton);
    }
    void DoDispose() override { disposed.push_back(payload.question); }
    Task<> DoShowFirstTimeAnimationAsync() override { co_await Delay(payload.appears); }
    Task<> DoHideBeforeCloseAnimationAsync() override {
        if (payload.leaves < Duration()) throw std::runtime_error("it cannot leave");
        if (payload.leaves > Duration()) co_await Delay(payload.leaves);
    }
    Task<> DoHideForSwapAnimationAsync() override { co_await Delay(500ms); }
};

// Requests another pop-up while it initializes.
class UnpreparedPopup : public PopupViewBase<> {
    void DoInitialize() override { Services().popups.EnqueueFirst<BuyPopup>({"the price first"}); }
};

class LargePopup : public PopupViewBase<> {};

class WorkshopHUD : public WindowBase {};
class ShopWindow : public WindowBase {};

struct PopupServiceTest : TestScreen {
    PopupServiceTest() { disposed.clear(); }

    // The questions that are visible.
    std::vector<std::string> Shown() {
        std::vector<std::string> questions;
        for (const BuyPopup* popup : services->uiCore.popupCanvas.FindAllBelow<BuyPopup>())
            if (popup->IsActive()) questions.push_back(popup->question->text);
        return questions;
    }
    PopupHandle<BuyPopup> Ask(const std::string& question) { return popups.EnqueueLast<BuyPopup>({question}); }
    PopupHandle<BuyPopup> AskFirst(const std::string& question) { return popups.EnqueueFirst<BuyPopup>({question}); }
    void Press(const char* button) { Tap(*services->uiCore.popupCanvas.FindNode(button)); }

    PopupService& popups = services->popups;
    const PopupBackgroundComponent& background = services->uiCore.popupBackground;
};

TEST_F(PopupServiceTest, ShowsPopupsOneAfterTheOther) {
    const auto first = Ask("Buy 500 vettle?").AwaitClosed();
    const auto second = Ask("Buy a chest?").AwaitClosed();
    Run(1s);
    EXPECT_THAT(Shown(), ElementsAre("Buy 500 vettle?"));
    SavePicture("question");
    Press("buyButton");
    Run(1s);
    EXPECT_TRUE(first.Result().output);
    EXPECT_THAT(Shown(), ElementsAre("Buy a chest?"));
    Press("closeButton");
    Run(1s);
    EXPECT_EQ(second.Result().status, PopupCloseStatus::Cancelled);
    EXPECT_FALSE(popups.HasActivePopup());
    EXPECT_FALSE(background.IsActive());
    EXPECT_EQ(services->uiCore.popupCanvas.ChildCount(), 1);
}

TEST_F(PopupServiceTest, LargePopupArrivesAboveABarAtTheLowerEdge) {
    engine.stage.layouts.Set("LargePopup", R"({"": {"anchor": "fill"}})");
    engine.screen.SetCoveredEdges({{0, 100}, {0, 0}});
    popups.EnqueueLast<LargePopup>();
    Run(1s);
    const auto& popup = *engine.stage.FindFirst<LargePopup>();
    EXPECT_NEAR(engine.screen.ToScreen(popup, popup.Rectangle().min).y, 100, 0.1f);
}

TEST_F(PopupServiceTest, ReplacedPopupComesBackUnchanged) {
    Ask("old");
    Run(1s);
    const auto urgent = AskFirst("urgent");
    Run(100ms);
    urgent.Close(); // before the animation of "old" has ended
    Run(2s);
    EXPECT_THAT(Shown(), ElementsAre("old"));
    EXPECT_THAT(disposed, ElementsAre("urgent"));
}

TEST_F(PopupServiceTest, BackKeyClosesOnlyPopupsWithinReach) {
    Ask("old");
    Run(1s);
    AskFirst("urgent");
    Run(1s);
    const auto pressBack = [&] {
        engine.input.PressKey(Key::Back);
        Run(1s);
    };
    InputBlock loading = services->ui.BlockInputWhileProcessing();
    pressBack();
    EXPECT_THAT(Shown(), ElementsAre("urgent"));
    loading = nullptr;
    pressBack();
    EXPECT_THAT(Shown(), ElementsAre("old"));
    pressBack();
    EXPECT_FALSE(popups.HasActivePopup());
}

TEST_F(PopupServiceTest, PopupsCloseWhenTheirSubjectEnds) {
    bool isOn = true;
    const Subject event{[&] { return isOn; }, "the event is over"};
    const auto answered = popups.EnqueueLast<BuyPopup>({.question = "a ticket?", .leaves = 1s}).About(event);
    const auto bought = answered.AwaitClosed();
    Run(1s);
    Ask("a chest?");
    Ask("two tickets?").About(event);
    Ask("three tickets?").About(event);
    Press("buyButton");
    isOn = false;
    Run(2s);
    EXPECT_TRUE(bought.Result().output) << "the player answered in time";
    EXPECT_THAT(Shown(), ElementsAre("a chest?"));
    Press("closeButton");
    Run(1s);
    EXPECT_THAT(Shown(), IsEmpty());
    EXPECT_TRUE(engine.stage.FindFirst<ErrorPopUp>());
    engine.stage.FindFirst<ErrorPopUp>()->CloseAsync();
    Run(1s);
    EXPECT_FALSE(popups.HasActivePopup()) << "the player is told once";
}

TEST_F(PopupServiceTest, PopupCanBeReplacedWhileItLoads) {
    engine.catalogue.SimulateFault("BuyPopup", {.delay = 1s});
    const auto slow = Ask("slow").AwaitShown();
    Run(500ms);
    const auto urgent = AskFirst("urgent");
    Run(1s);
    EXPECT_THAT(Shown(), ElementsAre("urgent"));
    EXPECT_FALSE(slow.IsDone());
    EXPECT_FALSE(services->uiCore.loaderWindow.IsActive());
    urgent.Close();
    Run(1s);
    EXPECT_THAT(Shown(), ElementsAre("slow"));
    EXPECT_TRUE(slow.Result().IsShown());
    EXPECT_EQ(services->uiCore.popupCanvas.ChildCount(), 2);
}

TEST_F(PopupServiceTest, ReportsFailedAndCancelledPopups) {
    const CapturedLog log;
    const auto broken = Ask("");
    const auto closedEarly = popups.EnqueueLast<BuyPopup>({"appears", 1s});
    const auto never = Ask("never");
    never.Close();
    Run(500ms);
    closedEarly.Close();
    Run(1s);
    struct Case {
        const char* name;
        PopupHandle<BuyPopup> popup;
        PopupShowStatus shown;
        PopupCloseStatus closed;
    };
    for (const Case& c :
         {Case{"broken", broken, PopupShowStatus::Failed, PopupCloseStatus::Failed},
          Case{"closed while it appears", closedEarly, PopupShowStatus::Cancelled, PopupCloseStatus::Cancelled},
          Case{"closed in the queue", never, PopupShowStatus::Cancelled, PopupCloseStatus::Cancelled}}) {
        SCOPED_TRACE(c.name);
        const auto shown = c.popup.AwaitShown();
        const auto closed = c.popup.AwaitClosed();
        const auto view = c.popup.AwaitView();
        Frame();
        EXPECT_EQ(shown.Result().status, c.shown);
        EXPECT_EQ(closed.Result().status, c.closed);
        EXPECT_THROW(view.Result(), std::runtime_error);
    }
    EXPECT_FALSE(popups.HasActivePopup());
}

TEST_F(PopupServiceTest, PopupRequestedDuringInitializationComesFirst) {
    const auto unprepared = popups.EnqueueLast<UnpreparedPopup>().AwaitShown();
    Run(1s);
    EXPECT_THAT(Shown(), ElementsAre("the price first"));
    EXPECT_FALSE(unprepared.IsDone());
    Press("closeButton");
    Run(1s);
    EXPECT_THAT(Shown(), IsEmpty());
    EXPECT_TRUE(unprepared.Result().IsShown());
}

TEST_F(PopupServiceTest, NewWindowHidesThePopupsOfTheWindowBelow) {
    services->ui.OpenWindowWithLoadingScreenAsync<WorkshopHUD>();
    Run(1s);
    const auto old = Ask("old").AwaitClosed();
    Ask("waiting");
    Run(1s);
    Press("question"); // without this touch, the window would stay below the pop-ups
    services->ui.OpenWindowWithLoadingScreenAsync<ShopWindow>();
    Run(1s);
    EXPECT_THAT(Shown(), IsEmpty());
    EXPECT_FALSE(background.IsActive());
    EXPECT_FALSE(services->uiCore.IsPopupOnScreen());
    Ask("in the shop");
    Run(1s);
    EXPECT_THAT(Shown(), ElementsAre("in the shop"));

    services->ui.CloseTopWindow(); // also closes the pop-up of this window
    Run(1s);
    EXPECT_THAT(Shown(), ElementsAre("old"));
    services->ui.CloseTopWindow();
    Run(1s);
    EXPECT_EQ(old.Result().status, PopupCloseStatus::Cancelled);
    EXPECT_THAT(Shown(), ElementsAre("waiting")); // this pop-up had not appeared, so it belongs to no window
}

TEST_F(PopupServiceTest, TerminateAllCancelsAllPopups) {
    const auto shown = Ask("shown").AwaitClosed();
    const auto queued = Ask("queued").AwaitClosed();
    Run(1s);
    popups.TerminateAll();
    Run(1s);
    EXPECT_THROW(shown.Result(), Cancelled);
    EXPECT_THROW(queued.Result(), Cancelled);
    EXPECT_THAT(disposed, ElementsAre("shown"));
    EXPECT_FALSE(background.IsActive());
    EXPECT_EQ(services->uiCore.popupCanvas.ChildCount(), 1);
}

TEST_F(PopupServiceTest, DisposesEachPopupOnce) {
    const CapturedLog log;
    const auto broken = popups.EnqueueLast<BuyPopup>({.question = "broken", .leaves = -1s});
    Run(500ms);
    broken.Close();
    const auto slow = popups.EnqueueLast<BuyPopup>({.question = "slow", .leaves = 1s});
    Run(500ms);
    slow.Close();
    Run(100ms);
    popups.TerminateAll();
    Run(2s);
    EXPECT_THAT(disposed, ElementsAre("broken", "slow"));
    EXPECT_EQ(services->uiCore.popupCanvas.ChildCount(), 1);
}

TEST_F(PopupServiceTest, FadingBackgroundReturnsForTheNextPopup) {
    const auto first = Ask("first");
    Run(1s);
    first.Close();
    Run(500ms); // the background has begun to fade
    Ask("second");
    Run(2s);
    EXPECT_TRUE(background.IsActive());
    EXPECT_EQ(background.group.alpha, 1);
}

} // namespace
} // namespace vettle
