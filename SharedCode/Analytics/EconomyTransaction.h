#pragma once

#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"

namespace vettle {

struct PlayerModel;
struct RewardSource;

// A change of the player's possessions, as it is reported to analytics.
struct EconomyTransaction {
    Text itemId;
    ItemCategory category{};
    int amount = 0;               // negative if it was spent
    std::optional<int> balance{}; // after the change
    std::optional<Rarity> rarity{};
    std::optional<int> rank{};
};

PlayerEventEconomyTransaction MakeTransactionEvent(const EconomyTransaction& transaction, const RewardSource& source,
                                                   const ModelLog& log);
void ReportTransaction(PlayerModel& player, const EconomyTransaction& transaction, const RewardSource& source,
                       AnalyticsDispatch dispatch = AnalyticsDispatch::Stream);

} // namespace vettle
