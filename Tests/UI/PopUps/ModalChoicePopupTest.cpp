#include "UI/PopUps/ModalChoicePopup.h"
#include "Tests/UI/TestScreen.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {
namespace {

using ModalChoiceTest = TestScreen;

TEST_F(ModalChoiceTest, ReturnsTrueOnlyIfThePlayerConfirms) {
    struct Case {
        const char* name;
        std::function<void(ModalChoicePopup&)> end;
        bool answer;
    };
    const auto press = [this](const char* button) {
        return [this, button](ModalChoicePopup& view) { Tap(*view.FindNode(button)); };
    };
    for (const Case& c :
         {Case{"confirmed", press("confirmButton"), true}, Case{"rejected", press("rejectButton"), false},
          Case{"closed by the game", [](ModalChoicePopup& view) { view.CloseAsync(); }, false}}) {
        SCOPED_TRACE(c.name);
        const auto popup = services->popups.EnqueueFirst<ModalChoicePopup>(
            {"Leave the battle?", "You will lose it.", "Leave", "Stay"});
        const auto closed = popup.AwaitClosed();
        Run(1s);
        auto* const view = engine.stage.FindFirst<ModalChoicePopup>();
        ASSERT_TRUE(view);
        SavePicture("choice");
        EXPECT_FALSE(closed.IsDone());
        c.end(*view);
        Run(1s);
        ASSERT_TRUE(closed.IsDone());
        EXPECT_EQ(closed.Result().output, c.answer);
    }
}

} // namespace
} // namespace vettle
