#include "Services/Scene/CollisionObserver.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Image.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct CollisionObserverTest : testing::Test {
    CollisionObserverTest() {
        robot.size = {100, 100};
        robot.onPointerClicked.Add([this] { journal += "click "; });
        robot.onUpMouseTutorial.Add([this] { journal += "tutorial "; });
    }
    std::string Touch(Vector2 from, Vector2 to) { // relative to the middle of the screen
        engine.input.Press(from + Vector2{960, 540});
        engine.Frame(Seconds(0.02));
        engine.input.Release(to + Vector2{960, 540});
        engine.Frame(Seconds(0.02));
        return std::exchange(journal, {});
    }

    Engine engine;
    CollisionObserver& robot = Build(engine.stage.Root(), "robot").Attach<CollisionObserver>();
    std::string journal;
};

TEST_F(CollisionObserverTest, RaisesAClickForATap) {
    EXPECT_EQ(Touch({}, {40, 0}), "click ");
    EXPECT_EQ(Touch({}, {400, 0}), ""); // released elsewhere
    robot.enabled = false;
    EXPECT_EQ(Touch({}, {}), "");
    Node& node = robot.Owner();
    node.Detach(robot);
    engine.Frame(Seconds(0.02));
    node.Attach<Collider>().size = {100, 100};
    EXPECT_EQ(Touch({}, {}), "");
}

TEST_F(CollisionObserverTest, IsNotClickedThroughAWidget) {
    Node& canvas = Build(engine.stage.Root(), "UI");
    canvas.Attach<Canvas>();
    auto& panel = Build<Image>(canvas, "panel");
    panel.SetSize({200, 200});
    EXPECT_EQ(Touch({}, {}), "");
    for (Event<PointerEvent> PointerEvents::* closing : {&PointerEvents::click, &PointerEvents::down}) {
        panel.SetActive(true);
        (panel.Pointer().*closing).Add([&panel](const PointerEvent&) { panel.SetActive(false); });
        EXPECT_EQ(Touch({}, {}), "") << "the tap was for the panel that it closed";
    }
    EXPECT_EQ(Touch({}, {}), "click ");
    robot.OnMouseUpTutorial();
    robot.ForcePointerClickEvent();
    EXPECT_EQ(journal, "tutorial click ");
}

} // namespace
} // namespace vettle
