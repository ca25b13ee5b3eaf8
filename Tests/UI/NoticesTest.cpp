#include "Platform/Engine/UI/Button.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Notices/ConnectionHealthNotification.h"
#include "UI/Notices/NotificationComposable.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

struct NoticesTest : TestScreen {
    std::vector<std::string> Titles() {
        std::vector<std::string> titles;
        for (const TaskNotificationView* view : services->uiCore.noticeCanvas.FindAllBelow<TaskNotificationView>())
            if (view->IsActive()) titles.push_back(view->FindNode("title")->Find<Label>()->text);
        return titles;
    }
    void Push(const std::string& name) {
        TaskModelBase task(RuleOf(TaskType::KillNEnemies).make(), 10);
        task.progress = 10;
        services->notices.Push(task, name);
    }
    void Press(const char* name) { Tap(*services->uiCore.noticeCanvas.FindNode(name)); }
};

TEST_F(NoticesTest, GroupsNoticesThatArriveTogether) {
    for (const char* name : {"first", "second", "third"}) Push(name);
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre("third"));
    Push("later");
    Run(1s);
    SavePicture("notice");
    Press("item");
    Run(10s); // an expanded group does not disappear
    EXPECT_THAT(Titles(), ElementsAre("third", "second", "first"));
    SavePicture("notices");
    Press("hideAllButton");
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre("later"));
    Run(6s);
    EXPECT_THAT(Titles(), ElementsAre());
}

TEST_F(NoticesTest, LongListCanBeClosed) {
    for (int i = 0; i < 12; ++i) Push(std::to_string(i));
    Run(1s);
    Press("item");
    Run(1s);
    SavePicture("longNotices");
    EXPECT_EQ(Titles().size(), 12u);
    Press("hideAllButton");
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre());
}

TEST_F(NoticesTest, NoticesAvoidTheNotch) {
    engine.screen.SetCoveredEdges({{130, 0}, {0, 60}});
    Push("one");
    Run(1s);
    const Node& notice = *services->uiCore.noticeCanvas.FindBelow<TaskNotificationView>();
    const Box box = notice.Rectangle(), free = engine.screen.SafeArea();
    for (const Vector2 corner : {box.min, box.max}) EXPECT_TRUE(free.Contains(engine.screen.ToScreen(notice, corner)));
}

TEST_F(NoticesTest, SwipeUpHidesNotices) {
    Push("one");
    Run(1s);
    const float height = engine.screen.Pixels().y;
    for (const auto& [from, to] : {std::pair{0.6f, 0.95f}, {0.8f, 0.95f}}) { // the first swipe begins too low
        EXPECT_THAT(Titles(), ElementsAre("one"));
        engine.input.Press({500, height * from});
        Frame();
        engine.input.Release({510, height * to});
        Run(500ms);
    }
    EXPECT_THAT(Titles(), ElementsAre());
}

TEST_F(NoticesTest, NoticesWaitWhileTheyAreHeld) {
    Push("one");
    Run(1s);
    auto moment = services->notices.Hold();
    Push("two");
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre());
    moment.reset();
    Run(50ms); // between the rewards of two boxes
    moment = services->notices.Hold();
    Run(100ms);
    EXPECT_THAT(Titles(), ElementsAre());
    moment.reset();
    Run(1s);
    Press("item");
    EXPECT_THAT(Titles(), ElementsAre("two", "one"));
    Press("hideAllButton");
    Push("read");
    Run(4s);
    services->notices.Hold().reset();
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre());
}

TEST_F(NoticesTest, DiscardRemovesVisibleAndWaitingNotices) {
    Push("shown");
    Run(1s);
    Push("pending");
    services->notices.Discard();
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre());
    Push("new");
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre("new"));
}

TEST_F(NoticesTest, DiscardedNoticeDoesNotHideTheNextOne) {
    Push("old");
    Run(5200ms);
    services->notices.Discard();
    Push("new");
    Run(1s);
    EXPECT_THAT(Titles(), ElementsAre("new"));
    Run(6s);
    EXPECT_THAT(Titles(), ElementsAre());
}

TEST_F(NoticesTest, ShowsABannerWhileAnswersAreLate) {
    const auto& banner = *engine.stage.FindFirst<ConnectionHealthNotification>();
    engine.loop.clocks.timeScale = 0;
    const auto show = [&](ConnectionHealthType health) {
        services->connectionHealth.onHealthChanged.Raise(health);
        Run(600ms);
        return banner.IsActive();
    };
    EXPECT_TRUE(show(ConnectionHealthType::Unhealthy));
    SavePicture("connection");
    EXPECT_FALSE(show(ConnectionHealthType::Healthy));
    EXPECT_FALSE(show(ConnectionHealthType::NotConnected));
}

} // namespace
} // namespace vettle
