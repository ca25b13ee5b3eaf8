#include "Services/Player/MetaRewardService.h"

#include "Platform/Records/Families.h"
#include "Services/Player/CurrenciesResourceProvider.h"
#include "Services/Player/EventRewardsResourceProvider.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

static std::string GetKindName(const PlayerReward& reward) {
    const CodedClass* const kind = FamilyOf<PlayerReward>().ClassOf(reward);
    return kind ? kind->table().name : typeid(reward).name();
}

void MetaRewardService::Retain(IAssetResourceContainer& resourceContainer) {
    const auto* const currencies = resourceContainer.GetResourceProvider<CurrenciesResourceProvider>();
    if (currencies) {
        Register<CurrencyReward>(*currencies);
        Register<PlayerExperienceReward>(*currencies);
    }
    if (const auto* const events = resourceContainer.GetResourceProvider<EventRewardsResourceProvider>()) {
        Register<TLEChestKeyReward>(*events);
        Register<TLEDayByDayXPReward>(*events);
        Register<BossFightTicketReward>(*events);
    }
}

void MetaRewardService::Register(std::type_index kind, const RewardStaticDataLocator& adapter) {
    const auto found = std::ranges::find(_adapters, kind, [](const auto& entry) { return entry.first; });
    if (found != _adapters.end())
        found->second = &adapter;
    else
        _adapters.emplace_back(kind, &adapter);
}

const CurrencyStaticData*
MetaRewardService::GetStaticDataByMetaReward(const ICurrencyStaticDataLinkedReward& reward) const {
    const std::type_index kind = typeid(reward);
    const auto found = std::ranges::find(_adapters, kind, [](const auto& entry) { return entry.first; });
    if (found == _adapters.end())
        throw std::invalid_argument("No static-data adapter registered for reward type " + GetKindName(reward));
    return found->second->Locate(reward);
}

const CurrencyStaticData* MetaRewardService::GetStaticDataByResource(const MetaResourceBase& resource) const {
    const Poly<PlayerReward> granted = resource.CreateGrantReward(0);
    if (const auto* const linked = granted.As<ICurrencyStaticDataLinkedReward>())
        return GetStaticDataByMetaReward(*linked);
    throw std::invalid_argument("Resource '" + resource.GetAnalyticsId() + "' grants '" +
                                (granted.IsNull() ? "" : GetKindName(*granted)) +
                                "', which is not ICurrencyStaticDataLinkedReward; no currency static data can be "
                                "located for it.");
}

} // namespace vettle
