#include "SharedCode/Server/EventCalendar.h"

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Bytes.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "Tests/SharedCode/Server/SingleCopyServer.h"
#include "Tests/SharedCode/TestPlayer.h"
#include "Tests/Support/Hex.h"
#include "Tests/Support/Writable.h"

namespace vettle {

using namespace std::chrono_literals;

// The event starts on this day of November 2023 and lasts a week.
static std::shared_ptr<const OperationsPlan> MakePlan(int day, List<ConfigRef<PlayerSegmentInfoBase>> segments = {}) {
    RecurringCalendarSchedule schedule;
    schedule.start = {2023, 11, day};
    schedule.duration = {.days = 7};
    schedule.preview = {.days = 1};
    auto plan = std::make_shared<OperationsPlan>();
    plan->events.Add({"spring_clean", schedule, std::move(segments)});
    return plan;
}

struct EventSessions : testing::Test {
    EventSessions() { SetPoints(10); }
    void SetPoints(int points) { // changes the template of the event
        DayByDayEventContent content;
        content.milestones = {DayByDayMilestoneConfig{points, {}}};
        server.config.dayByDayTemplates = {};
        server.config.dayByDayTemplates.Add({"spring_clean", content});
    }
    // Starts a session with this plan and the saved state of the calendar.
    void StartSession(std::shared_ptr<const OperationsPlan> plan) {
        EventCalendar calendar(std::move(plan));
        calendar.Load(saved);
        calendar.OnPlayerLoaded(server);
        player.MoveEventPhases();
        calendar.OnSessionStarted(server);
        calendar.Update(server);
        saved = calendar.Save();
    }
    void StartSession(int day, int length = 7) {
        auto plan = std::make_shared<OperationsPlan>(*MakePlan(day));
        Writable(*plan->events.begin()).schedule->duration.days = length;
        Writable(*plan->events.begin()).schedule->review.days = 2;
        StartSession(plan);
    }
    const DayByDayEventModel& GetOnlyEvent() {
        EXPECT_EQ(player.Events().Size(), 1);
        return *player.Events().begin()->Value().As<DayByDayEventModel>();
    }
    int Points() { return GetOnlyEvent().Milestones()[0]->rewardAmountRequiredForClaim; }
    EpochTime End() { return GetOnlyEvent().schedule->EnabledEndTime(); }

