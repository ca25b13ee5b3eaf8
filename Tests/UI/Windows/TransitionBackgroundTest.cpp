#include "UI/Windows/TransitionBackground.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

class RoomBackground : public TransitionBackgroundViewBase {
public:
    bool isBoss = false;
    const Label& Number() const { return *_roomNumberText; }

private:
    void SetRoomNumberText(int room) override { _roomNumberText->text = std::to_string(room); }
    void ApplyIconType(TransitionBackgroundIconType icon) override {
        isBoss = icon == TransitionBackgroundIconType::Boss;
    }
};

struct TransitionBackgroundTest : TestScreen {
    void Show() { background->Show(7, TransitionBackgroundVisualType::Battle, TransitionBackgroundIconType::Boss); }
    std::shared_ptr<TransitionBackgroundController> background =
        std::make_shared<TransitionBackgroundController>(ViewKey::Of<RoomBackground>());
};

TEST_F(TransitionBackgroundTest, CoversTheTopWindowAndDisappearsByItself) {
    Show(); // does nothing, because nothing is loaded
    background->PreloadAsync();
    background->PreloadAsync();
    Run(100ms);
    ASSERT_EQ(canvas.ChildCount(), 1);
    const RoomBackground& view = *engine.stage.FindFirst<RoomBackground>();
    EXPECT_FALSE(view.IsActive());

    Show();
    Run(1s);
    EXPECT_EQ(view.Number().text.Get(), "7");
    EXPECT_TRUE(view.isBoss);
    Show(); // starts the time again
    Run(1s);
    EXPECT_TRUE(view.IsActive());
    Run(1s);
    EXPECT_FALSE(view.IsActive());

    Show();
    Run(100ms);
    background->Dispose();
    Run(500ms);
    EXPECT_EQ(canvas.ChildCount(), 1); // the background still fades
    Run(1s);
    EXPECT_EQ(canvas.ChildCount(), 0);
    const std::vector<std::string> loaded = engine.catalogue.LoadedKeys();
    EXPECT_EQ(std::ranges::count(loaded, "RoomBackground"), 0);

    background->PreloadAsync();
    background = nullptr; // before the background is loaded
    Run(2s);
    EXPECT_EQ(canvas.ChildCount(), 0);
}

} // namespace
} // namespace vettle
