#include "Reserve/UI/ScenePopups.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Reserve/UI/UIPopup.h"
#include "Services/Robots/ModuleContainer.h"
#include "Services/Robots/ModuleService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

struct ScenePopupsTest : TestScreen {
    std::string TextOf(const Node& popup, const char* part) { return popup.FindNode(part)->Find<Label>()->text; }
};

TEST_F(ScenePopupsTest, QuestionCanBeConfirmedOnceEachTimeItIsShown) {
    auto& question = Build<UIConfirmationPopup>(canvas, "question");
    question.FindNode("question")->Find<Label>()->text = "Take all of them apart?";
    EXPECT_FALSE(question.IsActive());
    const auto first = question.AskAsync();
    Run(1s);
    SavePicture("scene-question");
    Button& confirm = *question.FindNode("confirmButton")->Find<Button>();
    confirm.Click();
    confirm.Click();
    Run(1s);
    EXPECT_TRUE(first.Result());
    EXPECT_FALSE(question.IsActive());

    const auto second = question.AskAsync();
    Run(1s);
    engine.input.PressKey(Key::Back);
    Run(1s);
    EXPECT_FALSE(second.Result());
    EXPECT_FALSE(question.IsActive());
}

TEST_F(ScenePopupsTest, CountdownShowsItsTwoLargestUnits) {
    EXPECT_EQ(FormatBoostTime(3725s), "1h 2m");
    EXPECT_EQ(FormatBoostTime(125s), "2m 5s");
    EXPECT_EQ(FormatBoostTime(7s), "7.0s");
    auto& boost = Build<BoostPopUp>(canvas, "boost");
    boost.ShowWithTime(125s);
    Run(500ms);
    SavePicture("scene-countdown");
    device.setClock.Set(device.setClock.UtcNow() + 30s);
    Run(1s);
    EXPECT_EQ(TextOf(boost, "timerText"), "1m 33s");
}

TEST_F(ScenePopupsTest, PanelFollowsItsNodeAndStaysOnTheScreen) {
    auto& robot = Build<Button>(canvas, "robot");
    robot.ignoresLayout = true;
    robot.SetSize({200, 200});
    auto& panel = Build<UIPopup>(canvas, "panel");
    panel.ignoresLayout = true;
    panel.SetSize({400, 300});
    std::vector<UIPopup::Side> changes;
    panel.onSideChanged.Add([&](UIPopup::Side side) { changes.push_back(side); });
    const auto placeBeside = [&](Vector2 place) {
        robot.SetLocalPosition(place);
        Run(50ms);
        return Vector2(panel.LocalPosition());
    };
    panel.Show(robot, UIPopup::Side::Right);
    EXPECT_EQ(placeBeside({0, 0}), (Vector2{100 + 20 + 200, 0}));
    EXPECT_EQ(placeBeside({700, 0}), (Vector2{700 - 100 - 20 - 200, 0}));
    EXPECT_EQ(changes, std::vector{UIPopup::Side::Left});
    EXPECT_EQ(placeBeside({700, 500}).y, 540 - 20 - 150);
}

} // namespace
} // namespace vettle
