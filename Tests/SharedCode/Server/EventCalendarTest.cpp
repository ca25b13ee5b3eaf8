#include "SharedCode/Server/EventCalendar.h"

#include "Platform/Model/PlayerProperties.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace std::chrono_literals;

// One copy of the player, on which everything runs at once.
struct OneCopy : ServerContext {
    explicit OneCopy(PlayerModel& player) : player(player) {}
    EpochTime Now() const override { return player.Now(); }
    PlayerModelBase& Player() override { return player; }
    const GameConfigBase* ServerConfig() const override { return &config; }
    void Issue(Poly<PlayerActionRoot> action) override { (void)action->Run(player, true); }
    void Send(Poly<BackendMessage>) override {}
    void Notify(std::function<void(PlayerModelBase&)> change) override { change(player); }
    DivisionModelBase* Division() override { return nullptr; }
    void EnterDivision(Poly<DivisionModelBase>) override {}
    void Issue(Poly<BackendDivisionAction>) override {}

    PlayerModel& player;
    ServerGameConfig config;
};

static std::shared_ptr<const OperationsPlan>
SpringClean(int day, List<ConfigRef<PlayerSegmentInfoBase>> segments = {}) { // of November 2023
    RecurringCalendarSchedule schedule;
    schedule.start = {2023, 11, day};
    schedule.duration = {.days = 7};
    auto plan = std::make_shared<OperationsPlan>();
    plan->events.Add({"spring_clean", schedule, std::move(segments)});
    return plan;
}

TEST(EventCalendar, AnEventWhoseStartIsCorrectedIsNotJoinedAgain) {
    TestPlayer player; // on the 14th
    OneCopy server(player);
    server.config.dayByDayTemplates.Add({"spring_clean", DayByDayEventContent()});
    EventCalendar(SpringClean(12)).OnSessionStarted(server);
    ASSERT_EQ(player.Events().Size(), 1);
    EventCalendar(SpringClean(13)).OnSessionStarted(server);
    ASSERT_EQ(player.Events().Size(), 1);
    EXPECT_EQ(player.Events().begin()->Value()->schedule->EnabledEndTime(), ToTime({2023, 11, 20}))
        << "but it ends as it should";
}

struct Chosen : PlayerSegmentInfoBase {
    bool Includes(const PlayerModelBase&) const override { return isIncluded; }
    bool isIncluded = false;
};

TEST(EventCalendar, AnEventIsForItsSegmentsAndGoesOnForWhoHasJoinedIt) {
    TestPlayer player;
    OneCopy server(player);
    server.config.dayByDayTemplates.Add({"spring_clean", DayByDayEventContent()});
    Chosen chosen;
    EventCalendar calendar(SpringClean(13, {{"chosen", &chosen}}));
    calendar.OnSessionStarted(server);
    EXPECT_EQ(player.Events().Size(), 0);
    chosen.isIncluded = true;
    calendar.Update(server);
    ASSERT_EQ(player.Events().Size(), 1);
    chosen.isIncluded = false;
    calendar.OnSessionStarted(server);
    EXPECT_EQ(player.Events().Size(), 1);
}

} // namespace vettle
