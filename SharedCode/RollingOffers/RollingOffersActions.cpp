#include "SharedCode/RollingOffers/RollingOffersActions.h"

#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {

ActionOutcome RollingOfferBuyForResourceAction::ExecuteOn(RollingOffersEventModel& event, PlayerModel& player,
                                                          bool commit) const {
    if (!event.IsInActivePhase()) return ActionResult::InvalidEventState;
    if (!event.CanPurchaseOffer(offerIndex)) return ActionResult::RollingOfferLocked;
    const RollingOfferConfig* offer = event.GetOffer(offerIndex);
    const MetaResourcePrice* price = offer ? offer->ResourcePrice() : nullptr;
    if (!price) return ActionResult::RollingOfferWrongPriceType;
    if (!price->IsEnough(player)) return ActionResult::NotEnoughResources;
    if (!CanBeGranted(offer->rewards, player)) return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    const RewardSource source{
        .source = price->IsFree() ? "free" : "hc_exchange", .location = "shop", .extraInfo = "rolling_offers"};
    if (!price->TrySpend(player, source)) return ActionResult::NotEnoughResources;
    GrantRecorder grants;
    ConsumeAll(offer->rewards, player, source, grants);
    event.CompleteOfferPurchase(player, offerIndex, std::move(grants.rewards));
    return ActionResult::Success;
}

void RollingOfferSetTabVisitedAction::MarkEvent(RollingOffersEventModel& event, PlayerModel& player) const {
    event.isTabVisited = true;
    player.Publish(NotificationsUpdatedMessage{});
}

void RollingOfferSetPromoEntryVisitedAction::MarkEvent(RollingOffersEventModel& event, PlayerModel& player) const {
    event.isPromoEntryVisited = true;
    player.Publish(NotificationsUpdatedMessage{});
}

void RollingOfferBuyForResourceAction::Describe(Record<RollingOfferBuyForResourceAction>& record) {
    record.Code(255);
    record.Member(1, "_eventId", &RollingOfferBuyForResourceAction::eventId);
    record.Member(2, "_offerIndex", &RollingOfferBuyForResourceAction::offerIndex);
}

void RollingOfferSetTabVisitedAction::Describe(Record<RollingOfferSetTabVisitedAction>& record) {
    record.Code(257);
    record.Member(1, "_eventId", &RollingOfferSetTabVisitedAction::eventId);
}

void RollingOfferSetPromoEntryVisitedAction::Describe(Record<RollingOfferSetPromoEntryVisitedAction>& record) {
    record.Code(272);
    record.Member(1, "_eventId", &RollingOfferSetPromoEntryVisitedAction::eventId);
}

} // namespace vettle
