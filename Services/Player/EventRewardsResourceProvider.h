#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

// Sprites and names of event keys, points and tickets. A running event brings its own; the ones here are the fallback.
class EventRewardsResourceProvider : public ResourceProvider<>,
                                     public IRewardStaticDataLocatorAdapter<TLEChestKeyReward>,
                                     public IRewardStaticDataLocatorAdapter<TLEDayByDayXPReward>,
                                     public IRewardStaticDataLocatorAdapter<BossFightTicketReward> {
public:
    // Returns null if no running event has the reward.
    std::function<const CurrencyStaticData*(const PlayerReward&)> findEventLook;

    const CurrencyStaticData* GetStaticData(const TLEChestKeyReward& key) const override {
        return Find(key, _chestKey);
    }
    const CurrencyStaticData* GetStaticData(const TLEDayByDayXPReward& points) const override {
        return Find(points, _points);
    }
    const CurrencyStaticData* GetStaticData(const BossFightTicketReward& ticket) const override {
        return Find(ticket, _ticket);
    }

private:
    const CurrencyStaticData* Find(const PlayerReward& reward, const Resource<CurrencyStaticData>& fallback) const {
        const CurrencyStaticData* const own = findEventLook ? findEventLook(reward) : nullptr;
        return own ? own : &*fallback;
    }

    Resource<CurrencyStaticData> _chestKey{this, "CurrencyStaticData/TLEChestKey"};
    Resource<CurrencyStaticData> _points{this, "CurrencyStaticData/DayByDayXP"};
    Resource<CurrencyStaticData> _ticket{this, "CurrencyStaticData/BossFightTicket"};
};

} // namespace vettle
