#pragma once

#include "Services/StaticData/LookData.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct RewardStaticDataLocator {
    virtual ~RewardStaticDataLocator() = default;
    virtual const CurrencyStaticData* Locate(const PlayerReward& reward) const = 0;
};

// Finds the static data of one reward class. Returns null if the reward's event is over.
template <std::derived_from<PlayerReward> Reward> struct IRewardStaticDataLocatorAdapter : RewardStaticDataLocator {
    virtual const CurrencyStaticData* GetStaticData(const Reward& reward) const = 0;
    const CurrencyStaticData* Locate(const PlayerReward& reward) const final {
        return GetStaticData(static_cast<const Reward&>(reward));
    }
};

} // namespace vettle
