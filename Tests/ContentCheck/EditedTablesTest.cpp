// Compares a player who takes part in everything before and after a change of the plan.
#include "App/GameConfiguration.h"
#include "ContentCheck/InGame/Belongings.h"
#include "ContentCheck/InGame/Owner.h"
#include "ContentCheck/InGame/PlayerSession.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "Tests/Support/Writable.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// The player's belongings at some moments of the next weeks. Only events in which the player takes part now count.
struct BelongingsOverTime {
    std::vector<std::map<std::string, std::int64_t>> moments;
};

BelongingsOverTime PlayNextWeeks(const OwnerSnapshot& moment, const LoadedConfig& today, const LoadedConfig& edited) {
    BelongingsOverTime ownedOverTime;
    std::set<ModelGuid> events;
    MemoryFiles files = moment.files;
    {
        PlayerSession session(files, moment.time, today);
        for (const auto& [id, event] : session.Player()->Events())
            if (event->phase != LiveOpsEventPhase::Preview) events.insert(id);
        files = session.Save();
    }
    for (const auto later : {1h, 2 * 24h, 4 * 24h, 9 * 24h, 16 * 24h}) {
        PlayerSession session(files, moment.time + later, edited);
        auto& has = ownedOverTime.moments.emplace_back();
        if (!session.Player()) return ownedOverTime;
        for (const Belonging& each : BelongingsOf(*session.Player()))
            if (each.IsEarned() && !each.IsTotal())
                continue; // the game may have granted it already, so only the totals count
            else if (const auto id = ParseModelGuid(each.event); id ? events.contains(*id) : each.what != kRowItself)
                has[Format("{0} {1} {2} {3}", each.table, each.row, each.event, each.what)] = each.amount;
        for (const ModelGuid& id : events)
            if (const auto* const event = session.Player()->FindEvent<LiveOpsEventModelRoot>(id)) {
                has["runs " + ToText(id)] = event->IsActiveForPlayer();
                if (event->schedule) has["end of " + ToText(id)] = event->schedule->EnabledEndTime().milliseconds;
            }
        files = session.Save();
    }
    return ownedOverTime;
}

template <class Change> void ForEachSchedule(OperationsPlan& plan, Change change) {
    for (const PlannedEvent& event : plan.events)
        if (event.schedule) change(Writable(*event.schedule));
}

void MoveStarts(OperationsPlan& plan, int days) {
    ForEachSchedule(plan, [&](RecurringCalendarSchedule& schedule) { schedule.start.hour += 24 * days; });
}

TEST(EditedTables, PlayersKeepProgressInRunningEvents) {
    struct Case {
        const char* edit;
        void (*change)(OperationsPlan& plan);
    };
    const Case cases[]{
        {"all starts a day later", [](OperationsPlan& plan) { MoveStarts(plan, 1); }},
        {"all starts three days earlier", [](OperationsPlan& plan) { MoveStarts(plan, -3); }},
        {"all starts eleven days later", [](OperationsPlan& plan) { MoveStarts(plan, 11); }},
        {"a week more between two rounds",
         [](OperationsPlan& plan) {
             ForEachSchedule(plan, [](RecurringCalendarSchedule& schedule) { schedule.recurrence->days += 7; });
         }},
        {"all events a week longer",
         [](OperationsPlan& plan) {
             ForEachSchedule(plan, [](RecurringCalendarSchedule& schedule) {
                 schedule.duration.days += 7;
                 schedule.recurrence->days += 7;
             });
         }},
        {"no event any more", [](OperationsPlan& plan) { plan.events = {}; }},
    };
    const LoadedConfig today = LoadGameConfig();
    for (const OwnerSnapshot& moment : ReadOwnerSnapshots()) {
        const BelongingsOverTime unchanged = PlayNextWeeks(moment, today, today);
        for (const Case& c : cases) {
            SCOPED_TRACE(moment.name + ": " + c.edit);
            LoadedConfig edited = today;
            auto plan = ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")),
                                           dynamic_cast<const SharedGameConfig&>(*today.shared),
                                           dynamic_cast<const ServerGameConfig&>(*today.server));
            c.change(Writable(*plan));
            edited.plan = plan;
            BelongingsOverTime ownedOverTime = PlayNextWeeks(moment, today, edited);
            for (std::size_t i = 0; i < unchanged.moments.size(); ++i)
                for (const auto& [thing, amount] : unchanged.moments[i])
                    EXPECT_GE(ownedOverTime.moments.at(i)[thing], amount) << thing << ", moment " << i;
        }
    }
}

} // namespace
} // namespace vettle
