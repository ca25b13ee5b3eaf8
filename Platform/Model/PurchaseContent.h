#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"

namespace vettle {

// What a store product delivers when it was bought for a certain thing: an offer, an event's premium pass.
struct BackendPurchaseContent : Polymorphic {
    virtual List<Poly<PlayerRewardRoot>> PurchaseRewards() const = 0;
    virtual bool IsOfUse(PlayerModelBase&) const { return true; } // beyond what the rewards say: asked before money is
    virtual void OnPurchased(PlayerModelBase&) const {}           // after the rewards were granted
    bool CanBeDelivered(PlayerModelBase& player) const;           // now, and all of it
};

struct OfferPurchaseContent : BackendPurchaseContent {
    OfferGroupId groupId;
    OfferId offerId;
    List<Poly<PlayerRewardRoot>> rewards;
    OfferPlacementId placementId;

    List<Poly<PlayerRewardRoot>> PurchaseRewards() const override { return rewards; }
    void OnPurchased(PlayerModelBase& player) const override;
    static void Describe(Record<OfferPurchaseContent>& record);
};

} // namespace vettle
