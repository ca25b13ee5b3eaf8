#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

// How keys, points and tickets of events look. Each machine has keys of its own.
class EventRewardsResourceProvider : public ResourceProvider<>,
                                     public IRewardStaticDataLocatorAdapter<TLEChestKeyReward>,
                                     public IRewardStaticDataLocatorAdapter<TLEDayByDayXPReward>,
                                     public IRewardStaticDataLocatorAdapter<BossFightTicketReward> {
public:
    std::function<const CurrencyStaticData*(const Text& keyId)> findKey; // of an event that runs. Null: none has it

    const CurrencyStaticData* GetStaticData(const TLEChestKeyReward& key) const override {
        const CurrencyStaticData* const own = findKey ? findKey(key.keyId) : nullptr;
        return own ? own : &*_chestKey;
    }
    const CurrencyStaticData* GetStaticData(const TLEDayByDayXPReward&) const override { return &*_points; }
    const CurrencyStaticData* GetStaticData(const BossFightTicketReward&) const override { return &*_ticket; }

private:
    Resource<CurrencyStaticData> _chestKey{this, "CurrencyStaticData/TLEChestKey"};
    Resource<CurrencyStaticData> _points{this, "CurrencyStaticData/DayByDayXP"};
    Resource<CurrencyStaticData> _ticket{this, "CurrencyStaticData/BossFightTicket"};
};

} // namespace vettle
