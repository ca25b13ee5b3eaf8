#include "SharedCode/Rewards/RewardSource.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"

namespace vettle {

RewardSource ModuleUpgradeRewardSource(ModuleUpgradeKind kind, const ModuleSaveData& module) {
    const bool isLevelUp = kind == ModuleUpgradeKind::LevelUp;
    return {.source = isLevelUp ? "upgrade_module" : "rank_upgrade",
            .extraInfo = module.sharedData->templateId.AsText(),
            .extraValue = 1 + (isLevelUp ? module.level : module.rank)}; // players see levels and ranks from 1
}

RewardSource MailRewardSource(MailSourceKind kind) {
    return {.source = "mail", .extraInfo = ToName(kind), .kind = RewardSource::Kind::Mail};
}

RewardSource MonthlySubscriptionRewardSource(std::optional<int> dayIndex) {
    return {.source = "monthly_pass", .extraInfo = dayIndex ? "daily" : "instant", .extraValue = dayIndex};
}

RewardSource PrintTokenCaseRewardSource(const RewardSource& initial) {
    return {.source = "key_box",
            .location = initial.location,
            .extraInfo = initial.source,
            .extraValue = initial.extraValue};
}

RewardSource RandomBlueprintRewardSource(const RewardSource& initial) {
    return {.source = initial.source.String() + "_randomBlueprint",
            .location = initial.location,
            .extraInfo = initial.extraInfo,
            .extraValue = initial.extraValue};
}

void RewardSource::Describe(Record<RewardSource>& record) {
    record.Name("MetaRewardAnalyticsSource");
    record.Member(1, "Source", &RewardSource::source);
    record.Member(2, "Location", &RewardSource::location);
    record.Member(3, "ExtraInfo", &RewardSource::extraInfo);
    record.Member(4, "ExtraValue", &RewardSource::extraValue);
}

} // namespace vettle
