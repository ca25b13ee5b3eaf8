#pragma once

#include "Platform/Values/Owned.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

struct MetaResourceBase;
struct PlayerModel;

// What the missing amount of a resource costs. Amounts may be too large for anybody to own.
struct ResourceConversion {
    Poly<MetaResourceBase> spend;
    std::int64_t spendAmount = 0;
    Poly<MetaResourceBase> grant;
    std::int64_t grantAmount = 0; // 0 if the player has enough
    RewardSource source;
};

// None if the resource can't be bought. The configuration's rates come first; keys of a chest event have a price of
// their own.
std::optional<ResourceConversion> ResolveConversion(const Poly<MetaResourceBase>& requested, int requiredAmount,
                                                    PlayerModel& player);

} // namespace vettle
