#pragma once

#include "SharedCode/LiveOps/EventAction.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"

namespace vettle {

struct RollingOfferBuyForResourceAction final : EventAction<RollingOffersEventModel> {
    int offerIndex = 0;

    RollingOfferBuyForResourceAction() = default;
    RollingOfferBuyForResourceAction(ModelGuid eventId, int offerIndex)
        : EventAction(eventId), offerIndex(offerIndex) {}
    ActionOutcome ExecuteOn(RollingOffersEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<RollingOfferBuyForResourceAction>& record);
};

struct RollingOfferSetTabVisitedAction final : EventMarkAction<RollingOffersEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(RollingOffersEventModel& event, PlayerModel& player) const override;
    static void Describe(Record<RollingOfferSetTabVisitedAction>& record);
};

struct RollingOfferSetPromoEntryVisitedAction final : EventMarkAction<RollingOffersEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(RollingOffersEventModel& event, PlayerModel& player) const override;
    static void Describe(Record<RollingOfferSetPromoEntryVisitedAction>& record);
};

} // namespace vettle
