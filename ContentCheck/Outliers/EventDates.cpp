#include "ContentCheck/Outliers/EventDates.h"

#include "ContentCheck/Mistakes.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {

static std::string WhatIsOdd(const RecurringCalendarSchedule& schedule, EpochTime now) {
    constexpr ModelDuration kLongest(std::chrono::days(366)); // that somebody plans ahead
    const auto next = schedule.NextAfter(now, {});
    if (const auto last = schedule.LatestStartedBy(now, {}); last && !next && last->reviewedUntil <= now)
        return "it is over, and never comes again: Schedule.Recurrence says how often it does";
    if (next && next->startsAt > now + kLongest) return Format("it begins only in {0}", schedule.start.year);
    return {};
}

std::vector<std::string> FindOddDates(const OperationsPlan& plan, EpochTime now) {
    constexpr char kFile[] = "Content/Operations/Events.csv";
    std::vector<std::string> found;
    const SpreadsheetTable table = ParseCsv(ReadGameFile(kFile), "Events", kFile);
    for (const SpreadsheetTable::Row& row : table.rows) {
        const PlannedEvent* const event = plan.events.Find(LiveOpsEventTemplateId(std::string(row.Cell(0))));
        const std::string odd = event && event->schedule ? WhatIsOdd(*event->schedule, now) : "";
        if (!odd.empty()) found.push_back(Format("{0}:{1}, {2}: {3}", kFile, row.line, event->templateId, odd));
    }
    return found;
}

void FindOddDates(const SharedGameConfig& config, EpochTime now, Mistakes& mistakes) {
    const auto check = [&](const char* table, const Text& row, const Poly<ScheduleBase>& schedule, const char* column) {
        const auto* const calendar = schedule.As<RecurringCalendarSchedule>();
        if (const std::string odd = calendar ? WhatIsOdd(*calendar, now) : ""; !odd.empty())
            mistakes.Note(table, row, odd, column);
    };
    for (const ShopOfferGroupInfo& group : config.offerGroups)
        if (group.activableParams)
            check("OfferGroups", group.groupId.AsText(), group.activableParams->schedule, "ActivableParams.Schedule");
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs)
        check("TournamentLeagueConfigs", Text(std::to_string(league.configId)), league.schedule, "Schedule");
}

} // namespace vettle
