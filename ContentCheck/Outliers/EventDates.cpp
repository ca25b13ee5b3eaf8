#include "ContentCheck/Outliers/EventDates.h"

#include "ContentCheck/Mistakes.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {

constexpr ModelDuration kMonth(std::chrono::days(31)), kYear(std::chrono::days(366));

// Returns `now` during a round, else the start of the next one. Null if none follows.
static std::optional<EpochTime> NextTime(const RecurringCalendarSchedule& schedule, EpochTime now) {
    if (const auto last = schedule.LatestStartedBy(now, {}); last && now < last->endsAt) return now;
    const auto next = schedule.NextAfter(now, {});
    return next ? std::optional(next->startsAt) : std::nullopt;
}

static std::string DescribeOddSchedule(const RecurringCalendarSchedule& schedule, EpochTime now,
                                       ModelDuration longestPause) {
    const auto next = NextTime(schedule, now);
    if (const auto last = schedule.LatestStartedBy(now, {}); last && !next && last->reviewedUntil <= now)
        return "the schedule has ended and does not repeat: set Schedule.Recurrence";
    constexpr std::size_t kYearAndMonth = 7;
    if (next && *next > now + longestPause)
        return "the next start is only in " + ToText(*next).substr(0, kYearAndMonth);
    return {};
}

std::vector<std::string> FindOddDates(const OperationsPlan& plan, const ServerGameConfig& server, EpochTime now) {
    constexpr char kFile[] = "Content/Operations/Events.csv";
    const auto kindOf = [&](const PlannedEvent& event) {
        const Poly<LiveOpsEventContent> content = FindEventTemplate(server, event.templateId);
        const LiveOpsEventContent& ofItsKind = *content;
        return std::type_index(typeid(ofItsKind));
    };
    std::map<std::type_index, EpochTime> soonest;
    for (const PlannedEvent& event : plan.events)
        if (const auto time = event.schedule ? NextTime(*event.schedule, now) : std::nullopt) {
            const auto [first, isNew] = soonest.try_emplace(kindOf(event), *time);
            first->second = std::min(first->second, *time);
        }
    std::vector<std::string> found;
    const SpreadsheetTable table = ParseCsv(ReadGameFile(kFile), "Events", kFile);
    for (const SpreadsheetTable::Row& row : table.rows) {
        const PlannedEvent* const event = plan.events.Find(LiveOpsEventTemplateId(std::string(row.Cell(0))));
        if (!event || !event->schedule) continue;
        const bool isNextOfKind = NextTime(*event->schedule, now) == soonest[kindOf(*event)];
        std::string odd = DescribeOddSchedule(*event->schedule, now, isNextOfKind ? kMonth : kYear);
        if (!odd.empty() && isNextOfKind) odd += ", and until then players have no event of this kind";
        if (!odd.empty()) found.push_back(Format("{0}:{1}, {2}: {3}", kFile, row.line, event->templateId, odd));
    }
    return found;
}

// True if the group is for all players and never leaves its placement to another group.
static bool IsPermanentGroup(const OfferGroupInfoBase& group, EpochTime now) {
    const ActivableParams when = group.activableParams ? *group.activableParams : ActivableParams();
    const auto isEndless = [now](const RecurringCalendarSchedule& rounds) {
        const EpochTime start = ToTime(rounds.start);
        return start <= now && rounds.recurrence && !rounds.numRepeats &&
               Add(start, *rounds.recurrence) == Add(start, rounds.duration);
    };
    const auto isForAll = [](const auto& each) {
        return each.segments.IsEmpty() && each.additionalConditions.IsEmpty();
    };
    const auto* const calendar = when.schedule.As<RecurringCalendarSchedule>();
    const bool pauses = when.cooldown != ModelDuration() || when.maxActivations || when.maxConsumesPerActivation ||
                        when.maxTotalConsumes;
    return when.isEnabled && isForAll(when) && !pauses && (calendar ? isEndless(*calendar) : !when.schedule) &&
           std::ranges::any_of(group.offers, [&](const auto& offer) {
               return isForAll(*offer) && !offer->developerOnly && !offer->maxPurchasesPerPlayer &&
                      !offer->maxPurchasesPerOfferGroup && !offer->maxActivationsPerPlayer;
           });
}

static void FindHiddenGroups(const SharedGameConfig& config, EpochTime now, Mistakes& mistakes) {
    for (const auto& [placement, groups] : config.OfferGroupsByPlacement()) {
        if (config.globalOptions->IsBalancedOfferPlacement(placement)) continue; // groups take turns there
        const auto keeper =
            std::ranges::find_if(groups, [now](const auto& group) { return IsPermanentGroup(*group, now); });
        if (keeper == groups.end()) continue;
        const auto& when = (*keeper)->activableParams;
        const bool neverEnds = !when || (!when->schedule && !when->lifetime); // a player who has seen it keeps it
        for (auto group = neverEnds ? groups.begin() : keeper; group != groups.end(); ++group)
            if (group != keeper && (!(*group)->activableParams || (*group)->activableParams->isEnabled))
                mistakes.Note("OfferGroups", (*group)->groupId.AsText(),
                              Format("players don't see this group: {0} shows one group at a time, and {1} never ends. "
                                     "Put the offers into one group, or give each group a placement in ShopSections",
                                     placement, (*keeper)->groupId),
                              "Placement");
    }
}

void FindOddDates(const SharedGameConfig& config, EpochTime now, Mistakes& mistakes) {
    const auto check = [&](const char* table, const Text& row, const Poly<ScheduleBase>& schedule, const char* column,
                           ModelDuration longestPause) {
        const auto* const calendar = schedule.As<RecurringCalendarSchedule>();
        if (const std::string odd = calendar ? DescribeOddSchedule(*calendar, now, longestPause) : ""; !odd.empty())
            mistakes.Note(table, row, odd, column);
    };
    for (const ShopOfferGroupInfo& group : config.offerGroups)
        if (group.activableParams)
            check("OfferGroups", group.groupId.AsText(), group.activableParams->schedule, "ActivableParams.Schedule",
                  kYear);
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs)
        check("TournamentLeagueConfigs", Text(std::to_string(league.configId)), league.schedule, "Schedule", kMonth);
    FindHiddenGroups(config, now, mistakes);
}

} // namespace vettle
