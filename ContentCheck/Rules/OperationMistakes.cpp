#include "ContentCheck/Rules/OperationMistakes.h"

#include "ContentCheck/ContentCheck.h"
#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Outliers/EventDates.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "ContentCheck/Rules/TextMistakes.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/JsonPlaces.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Server/EventOverlaps.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {
namespace {

std::optional<ModelDuration> PlannedLengthOf(const LiveOpsEventTemplateId& event, const OperationsPlan& plan) {
    const PlannedEvent* const planned = plan.events.Find(event);
    if (!planned || !planned->schedule) return std::nullopt;
    const EpochTime start = ToTime(planned->schedule->start);
    return Add(start, planned->schedule->duration) - start;
}

// A chapter that opens after the end of the event is never played.
void CheckChapters(const ServerGameConfig& events, const OperationsPlan& plan, Mistakes& mistakes) {
    for (const auto& event : events.dayByDayTemplates) {
        const DayByDayEventContent& week = *event.content;
        const ModelDuration length = PlannedLengthOf(event.templateId, plan).value_or(week.userRelativeEventDuration);
        const ModelDuration last = week.chapterUnlockInterval * (week.chapters.Size() - 1);
        const auto inDays = [](ModelDuration span) {
            return ToPlainText(std::round(span.ToSeconds() / 86'400 * 10) / 10);
        };
        if (length > ModelDuration() && last >= length)
            mistakes.Add("DayByDayTemplates", event.templateId.AsText(),
                         Format("the last chapter opens after {0} days, but the event ends after {1}", inDays(last),
                                inDays(length)),
                         "ChapterUnlockInterval");
    }
}

// Players can't reach a stage that needs more points than all missions give, unless offers sell points.
void CheckPointsOfSeasons(const ServerGameConfig& events, const OperationsPlan& plan, Mistakes& mistakes) {
    for (const auto& event : events.seasonPassTemplates) {
        const SeasonPassEventContent& season = *event.content;
        const auto length = PlannedLengthOf(event.templateId, plan);
        // the season never begins, or its interval is reported elsewhere
        if (!length || season.missionResetIntervalSeconds < 1) continue;
        int asked = 0, given = 0;
        for (const auto& chapter : season.chapters)
            for (const auto& stage : chapter->stages) asked += stage->pointsToComplete;
        for (const auto& pool : season.missionPools) {
            int points = 0;
            for (const auto& mission : pool->tasks) points += mission->rewardPointsAmount;
            given = std::max(given, points);
        }
        given *= static_cast<int>(std::ceil(length->ToSeconds() / season.missionResetIntervalSeconds));
        if (asked > given)
            mistakes.Note(
                "SeasonPassTemplates", event.templateId.AsText(),
                Format("all stages together need {0} points, but all missions together give {1}", asked, given),
                "Chapters[].Stages[].PointsToComplete");
    }
}

void CheckMails(const OperationsPlan& plan, ContentReport& report) {
    std::map<int, std::string> gifts; // mail ids by day
    for (const PlannedMail& mail : plan.mails) {
        const std::string id = std::to_string(mail.mailId);
        const bool hasTitle = !mail.title.localizations.IsEmpty(), hasText = !mail.body.localizations.IsEmpty();
        if (mail.day) gifts[*mail.day] = id;
        if (hasTitle && hasText) continue;
        if (hasTitle || hasText)
            report.problems.push_back(PlaceOfRow("Operations", "Mails", id) + ": the title or the text is missing");
        else if (!mail.day) // a daily gift needs no text
            report.problems.push_back(PlaceOfRow("Operations", "Mails", id) + ": the title and the text are missing");
    }
    for (int last = -1; const auto& [day, mail] : gifts)
        if (const int missing = std::exchange(last, day) + 1; missing < day)
            report.notes.push_back(PlaceOfRow("Operations", "Mails", mail) +
                                   Format(": this is the gift for day {0}, but day {1} has none", day, missing));
}

} // namespace

void CheckOperations(const GameConfigs& configs, const OperationsPlan& plan, ConfigValidationResult& tables,
                     ContentReport& report) {
    const EpochTime now(std::chrono::floor<std::chrono::milliseconds>(SystemClock().UtcNow()));
    std::ranges::move(FindOddDates(plan, *configs.server, now), std::back_inserter(report.notes));
    Mistakes mistakes(tables);
    FindOddDates(*configs.shared, now, mistakes);
    CheckChapters(*configs.server, plan, mistakes);
    CheckPointsOfSeasons(*configs.server, plan, mistakes);
    report.Add(mistakes);
    CheckTextsOfRows("Config", *configs.server, *configs.shared, report);
    CheckTextsOfRows("Operations", plan, *configs.shared, report);
    CheckMails(plan, report);
    for (const EventOverlap& overlap : FindOverlaps(plan, *configs.server, now))
        (overlap.isHarmful ? report.problems : report.notes)
            .push_back("Content/Operations/Events.csv: " + overlap.ToString());
    VisitRows(plan, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        for (const JsonPlace& place : ReadJsonPlaces(WriteJson(entry.record(), row))) try {
                CheckNumber(place);
            } catch (const std::exception& problem) {
                report.problems.push_back(
                    Format("{0}, {1}: {2}", PlaceOfRow("Operations", entry.name, key), place.path, problem.what()));
            }
    });
    VisitRows(*configs.server, [&](const ConfigEntry& entry, const void*, const std::string& key) {
        if (entry.name.ends_with("Templates") && !plan.events.ContainsKey(LiveOpsEventTemplateId(key)))
            report.notes.push_back(Format(
                "Content/Operations/Events.csv: no line for {0} of {1}, so this event never begins", key, entry.name));
    });
}

} // namespace vettle
