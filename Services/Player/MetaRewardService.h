#pragma once

#include "Platform/Records/TypeOf.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

struct MetaResourceBase;

// Finds the sprite and name of every reward that is displayed like a currency: currencies, experience, event keys and
// tickets. Each reward class has one adapter, registered by the feature that owns its resources.
class MetaRewardService : public Service, public IResourceUser {
public:
    // Replaces an earlier adapter of the same reward class. The adapter must live until `Release`.
    template <class Reward> void Register(const IRewardStaticDataLocatorAdapter<Reward>& adapter) {
        Register(typeid(Reward), adapter);
    }

    // Return null if the reward's event is over. Throw if the reward class has no adapter.
    const CurrencyStaticData* GetStaticDataByMetaReward(const ICurrencyStaticDataLinkedReward& reward) const;
    const CurrencyStaticData* GetStaticDataByResource(const MetaResourceBase& resource) const;

    template <class Adapter> const Adapter& GetAdapter() const {
        for (const auto& [kind, adapter] : _adapters)
            if (const auto* const found = dynamic_cast<const Adapter*>(adapter)) return *found;
        throw std::invalid_argument("Cant find registered adapter of type " + TypeName<Adapter>());
    }

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override { _adapters.clear(); }

private:
    void Register(std::type_index kind, const RewardStaticDataLocator& adapter);

    std::vector<std::pair<std::type_index, const RewardStaticDataLocator*>> _adapters; // in order of registration
};

} // namespace vettle
