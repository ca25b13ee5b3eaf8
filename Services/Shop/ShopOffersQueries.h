// Queries about the offers in a section of the shop.
#pragma once

#include "Services/Offers/OfferInGroup.h"

namespace vettle {

class BackendClient;

inline const SectionId kCurrencySection{"Currency"}, kModuleFactorySection{"ModuleFactory"}, kBundlesSection{"Bundles"};

SectionId FindSellingSection(CurrenciesType type); // null: no particular section sells it
// Returns the first offer that contains only this currency. Null: none.
OfferId FindPackOf(CurrenciesType type, const PlayerModel& player);

bool HasPurchasableOffer(const List<OfferPlacementId>& placements, const PlayerModel& player, bool mustBeFree = false);
std::vector<const ShopTab*> GetOfferTabs(const ShopSectionData& section, const PlayerModel& player);
// Returns the only tab of a section that then hides its row of tabs. Null: the row is shown.
const ShopTab* FindOnlyTab(const ShopSectionData& section, const PlayerModel& player);

// Record that the player has opened a tab, or has seen its new offers.
void MarkVisited(BackendClient& backend, const SectionTabId& id);
void MarkActivationsSeen(BackendClient& backend, const SectionTabId& id);

} // namespace vettle
