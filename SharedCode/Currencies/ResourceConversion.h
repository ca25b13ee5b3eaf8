#pragma once

#include "Platform/Values/Owned.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

struct MetaResourceBase;
struct PlayerModel;

// The price for the missing amount of a resource. Amounts can exceed every possible balance.
struct ResourceConversion {
    Poly<MetaResourceBase> spend;
    std::int64_t spendAmount = 0;
    Poly<MetaResourceBase> grant;
    std::int64_t grantAmount = 0; // 0 if the player has enough
    RewardSource source;
};

// None if the resource can't be bought. Uses the rate in the configuration if there is one. Keys of a chest event also
// have their own price.
std::optional<ResourceConversion> ResolveConversion(const Poly<MetaResourceBase>& requested, int requiredAmount,
                                                    const PlayerModel& player);

} // namespace vettle
