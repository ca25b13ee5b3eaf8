#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

// How keys, points and tickets of events look, unless the event's own screens register something better.
class EventRewardsResourceProvider : public ResourceProvider<>,
                                     public IRewardStaticDataLocatorAdapter<TLEChestKeyReward>,
                                     public IRewardStaticDataLocatorAdapter<TLEDayByDayXPReward>,
                                     public IRewardStaticDataLocatorAdapter<BossFightTicketReward> {
public:
    const CurrencyStaticData* GetStaticData(const TLEChestKeyReward&) const override { return &*_chestKey; }
    const CurrencyStaticData* GetStaticData(const TLEDayByDayXPReward&) const override { return &*_points; }
    const CurrencyStaticData* GetStaticData(const BossFightTicketReward&) const override { return &*_ticket; }

private:
    Resource<CurrencyStaticData> _chestKey{this, "CurrencyStaticData/TLEChestKey"};
    Resource<CurrencyStaticData> _points{this, "CurrencyStaticData/DayByDayXP"};
    Resource<CurrencyStaticData> _ticket{this, "CurrencyStaticData/BossFightTicket"};
};

} // namespace vettle
