#pragma once

#include "Platform/Records/TypeOf.h"
#include "Services/Player/RewardStaticDataLocator.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

struct MetaResourceBase;

// Finds how something looks that is shown like a currency: experience, the keys and tickets of events. Each kind of
// reward has an adapter that knows; the features that own one register it when they get their resources.
class MetaRewardService : public Service, public IResourceUser {
public:
    // The next one for the same kind takes its place. The adapter lives until `Release`.
    template <class Reward> void Register(const IRewardStaticDataLocatorAdapter<Reward>& adapter) {
        Register(typeid(Reward), adapter);
    }

    // Null when the event that the reward belongs to is over. Refuses a kind that has no adapter.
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

    std::vector<std::pair<std::type_index, const RewardStaticDataLocator*>> _adapters; // as they were registered
};

} // namespace vettle
