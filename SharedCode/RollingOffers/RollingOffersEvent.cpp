#include "SharedCode/RollingOffers/RollingOffersEvent.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void RollingOfferConfig::Describe(Record<RollingOfferConfig>& record) {
    record.Member(1, "Price", &RollingOfferConfig::price);
    record.Member(2, "NotEnoughResource", &RollingOfferConfig::notEnoughResource);
    record.Member(3, "Rewards", &RollingOfferConfig::rewards);
    record.Member(4, "OfferLabels", &RollingOfferConfig::offerLabels);
    record.Member(5, "OfferType", &RollingOfferConfig::offerType);
}

void RollingOffersEventContent::Describe(Record<RollingOffersEventContent>& record) {
    record.Code(6);
    record.Member(1, "EventName", &RollingOffersEventContent::eventName);
    record.Member(2, "TabPriority", &RollingOffersEventContent::tabPriority);
    record.Member(3, "StaticDataAssetKey", &RollingOffersEventContent::staticDataAssetKey);
    record.Member(4, "Offers", &RollingOffersEventContent::offers);
    record.Member(5, "SetWidget", &RollingOffersEventContent::setWidget);
    record.Member(6, "PromoEntry", &RollingOffersEventContent::promoEntry);
    record.Member(7, "PromoAutoShow", &RollingOffersEventContent::promoAutoShow);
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
