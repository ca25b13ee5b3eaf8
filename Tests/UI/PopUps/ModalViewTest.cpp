#include "Tests/UI/TestScreen.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/PopUps/ModalViewBase.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {
namespace {

struct RateUs : ModalViewBase<int> {};
struct NoConnection : ModalViewBase<int> {
    NoConnection() : ModalViewBase(LayerType::Overlay) {}
};

using ModalViewTest = TestScreen;

TEST_F(ModalViewTest, HigherLayerCoversTheOthers) {
    const auto top = [this] {
        Run(500ms);
        const ModalView* const view =
            engine.events.RayCast(engine.screen.Pixels() * 0.5f).front()->FindAbove<ModalView>();
        return view ? view->name : "none";
    };
    const auto noConnection = services->presentables.OpenViewAsync<NoConnection>(0);
    const auto rateUs = services->presentables.OpenViewAsync<RateUs>(0);
    services->popups.EnqueueFirst<ModalChoicePopup>();
    EXPECT_EQ(top(), "NoConnection");
    noConnection.Result()->HideAsync();
    EXPECT_EQ(top(), "RateUs");
    noConnection.Result()->ShowAsync();
    EXPECT_EQ(top(), "NoConnection");
    noConnection.Result()->Dispose();
    rateUs.Result()->Dispose();
    EXPECT_EQ(top(), "none"); // only the pop-up is left
}

} // namespace
} // namespace vettle
