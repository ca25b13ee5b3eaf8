#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/GameConfigBase.h"
#include "Platform/Records/References.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {

void ValidateRewards(GameConfigBase& tables, const SharedGameConfig& config, ConfigValidationResult& problems) {
    for (const ConfigEntry& entry : tables.Entries()) {
        const auto check = [&](const void* record, const std::string& key) {
            WalkPolymorphic(entry.record(), record, [&](const Polymorphic& found) {
                const auto* const reward = dynamic_cast<const PlayerReward*>(&found);
                const std::string missing = reward ? MissingIn(config, *reward) : "";
                if (!missing.empty()) problems.Error(entry.name, key, "a reward names a missing " + missing);
            });
        };
        if (entry.object) check(entry.object(tables), "");
        for (int i = 0; entry.library && i < entry.library(tables)->Count(); ++i) {
            const void* const row = entry.library(tables)->RowAt(i);
            check(row, KeyTextOf(entry.record(), row));
        }
    }
}

} // namespace vettle
