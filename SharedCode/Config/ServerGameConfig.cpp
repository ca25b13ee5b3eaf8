#include "SharedCode/Config/ServerGameConfig.h"

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Record.h"

namespace vettle {

static constexpr ConfigEntry kServerEntries[]{
    Entry<&ServerGameConfig::playerExperiments>("PlayerExperiments", "DefaultSource"),
    Entry<&ServerGameConfig::seasonPassTemplates>("SeasonPassTemplates", "EventsSource"),
    Entry<&ServerGameConfig::tleChestsTemplates>("TLEChestsTemplates", "EventsSource"),
    Entry<&ServerGameConfig::dayByDayTemplates>("DayByDayTemplates", "EventsSource"),
    Entry<&ServerGameConfig::bossFightTemplates>("BossFightTemplates", "EventsSource"),
    Entry<&ServerGameConfig::rollingOffersTemplates>("RollingOffersTemplates", "EventsSource"),
};

ServerGameConfig::ServerGameConfig() = default;
ServerGameConfig::~ServerGameConfig() = default;

std::span<const ConfigEntry> ServerGameConfig::AllEntries() { return kServerEntries; }

void ServerGameConfig::Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const {
    const auto validateIn = [&](std::string_view entry, const auto& templates) {
        for (const auto& row : templates) {
            ConfigValidationResult found; // these messages name the class of the content, not the row
            if (row.content) row.content->Validate(found, config);
            for (const ValidationMessage& message : found.messages)
                if (message.level == ConfigLogLevel::Error)
                    problems.Error(entry, row.templateId, message.message, message.columnHint);
                else
                    problems.Warning(entry, row.templateId, message.message, message.columnHint);
        }
    };
    validateIn("SeasonPassTemplates", seasonPassTemplates);
    validateIn("TLEChestsTemplates", tleChestsTemplates);
    validateIn("DayByDayTemplates", dayByDayTemplates);
    validateIn("BossFightTemplates", bossFightTemplates);
    validateIn("RollingOffersTemplates", rollingOffersTemplates);
}

void ExperimentVariant::Describe(Record<ExperimentVariant>& record) {
    record.Member(1, "VariantId", &ExperimentVariant::variantId);
    record.Member(2, "AnalyticsId", &ExperimentVariant::analyticsId);
}

void PlayerExperimentInfo::Describe(Record<PlayerExperimentInfo>& record) {
    record.Member(1, "ExperimentId", &PlayerExperimentInfo::experimentId);
    record.Member(2, "DisplayName", &PlayerExperimentInfo::displayName);
    record.Member(3, "Variants", &PlayerExperimentInfo::variants);
    record.Key(&PlayerExperimentInfo::experimentId);
}

} // namespace vettle
