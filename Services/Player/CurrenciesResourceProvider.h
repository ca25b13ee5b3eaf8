#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "Services/StaticData/LookData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

// How currencies and experience look: loaded at launch and kept.
class CurrenciesResourceProvider : public ResourceProvider<>,
                                   public IRewardStaticDataLocatorAdapter<CurrencyReward>,
                                   public IRewardStaticDataLocatorAdapter<PlayerExperienceReward> {
public:
    // Null for a currency that no screen shows.
    const StandaloneCurrencyStaticData* GetStaticData(CurrenciesType type) const;
    const CurrencyStaticData* GetStaticData(const CurrencyReward& reward) const override;
    const CurrencyStaticData* GetStaticData(const PlayerExperienceReward& reward) const override;

private:
    ResourceTable<StandaloneCurrencyStaticData> _looks{this};
};

} // namespace vettle
