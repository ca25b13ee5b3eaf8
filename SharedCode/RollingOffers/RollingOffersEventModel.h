// An event with a chain of offers. Buying one offer unlocks the next.
#pragma once

#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Rewards/RewardsPurchaseContent.h"
#include "SharedCode/RollingOffers/RollingOffersContent.h"

namespace vettle {

struct RollingOfferPurchasedMessage {
    ModelGuid eventId;
    int offerIndex = 0;
    List<Poly<PlayerReward>> grantedRewards;
};

struct RollingOffersEventModel : LiveOpsEventModelBase<RollingOffersEventContent> {
    int currentOfferIndex = 0; // the number of offers when all are bought
    bool isTabVisited = false;
    bool isPromoEntryVisited = false;

    const RollingOfferConfig* GetOffer(int index) const; // null if there is no such offer
    bool IsSequenceCompleted() const;
    bool IsCurrentOfferFree() const;
    bool CanPurchaseOffer(int index) const { return index == currentOfferIndex && !IsSequenceCompleted(); }
    void CompleteOfferPurchase(PlayerModel& player, int index, List<Poly<PlayerReward>> granted);
    // There is nothing to keep, because each purchase grants its rewards at once.
    void PreserveProgressIn(RollingOffersEventContent&, const PlayerModelBase&) const override {}

    static void Describe(Record<RollingOffersEventModel>& record);
};

struct RollingOfferPurchaseContent final : RewardsPurchaseContent {
    ModelGuid eventId;
    int offerIndex = 0;

    RollingOfferPurchaseContent() = default;
    RollingOfferPurchaseContent(ModelGuid eventId, int offerIndex, const RollingOfferConfig& offer)
        : eventId(eventId), offerIndex(offerIndex) {
        rewards = offer.rewards;
    }
    void OnPurchased(PlayerModelBase& player) const override;
    static void Describe(Record<RollingOfferPurchaseContent>& record);
};

} // namespace vettle
