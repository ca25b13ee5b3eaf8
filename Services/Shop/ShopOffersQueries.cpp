#include "Services/Shop/ShopOffersQueries.h"

#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Shop/ShopActions.h"

namespace vettle {

SectionId FindSellingSection(CurrenciesType type) {
    if (type == CurrenciesType::Vettle || type == CurrenciesType::Vuvo) return kCurrencySection;
    return type == CurrenciesType::Didivar ? kBundlesSection : SectionId();
}

OfferId FindPackOf(CurrenciesType type, const PlayerModel& player) {
    const auto isPack = [&](const OfferInGroup& each) {
        const auto& rewards = each.offer->rewards;
        const auto* const currency = rewards.Size() == 1 ? rewards[0].As<CurrencyReward>() : nullptr;
        return currency && currency->type == type &&
               GetPlacementOfferInfo(player.Config(), *each.offer).section == FindSellingSection(type);
    };
    for (const ShopOfferGroupInfo* const group : ActiveOfferGroups(player)) {
        const auto offers = AvailableOffers(*group, player);
        const auto found = std::ranges::find_if(offers, isPack);
        if (found != offers.end()) return found->offer->offerId;
    }
    return {};
}

bool HasPurchasableOffer(const List<OfferPlacementId>& placements, const PlayerModel& player, bool mustBeFree) {
    if (placements.IsEmpty()) return false;
    for (const ShopOfferGroupInfo* const group : ActiveOfferGroups(player)) {
        if (!placements.Contains(group->placement)) continue;
        for (const OfferInGroup& offer : AvailableOffers(*group, player))
            if (player.offerGroups->StatusOf(*group, *offer.offer, player).isPurchasable &&
                (!mustBeFree || IsFreeOffer(*offer.offer)))
                return true;
    }
    return false;
}

std::vector<const ShopTab*> GetOfferTabs(const ShopSectionData& section, const PlayerModel& player) {
    std::vector<const ShopTab*> tabs;
    for (const Owned<ShopTab>& tab : section.tabs)
        if (tab && HasPurchasableOffer(tab->placementIds, player)) tabs.push_back(&*tab);
    return tabs;
}

const ShopTab* FindOnlyTab(const ShopSectionData& section, const PlayerModel& player) {
    const std::vector<const ShopTab*> tabs = GetOfferTabs(section, player);
    return section.hideTabListForOneTab && tabs.size() == 1 ? tabs.front() : nullptr;
}

void MarkVisited(BackendClient& backend, const SectionTabId& id) {
    if (!backend.Player().Notifications().visitedShopPlacements.Contains(id))
        (void)backend.ExecuteAction(SetShopTabVisitedAction(id));
}

void MarkActivationsSeen(BackendClient& backend, const SectionTabId& id) {
    if (backend.Player().Notifications().unseenActivationTabs.Contains(id))
        (void)backend.ExecuteAction(SetShopTabActivationsSeenAction(id));
}

} // namespace vettle
