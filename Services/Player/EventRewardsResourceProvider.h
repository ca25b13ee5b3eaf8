#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

// How keys, points and tickets of events look. Each event has its own; these are for one that doesn't run.
class EventRewardsResourceProvider : public ResourceProvider<>,
                                     public IRewardStaticDataLocatorAdapter<TLEChestKeyReward>,
                                     public IRewardStaticDataLocatorAdapter<TLEDayByDayXPReward>,
                                     public IRewardStaticDataLocatorAdapter<BossFightTicketReward> {
public:
    std::function<const CurrencyStaticData*(const PlayerReward&)> findOwn; // null: no event that runs has it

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
    const CurrencyStaticData* Find(const PlayerReward& reward, const Resource<CurrencyStaticData>& usual) const {
        const CurrencyStaticData* const own = findOwn ? findOwn(reward) : nullptr;
        return own ? own : &*usual;
    }

    Resource<CurrencyStaticData> _chestKey{this, "CurrencyStaticData/TLEChestKey"};
    Resource<CurrencyStaticData> _points{this, "CurrencyStaticData/DayByDayXP"};
    Resource<CurrencyStaticData> _ticket{this, "CurrencyStaticData/BossFightTicket"};
};

} // namespace vettle
