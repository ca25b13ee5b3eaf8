#include "SharedCode/Player/NotificationsData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

namespace {

bool HasBalancedPlacement(const SharedGameConfig& config, const SectionTabId& id) {
    const ShopSectionData* section = config.shopSections.Find(id.section);
    if (!section) return false;
    const auto& tabs = section->tabs;
    const auto tab = std::ranges::find(tabs, id.shopTab, [](const Owned<ShopTab>& each) { return each->tabId; });
    return tab != tabs.end() && std::ranges::any_of((*tab)->placementIds, [&](const OfferPlacementId& placement) {
               return config.globalOptions->balancedOfferPlacements.Contains(placement);
           });
}

} // namespace

void NotificationsData::OnOfferGroupActivated(const SharedGameConfig& config, const OfferPlacementId& placement) {
    for (const ShopSectionData& section : config.shopSections)
        for (const Owned<ShopTab>& tab : section.tabs)
            if (tab->ContainsPlacement(placement)) unseenActivationTabs.Add({section.section, tab->tabId});
}

void NotificationsData::RemoveUnusedNotifications(const SharedGameConfig& config) {
    OrderedSet<SectionTabId> used = Empty;
    for (const SectionTabId& tab : unseenActivationTabs)
        if (HasBalancedPlacement(config, tab)) used.Add(tab);
    unseenActivationTabs = std::move(used);
}

void NotificationsData::Describe(Record<NotificationsData>& record) {
    record.Member(1, "VisitedShopPlacements", &NotificationsData::visitedShopPlacements);
    record.Member(2, "UnseenActivationTabs", &NotificationsData::unseenActivationTabs);
}

} // namespace vettle
