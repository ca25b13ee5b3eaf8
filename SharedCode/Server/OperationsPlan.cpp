#include "SharedCode/Server/OperationsPlan.h"

#include "Platform/Model/ConfigBuild/ConfigBuild.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Config/Parsing/GameCells.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Server/EventKinds.h"

namespace vettle {

static constexpr ConfigEntry kEntries[]{
    Entry<&OperationsPlan::events>("Events", "DefaultSource"),
    Entry<&OperationsPlan::mails>("Mails", "DefaultSource"),
};

OperationsPlan::OperationsPlan() = default;
OperationsPlan::~OperationsPlan() = default;
std::span<const ConfigEntry> OperationsPlan::Entries() const { return kEntries; }

std::shared_ptr<const OperationsPlan> ReadOperationsPlan(const SourceFetcherProvider& tables,
                                                         const SharedGameConfig& config,
                                                         const ServerGameConfig& server) {
    auto plan = std::make_shared<OperationsPlan>();
    ConfigValidationResult problems;
    ConfigBuild(GameCells(), problems)
        .Build(*plan, VettleGameConfigBuildParameters::CreateWithCsvFileSources(), tables);
    config.ResolveReferencesIn(*plan, problems);
    ValidateRecords(*plan, config, problems);
    for (const PlannedEvent& event : plan->events)
        if (!FindEventTemplate(server, event.templateId))
            problems.Error("Events", event.templateId, "there is no such template");
    for (const PlannedMail& mail : plan->mails)
        if (mail.day && !NamesOf(DailyMailGiftType()).Find(*mail.day))
            problems.Error("Mails", mail.mailId,
                           Format("days go from 0 to {0}", static_cast<int>(ValuesOf<DailyMailGiftType>().back())),
                           "Day");
    if (problems.ErrorCount() > 0)
        throw std::runtime_error("the plan of events and mails has errors:\n" + ListErrors(problems));
    return plan;
}

void PlannedEvent::Describe(Record<PlannedEvent>& record) {
    record.Member(1, "TemplateId", &PlannedEvent::templateId);
    record.Member(2, "Schedule", &PlannedEvent::schedule);
    record.Member(3, "Segments", &PlannedEvent::segments);
    record.Key(&PlannedEvent::templateId);
}

void PlannedMail::Describe(Record<PlannedMail>& record) {
    record.Member(1, "MailId", &PlannedMail::mailId);
    record.Member(2, "Day", &PlannedMail::day);
    record.Member(3, "Title", &PlannedMail::title);
    record.Member(4, "Body", &PlannedMail::body);
    record.Member(5, "Attachments", &PlannedMail::attachments);
    record.Member(6, "Segments", &PlannedMail::segments);
    record.Member(7, "ShowRewardScreen", &PlannedMail::showRewardScreen);
    record.Key(&PlannedMail::mailId);
}

} // namespace vettle
