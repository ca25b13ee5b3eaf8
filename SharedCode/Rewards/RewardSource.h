#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

enum class MailSourceKind : std::int32_t;
enum class ModuleUpgradeKind : std::int32_t;
struct ModuleSaveData;

// Where a gain or a price belongs in the analytics; it never changes what is granted. Made after the change it names.
struct RewardSource {
    enum class Kind { Game, Mail, Silent }; // mail counts as a gift; a silent source fills no field and logs a warning

    Text source{};
    Text location{};
    Text extraInfo{};
    std::optional<int> extraValue{};
    Kind kind = Kind::Game; // actions carry the other members only

    static void Describe(Record<RewardSource>& record);
};

inline const RewardSource EmptyRewardSource{.kind = RewardSource::Kind::Silent};
inline const RewardSource CheatRewardSource{.source = "cheats"};

RewardSource ModuleUpgradeRewardSource(ModuleUpgradeKind kind, const ModuleSaveData& module);
RewardSource MailRewardSource(MailSourceKind kind);
RewardSource MonthlySubscriptionRewardSource(std::optional<int> dayIndex); // without a day: the instant reward
// Of what came out of a case or a random blueprint that was granted for `initial`.
RewardSource PrintTokenCaseRewardSource(const RewardSource& initial);
RewardSource RandomBlueprintRewardSource(const RewardSource& initial);

} // namespace vettle
