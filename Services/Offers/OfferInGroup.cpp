#include "Services/Offers/OfferInGroup.h"

#include "Platform/Values/Format.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool IsOfferAvailable(const OfferInGroup& shown, const PlayerModel& player) {
    if (!shown || !player.offerGroups) return false;
    const OfferStatus status = player.offerGroups->StatusOf(*shown.group, *shown.offer, player);
    return status.isActive && (status.isPurchasable || !shown.group->hideSoldOutOffers);
}

std::vector<const ShopOfferGroupInfo*> ActiveOfferGroups(const PlayerModel& player) {
    std::vector<const ShopOfferGroupInfo*> active;
    if (!player.offerGroups) return active;
    for (const ConfigPtr<OfferGroupInfoBase>& group : player.offerGroups->ActiveGroups(player))
        if (const auto* shown = dynamic_cast<const ShopOfferGroupInfo*>(group.Get())) active.push_back(shown);
    return active;
}

bool IsFreeOffer(const ShopOfferInfo& offer) { return offer.metaResourcePrice && offer.metaResourcePrice->IsFree(); }

std::vector<OfferInGroup> AvailableOffers(const ShopOfferGroupInfo& group, const PlayerModel& player) {
    std::vector<OfferInGroup> available;
    for (const ConfigRef<OfferInfoBase>& offer : group.offers) {
        const OfferInGroup shown{dynamic_cast<const ShopOfferInfo*>(offer.Get()), &group};
        if (IsOfferAvailable(shown, player)) available.push_back(shown);
    }
    return available;
}

const OfferPlacementId& GetOfferPlacementId(const SharedGameConfig& config, const ShopOfferInfo& offer) {
    for (const ShopOfferGroupInfo& group : config.offerGroups)
        if (HasItem(group.offers, &offer, &ConfigRef<OfferInfoBase>::Get)) return group.placement;
    throw std::runtime_error(Format("Couldn't find a group for offer {0}", offer.offerId));
}

SectionTabId GetPlacementOfferInfo(const SharedGameConfig& config, const ShopOfferInfo& offer) {
    const OfferPlacementId& placement = GetOfferPlacementId(config, offer);
    if (placement.IsNull())
        throw std::runtime_error(Format("Couldn't find a placementId for offer {0}", offer.offerId));
    for (const ShopSectionData& section : config.shopSections)
        for (const Owned<ShopTab>& tab : section.tabs)
            if (tab && tab->ContainsPlacement(placement)) return {section.section, tab->tabId};
    return {};
}

RewardSource OfferRewardSource(const ShopOfferInfo& offer, Text location) {
    return {.source = "hc_exchange", .location = std::move(location), .extraInfo = offer.offerId.AsText()};
}

RewardSource ShopRewardSource(const SharedGameConfig& config, const ShopOfferInfo& offer) {
    const SectionTabId place = GetPlacementOfferInfo(config, offer);
    return OfferRewardSource(offer, Text(place.section.String() + "_" + place.shopTab.String()));
}

Text NotEnoughLocation(const MetaResourceBase& missing) { return Text("not_enough_" + missing.GetAnalyticsId()); }

} // namespace vettle
