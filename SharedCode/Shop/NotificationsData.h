#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/OrderedSet.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

struct NotificationsData {
    OrderedSet<SectionTabId> visitedShopPlacements = Empty;
    OrderedSet<SectionTabId> unseenActivationTabs = Empty;

    static void Describe(Record<NotificationsData>& record);
};

} // namespace vettle
