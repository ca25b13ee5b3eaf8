#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Hash.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AssetKeyId;

// A tab of a section, or the section itself if the tab is null.
struct SectionTabId {
    SectionId section;
    ShopTabId shopTab;

    bool operator==(const SectionTabId&) const = default;
    std::size_t Hash() const { return HashOf(section, shopTab); }
    static void Describe(Record<SectionTabId>& record);
};

std::string ToText(const SectionTabId& id); // "section/tab"

struct ShopTab {
    ShopTabId tabId;
    Owned<AssetKeyId> tabAssetKey;
    List<OfferPlacementId> placementIds;

    bool ContainsPlacement(const OfferPlacementId& placement) const { return placementIds.Contains(placement); }

    static void Describe(Record<ShopTab>& record);
};

struct ShopSectionData {
    SectionId section;
    List<Owned<ShopTab>> tabs;
    bool hideTabListForOneTab = false;
    Owned<AssetKeyId> staticDataAssetKey;

    List<OfferPlacementId> GetPlacementIds() const; // of all tabs

    static void Describe(Record<ShopSectionData>& record);
};

} // namespace vettle
