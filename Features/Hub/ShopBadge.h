#pragma once

#include "Features/Hub/HubCard.h"
#include "Services/Shop/ShopService.h"

namespace vettle {

// The badge of the shop, or of one of its sections.
class ShopBadge : public HubBadge {
public:
    void Show(ShopSectionNotificationType notification) {
        HubBadge::Show(notification == ShopSectionNotificationType::GiftBox     ? HubNotificationType::Reward
                       : notification == ShopSectionNotificationType::Attention ? HubNotificationType::Red
                                                                                : HubNotificationType::None);
    }
};

} // namespace vettle
