#include "SharedCode/Currencies/ResourceConversion.h"

#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

std::optional<ResourceConversion> ResolveConversion(const Poly<MetaResourceBase>& requested, int requiredAmount,
                                                    const PlayerModel& player) {
    const std::int64_t missing = std::max<std::int64_t>(0, std::int64_t{requiredAmount} - requested->GetOwned(player));
    const auto bought = [&](Poly<MetaResourceBase> spend, std::int64_t price, const std::string& name) {
        return ResourceConversion{std::move(spend),
                                  missing * price,
                                  requested,
                                  missing,
                                  {.source = "hc_exchange", .location = "not_enough_" + name}};
    };
    for (const ResourceConversionConfig& row : player.Config().resourceConversions)
        if (*row.received == *requested) return bought(row.spent, row.rate, requested->GetAnalyticsId());

    const auto* key = requested.As<TLEChestKeyMetaResource>();
    const TLEChestEventModel* event = key ? FindChestEvent(player, key->keyId) : nullptr;
    if (!event) return {};
    return bought(CurrencyMetaResource(CurrenciesType::Vuvo), event->GetBuyPriceInVuvo(1),
                  "TLEKey_" + key->keyId.String());
}

} // namespace vettle