    TestPlayer player; // the clock starts on 14 November 2023
    SingleCopyServer server{player};
    std::string saved;
};

TEST_F(EventSessions, KeepTheJoinedEventWhenThePlanChanges) {
    StartSession(12);
    SetPoints(20);
    StartSession(13);
    EXPECT_EQ(End(), ToTime({2023, 11, 20}));
    EXPECT_EQ(Points(), 20);
    SetPoints(30);
    StartSession(15); // a player who has joined the event stays in it
    EXPECT_TRUE(GetOnlyEvent().IsInActivePhase());
    EXPECT_EQ(End(), ToTime({2023, 11, 22}));
    EXPECT_EQ(Points(), 30);
    saved.clear(); // an old version saved no templates; the event is then found by its content
    StartSession(14);
    EXPECT_EQ(End(), ToTime({2023, 11, 22})) << "as the player was promised";
}

// The rounds follow each other with a day in between.
TEST_F(EventSessions, KeepTheEndOfARunningRoundWhenItsStartMoves) {
    const auto start = [&](int day, int length) {
        auto plan = std::make_shared<OperationsPlan>(*MakePlan(day));
        RecurringCalendarSchedule& schedule = *Writable(*plan->events.begin()).schedule;
        schedule.start.month = 9; // so that earlier rounds exist
        schedule.duration = {.days = length};
        schedule.review = {.days = 1};
        schedule.recurrence = CalendarPeriod{.days = length + 1};
        StartSession(plan);
    };
    struct Case {
        const char* edit;
        int day, length;
        CalendarDateTime end;
    };
    start(18, 27); // the third round starts on 13 November
    const EpochTime began = GetOnlyEvent().schedule->EnabledStartTime();
    for (const Case& c :
         {Case{"two days later", 20, 27, {2023, 12, 12}}, Case{"and back again", 18, 27, {2023, 12, 12}},
          Case{"a day shorter", 18, 26, {2023, 12, 11}}, Case{"as long as before", 18, 27, {2023, 12, 12}},
          Case{"five days earlier", 13, 27, {2023, 12, 12}}, Case{"a longer season", 18, 34, {2023, 12, 31}},
          Case{"a shorter one", 18, 31, {2023, 12, 28}}, Case{"the old one", 18, 27, {2023, 12, 24}}}) {
        SCOPED_TRACE(c.edit);
        start(c.day, c.length);
        EXPECT_TRUE(GetOnlyEvent().IsInActivePhase());
        EXPECT_EQ(GetOnlyEvent().schedule->EnabledStartTime(), began);
        EXPECT_EQ(End(), ToTime(c.end));
    }
}

TEST_F(EventSessions, KeepThePromisedRewardsOfAnEndedEvent) {
    StartSession(12);
    player.Pass(std::chrono::days(5));
    SetPoints(20); // for the next round
    StartSession(12);
    EXPECT_EQ(GetOnlyEvent().phase, LiveOpsEventPhase::Review);
    EXPECT_EQ(Points(), 10);
    StartSession(12, 9); // operators have prolonged it while the player was away
    EXPECT_TRUE(GetOnlyEvent().IsInActivePhase());
    EXPECT_EQ(Points(), 20);
}

// The player's own week has ended, but its model was not updated yet.
TEST_F(EventSessions, KeepThePromisedRewardsOfAWeekThatEndedOffline) {
    auto plan = std::make_shared<OperationsPlan>();
    plan->events.Add({"spring_clean", {}});
    const auto start = [&](int points) {
        SetPoints(points);
        Writable(*server.config.dayByDayTemplates.begin()->content).userRelativeEventDuration =
            ModelDuration(std::chrono::days(7));
        EventCalendar(plan).OnSessionStarted(server);
    };
    start(10);
    const_cast<DayByDayEventModel&>(GetOnlyEvent()).SetEventStartedForUser(player);
    start(15);
    EXPECT_EQ(Points(), 15);
    player.StartClock(player.Now() + ModelDuration(std::chrono::days(8)));
    start(20);
    EXPECT_EQ(Points(), 15);
}

TEST_F(EventSessions, MoveOrRemoveAnnouncedEvents) {
    StartSession(MakePlan(15));
    EXPECT_EQ(GetOnlyEvent().phase, LiveOpsEventPhase::Preview);
    player.StartClock(ToTime({2023, 11, 16}));
    StartSession(MakePlan(18));
    EXPECT_EQ(player.Events().Size(), 0);
    player.StartClock(ToTime({2023, 11, 17}));
    StartSession(MakePlan(18));
    EXPECT_EQ(GetOnlyEvent().schedule->EnabledStartTime(), ToTime({2023, 11, 18}));
    player.StartClock(ToTime({2023, 11, 18}));
    StartSession(std::make_shared<OperationsPlan>());
    EXPECT_EQ(player.Events().Size(), 0);
}

TEST_F(EventSessions, AllowOnlyOneNewbieEvent) {
    DayByDayEventContent week;
    week.isNewbieEvent = true;
    for (const char* const name : {"first_week", "first_days"}) {
        server.config.dayByDayTemplates.Add({name, week});
        auto plan = std::make_shared<OperationsPlan>();
        plan->events.Add({name, {}});
        StartSession(plan);
        EXPECT_EQ(player.Events().Size(), 1) << name;
    }
}

TEST(EventCalendar, ReadsAllOldSavesAndIsReadByThePreviousVersion) {
    const std::string id = "00 00 00 00 00 00 00 01 00 00 00 00 00 00 00 02 ";
    const std::string name = "18 73 70 72 69 6E 67 5F 63 6C 65 61 6E ", week = "02 02 80 90 E4 C0 04 11 ";
    const std::string templates = "13 02 1F 0C " + id + name;
    const std::string lengths = "13 02 1F 10 " + id + week;
    const std::string inOneMap = "13 02 1F 10 " + id + "0C 02 " + name + "10 04 " + week + "11 ";
    const OrderedMap<ModelGuid, LiveOpsEventTemplateId> read{{{1, 2}, "spring_clean"}};
    for (const std::string& saved : {templates, inOneMap, templates + lengths}) {
        EventCalendar calendar(nullptr);
        calendar.Load(Bytes(saved));
        EXPECT_EQ((FromBytes<OrderedMap<ModelGuid, LiveOpsEventTemplateId>>(calendar.Save())), read);
        if (saved != templates) EXPECT_EQ(Hex(calendar.Save()) + " ", templates + lengths);
    }
}

struct TestSegment : PlayerSegmentInfoBase {
    bool Includes(const PlayerModelBase&) const override { return isIncluded; }
    bool isIncluded = false;
};

TEST(EventCalendar, AddsEventsForTheirSegmentsAndKeepsJoinedOnes) {
    TestPlayer player;
    SingleCopyServer server(player);
    server.config.dayByDayTemplates.Add({"spring_clean", DayByDayEventContent()});
    TestSegment segment;
    EventCalendar calendar(MakePlan(13, {{"chosen", &segment}}));
    calendar.OnSessionStarted(server);
    EXPECT_EQ(player.Events().Size(), 0);
    segment.isIncluded = true;
    calendar.Update(server);
    ASSERT_EQ(player.Events().Size(), 1);
    segment.isIncluded = false;
    calendar.OnSessionStarted(server);
    EXPECT_EQ(player.Events().Size(), 1);
}

} // namespace vettle
