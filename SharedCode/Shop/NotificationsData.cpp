#include "SharedCode/Shop/NotificationsData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void NotificationsData::Describe(Record<NotificationsData>& record) {
    record.Member(1, "VisitedShopPlacements", &NotificationsData::visitedShopPlacements);
    record.Member(2, "UnseenActivationTabs", &NotificationsData::unseenActivationTabs);
}

} // namespace vettle
