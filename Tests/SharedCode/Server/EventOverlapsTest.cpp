#include "SharedCode/Server/EventOverlaps.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Server/OperationsPlan.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

LiveOpsEventTemplateConfigData<BossFightEventContent> Boss(const char* id, const char* key) {
    BossFightEventContent content;
    content.eventMatchingKey = key;
    LiveOpsEventTemplateConfigData<BossFightEventContent> row;
    row.templateId = id;
    row.content = content;
    return row;
}

TEST(EventOverlaps, ReportConflictingEvents) {
    ServerGameConfig server;
    server.bossFightTemplates.Add(Boss("press", "a"));
    server.bossFightTemplates.Add(Boss("crane", "a"));
    server.bossFightTemplates.Add(Boss("digger", "b"));

    struct Case {
        const char *name, *other;
        int firstDay, previewDays, everyDays;
        const char* overlap; // the start of the first one; null: none
        bool isHarmful = true;
    };
    for (const Case& c : {
             Case{"one after the other", "crane", 4, 0, 14, nullptr},
             Case{"a preview during the other's last day", "crane", 4, 1, 14, "2024-01-03"},
             Case{"only in a later round", "crane", 8, 0, 10, "2024-01-29"},
             Case{"another key: two bosses, with tickets of their own", "digger", 1, 0, 14, "2024-01-01", false},
             Case{"another key, and only a preview during the other's last day", "digger", 4, 1, 14, nullptr},
         }) {
        SCOPED_TRACE(c.name);
        RecurringCalendarSchedule press, other;
        press.start = {2024, 1, 1};
        other.start = {2024, 1, c.firstDay};
        press.duration.days = other.duration.days = 3;
        other.preview.days = c.previewDays;
        press.recurrence = CalendarPeriod{.days = 14};
        other.recurrence = CalendarPeriod{.days = c.everyDays};
        OperationsPlan plan;
        plan.events.Add({"press", press});
        plan.events.Add({c.other, other});
        const std::vector<EventOverlap> overlaps = FindOverlaps(plan, server);
        ASSERT_EQ(overlaps.size(), c.overlap ? 1u : 0u);
        if (!c.overlap) continue;
        EXPECT_THAT(overlaps[0].ToString(), testing::AllOf(testing::HasSubstr(Format("press and {0}", c.other)),
                                                           testing::HasSubstr(c.overlap)));
        EXPECT_EQ(overlaps[0].isHarmful, c.isHarmful);
    }
}

TEST(EventOverlaps, LeaveOutPastOverlaps) {
    ServerGameConfig server;
    server.bossFightTemplates.Add(Boss("press", "a"));
    server.bossFightTemplates.Add(Boss("crane", "a"));
    RecurringCalendarSchedule press, crane; // both run on the 3rd, and again every 28 days
    press.start = {2024, 1, 1};
    crane.start = {2024, 1, 3};
    press.duration.days = crane.duration.days = 3;
    press.recurrence = CalendarPeriod{.days = 14};
    crane.recurrence = CalendarPeriod{.days = 28};
    const auto firstSince = [&](int month, int day) {
        OperationsPlan plan;
        plan.events.Add({"press", press});
        plan.events.Add({"crane", crane});
        const auto overlaps = FindOverlaps(plan, server, ToTime({2024, month, day}));
        return overlaps.empty() ? "" : overlaps[0].ToString();
    };
    EXPECT_THAT(firstSince(1, 3), testing::HasSubstr("2024-01-03"));
    EXPECT_THAT(firstSince(1, 5), testing::HasSubstr("2024-01-31")); // on the 5th, only the crane is left
    crane.recurrence.reset();
    EXPECT_EQ(firstSince(1, 5), "");
}

} // namespace
} // namespace vettle
