#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "Services/StaticData/LookData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

// Sprites and names of the currencies and of experience. Loaded at launch and never released.
class CurrenciesResourceProvider : public ResourceProvider<>,
                                   public IRewardStaticDataLocatorAdapter<CurrencyReward>,
                                   public IRewardStaticDataLocatorAdapter<PlayerExperienceReward> {
public:
    // Returns null for a currency that no screen shows.
    const StandaloneCurrencyStaticData* GetStaticData(CurrenciesType type) const;
    const CurrencyStaticData* GetStaticData(const CurrencyReward& reward) const override;
    const CurrencyStaticData* GetStaticData(const PlayerExperienceReward& reward) const override;

private:
    ResourceTable<StandaloneCurrencyStaticData> _looks{this};
};

} // namespace vettle
