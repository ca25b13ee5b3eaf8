#include "SharedCode/Shop/ShopSections.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

std::string ToText(const SectionTabId& id) {
    return id.section.String() + "/" + (id.shopTab.IsNull() ? "null" : id.shopTab.String());
}

List<OfferPlacementId> ShopSectionData::GetPlacementIds() const {
    List<OfferPlacementId> placements = Empty;
    for (const Owned<ShopTab>& tab : tabs) placements.AddRange(tab->placementIds);
    return placements;
}

void SectionTabId::Describe(Record<SectionTabId>& record) {
    record.Member(1, "Section", &SectionTabId::section);
    record.Member(2, "ShopTab", &SectionTabId::shopTab);
}

void ShopTab::Describe(Record<ShopTab>& record) {
    record.Member(1, "TabId", &ShopTab::tabId);
    record.Member(3, "TabAssetKey", &ShopTab::tabAssetKey);
    record.Member(4, "PlacementIds", &ShopTab::placementIds);
}

void ShopSectionData::Describe(Record<ShopSectionData>& record) {
    record.Member(1, "Section", &ShopSectionData::section);
    record.Member(2, "Tabs", &ShopSectionData::tabs);
    record.Member(3, "HideTabListForOneTab", &ShopSectionData::hideTabListForOneTab);
    record.Member(5, "StaticDataAssetKey", &ShopSectionData::staticDataAssetKey);
    record.Key(&ShopSectionData::section);
}

} // namespace vettle
