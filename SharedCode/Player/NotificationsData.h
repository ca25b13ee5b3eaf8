#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/OrderedSet.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

class SharedGameConfig;

struct NotificationsUpdatedMessage {}; // badges may have changed

// The tabs of the shop that the player has visited, and those with new offers.
struct NotificationsData {
    OrderedSet<SectionTabId> visitedShopPlacements = Empty;
    OrderedSet<SectionTabId> unseenActivationTabs = Empty;

    void OnOfferGroupActivated(const SharedGameConfig& config, const OfferPlacementId& placement);
    void RemoveUnusedNotifications(const SharedGameConfig& config); // removes tabs whose offers never change

    static void Describe(Record<NotificationsData>& record);
};

} // namespace vettle
