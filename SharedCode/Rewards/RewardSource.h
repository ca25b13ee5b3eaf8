#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

enum class MailSourceKind : std::int32_t;
enum class ModuleUpgradeKind : std::int32_t;
struct ModuleSaveData;

// Names the reason for a gain or a payment in the analytics. It never changes what is granted. Create it after the
// change that it describes.
struct RewardSource {
    enum class Kind { Game, Mail, Silent }; // `Mail` marks a gift; `Silent` fills no field and logs a warning

    Text source{};
    Text location{};
    Text extraInfo{};
    std::optional<int> extraValue{};
    Kind kind = Kind::Game; // not part of saved actions

    static void Describe(Record<RewardSource>& record);
};

inline const RewardSource EmptyRewardSource{.kind = RewardSource::Kind::Silent};
inline const RewardSource CheatRewardSource{.source = "cheats"};

RewardSource ModuleUpgradeRewardSource(ModuleUpgradeKind kind, const ModuleSaveData& module);
RewardSource MailRewardSource(MailSourceKind kind);
RewardSource MonthlySubscriptionRewardSource(std::optional<int> dayIndex); // without a day: the instant reward
// The sources of rewards that came out of a case or a random blueprint. `initial` is the source of the case or the
// random blueprint.
RewardSource PrintTokenCaseRewardSource(const RewardSource& initial);
RewardSource RandomBlueprintRewardSource(const RewardSource& initial);

} // namespace vettle
