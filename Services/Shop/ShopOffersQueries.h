// What the shop asks about the offers of a section.
#pragma once

#include "Services/Offers/OfferInGroup.h"

namespace vettle {

class BackendClient;

inline const SectionId kCurrencySection{"Currency"}, kModuleFactorySection{"ModuleFactory"}, kBundlesSection{"Bundles"};

SectionId SectionThatSells(CurrenciesType type); // null for what is sold here and there

bool HasPurchasableOffer(const List<OfferPlacementId>& placements, const PlayerModel& player, bool mustBeFree = false);
std::vector<const ShopTab*> GetOfferTabs(const ShopSectionData& section, const PlayerModel& player);
// A section with one tab that shows no row of tabs.
const ShopTab* FindOnlyTab(const ShopSectionData& section, const PlayerModel& player);

// The player has opened it, or seen which offers are new there.
void MarkVisited(BackendClient& backend, const SectionTabId& id);
void MarkActivationsSeen(BackendClient& backend, const SectionTabId& id);

} // namespace vettle
