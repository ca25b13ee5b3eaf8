#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/OrderedSet.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

class SharedGameConfig;

struct NotificationsUpdatedMessage {}; // badges may have changed

// Which tabs of the shop the player knows.
struct NotificationsData {
    OrderedSet<SectionTabId> visitedShopPlacements = Empty;
    OrderedSet<SectionTabId> unseenActivationTabs = Empty;

    void OnOfferGroupActivated(const SharedGameConfig& config, const OfferPlacementId& placement);
    void RemoveUnusedNotifications(const SharedGameConfig& config); // of tabs without changing offers

    static void Describe(Record<NotificationsData>& record);
};

} // namespace vettle
