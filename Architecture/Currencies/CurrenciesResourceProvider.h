#pragma once

#include "Architecture/Assets/IAssetResourceContainer.h"
#include "Architecture/Rewards/RewardStaticDataLocator.h"
#include "Platform/Engine/Core/Asset.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

// How currencies and experience look: loaded at launch and kept.
class CurrenciesResourceProvider : public IResourceProvider,
                                   public IRewardStaticDataLocatorAdapter<CurrencyReward>,
                                   public IRewardStaticDataLocatorAdapter<PlayerExperienceReward> {
public:
    Task<> LoadAsync(AssetLoaderService& assetLoader) override;

    // Null for a currency that no screen shows.
    const StandaloneCurrencyStaticData* GetStaticData(CurrenciesType type) const;
    const CurrencyStaticData* GetStaticData(const CurrencyReward& reward) const override;
    const CurrencyStaticData* GetStaticData(const PlayerExperienceReward& reward) const override;

private:
    std::map<CurrenciesType, AssetReference<StandaloneCurrencyStaticData>> _staticData;
};

} // namespace vettle
