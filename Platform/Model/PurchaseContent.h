#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"

namespace vettle {

// The content of a purchase, if the store product is sold for something specific: an offer, or the premium pass of an
// event.
struct BackendPurchaseContent : Polymorphic {
    virtual List<Poly<PlayerRewardRoot>> PurchaseRewards() const = 0;
    // Checks more than the rewards do; called before the player pays.
    virtual bool IsUseful(const PlayerModelBase&) const { return true; }
    virtual void OnPurchased(PlayerModelBase&) const {}       // called after the rewards were granted
    bool CanBeDelivered(const PlayerModelBase& player) const; // true if everything can be delivered now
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
