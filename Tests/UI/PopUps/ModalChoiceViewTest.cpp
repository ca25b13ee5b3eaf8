#include "Tests/UI/TestScreen.h"
#include "UI/PopUps/ModalChoiceView.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {
namespace {

using ModalChoiceTest = TestScreen;

TEST_F(ModalChoiceTest, OnlyAYesIsAYes) {
    struct Case {
        const char* name;
        std::function<void(ModalChoiceView&)> end;
        bool answer;
    };
    const auto press = [this](const char* button) {
        return [this, button](ModalChoiceView& view) { Tap(*view.FindNode(button)); };
    };
    for (const Case& c :
         {Case{"confirmed", press("confirmButton"), true}, Case{"rejected", press("rejectButton"), false},
          Case{"closed by the game", [](ModalChoiceView& view) { view.CloseAsync(); }, false}}) {
        SCOPED_TRACE(c.name);
        const auto popup =
            services->popups.EnqueueFirst<ModalChoiceView>({"Leave the battle?", "You will lose it.", "Leave", "Stay"});
        const auto closed = popup.AwaitClosed();
        Run(1s);
        auto* const view = engine.stage.FindFirst<ModalChoiceView>();
        ASSERT_TRUE(view);
        Keep("choice");
        EXPECT_FALSE(closed.IsDone());
        c.end(*view);
        Run(1s);
        ASSERT_TRUE(closed.IsDone());
        EXPECT_EQ(closed.Result().output, c.answer);
    }
}

} // namespace
} // namespace vettle
