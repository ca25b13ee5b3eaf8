#include "SharedCode/RollingOffers/RollingOffersEventModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

const RollingOfferConfig* RollingOffersEventModel::GetOffer(int index) const {
    const RollingOffersEventContent* event = EventContent();
    const bool exists = event && index >= 0 && index < event->offers.Size() && event->offers[index];
    return exists ? &*event->offers[index] : nullptr;
}

bool RollingOffersEventModel::IsSequenceCompleted() const {
    return !EventContent() || currentOfferIndex >= EventContent()->offers.Size();
}

bool RollingOffersEventModel::IsCurrentOfferFree() const {
    const RollingOfferConfig* offer = GetOffer(currentOfferIndex);
    return offer && offer->IsFree();
}

static void ReportPurchase(PlayerModel& player, const RollingOffersEventModel& event, int index) {
    EventsInteractionPlayerEvent report;
    report.eventName = EventsInteractionName::RollingOffers;
    report.eventId = event.id;
    report.progressNameExtra = "rolling_offers";
    report.progress = index + 1;
    const auto send = [&](EventsInteractionStatus status) {
        report.status = status;
        player.EmitAnalyticsEvent(report);
    };
    if (index == 0) send(EventsInteractionStatus::Start);
    if (event.IsSequenceCompleted())
        send(EventsInteractionStatus::Finish);
    else if (index != 0)
        send(EventsInteractionStatus::Progress);
}

void RollingOffersEventModel::CompleteOfferPurchase(PlayerModel& player, int index, List<Poly<PlayerReward>> granted) {
    if (index != currentOfferIndex)
        return player.Log().Warning("[RollingOffers] Offer {0} of event {1} was purchased, but the current offer is "
                                    "{2}",
                                    index, id, currentOfferIndex);
    currentOfferIndex = index + 1;
    ReportPurchase(player, *this, index);
    player.Publish(RollingOfferPurchasedMessage{id, index, std::move(granted)});
    player.Publish(NotificationsUpdatedMessage{});
}

void RollingOfferPurchaseContent::OnPurchased(PlayerModelBase& player) const {
    if (auto* event = player.FindEvent<RollingOffersEventModel>(eventId))
        return event->CompleteOfferPurchase(AsPlayer(player), offerIndex, Empty);
    player.Log().Warning("[RollingOffers] Offer {0} of event {1} was purchased, but the event is gone", offerIndex,
                         eventId);
}

void RollingOffersEventModel::Describe(Record<RollingOffersEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(6);
    record.Member(1, "CurrentOfferIndex", &RollingOffersEventModel::currentOfferIndex);
    record.Member(3, "IsTabVisited", &RollingOffersEventModel::isTabVisited);
    record.Member(4, "IsPromoEntryVisited", &RollingOffersEventModel::isPromoEntryVisited);
}

void RollingOfferPurchaseContent::Describe(Record<RollingOfferPurchaseContent>& record) {
    record.Code(1003);
    record.Member(1, "EventId", &RollingOfferPurchaseContent::eventId);
    record.Member(2, "OfferIndex", &RollingOfferPurchaseContent::offerIndex);
    record.Member(3, "Rewards", &RollingOfferPurchaseContent::rewards);
}

} // namespace vettle
