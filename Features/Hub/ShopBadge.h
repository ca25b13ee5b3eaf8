#pragma once

#include "Features/Hub/HubCard.h"
#include "Services/Shop/ShopService.h"

namespace vettle {

// What the shop, or a section of it, wants the player to know.
class ShopBadge : public HubBadge {
public:
    void Show(ShopSectionNotificationType notification) {
        HubBadge::Show(notification == ShopSectionNotificationType::GiftBox     ? HubNotificationType::Reward
                       : notification == ShopSectionNotificationType::Attention ? HubNotificationType::Red
                                                                                : HubNotificationType::None);
    }
};

} // namespace vettle
