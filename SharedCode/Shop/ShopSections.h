#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

#include "Platform/Values/Hash.h"

namespace vettle {

struct AssetKeyId;

struct SectionTabId {
    SectionId section;
    ShopTabId shopTab;

    bool operator==(const SectionTabId&) const = default;
    std::size_t Hash() const { return HashOf(section, shopTab); }
    static void Describe(Record<SectionTabId>& record);
};

struct ShopTab {
    ShopTabId tabId;
    Owned<AssetKeyId> tabAssetKey;
    List<OfferPlacementId> placementIds;

    static void Describe(Record<ShopTab>& record);
};

struct ShopSectionData {
    SectionId section;
    List<Owned<ShopTab>> tabs;
    bool hideTabListForOneTab = false;
    Owned<AssetKeyId> staticDataAssetKey;

    static void Describe(Record<ShopSectionData>& record);
};

} // namespace vettle
