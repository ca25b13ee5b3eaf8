#include "SharedCode/Shop/ShopActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

PurchaseSoftOfferAction::PurchaseSoftOfferAction(OfferGroupId group, OfferId offer, const RewardSource& source)
    : _offerGroupId(std::move(group)), _offerId(std::move(offer)), _rewardSource(source) {}

ActionOutcome PurchaseSoftOfferAction::CheckOfferPurchaseState(const PlayerModel& player) const {
    const auto refuse = [&](ActionOutcome outcome, const char* reason, const auto&... details) {
        player.Log().Warning(reason, details...);
        return outcome;
    };
    const ShopOfferGroupInfo* group = player.Config().offerGroups.Find(_offerGroupId);
    if (!group)
        return refuse(PlatformResult::UnknownError, "Offer {OfferId} purchased, but {GroupId} has no config", _offerId,
                      _offerGroupId);
    const ShopOfferInfo* offer = player.Config().offers.Find(_offerId);
    if (!offer)
        return refuse(PlatformResult::UnknownError, "Offer {OfferId} (in {GroupId}) purchased, but it has no config",
                      _offerId, _offerGroupId);
    const bool isListed =
        std::ranges::any_of(group->offers, [&](const auto& listed) { return listed.Key() == _offerId.AsText(); });
    if (!isListed || !player.OfferGroups().StatusOf(*group, *offer, player).isPurchasable)
        return PlatformResult::UnknownError;
    const Owned<MetaResourcePrice>& price = offer->metaResourcePrice;
    if (!price || !price->resource)
        return refuse(PlatformResult::OfferNotPurchasable, "Offer {OfferId} (in {GroupId}) has no Price set", _offerId,
                      _offerGroupId);
    if (!price->IsEnough(player))
        return refuse(PlatformResult::UnknownError, "Insufficient resource amount {amount} for offer {OfferId}",
                      price->amount, _offerId);
    if (!CanBeGranted(offer->rewards, player))
        return refuse(PlatformResult::UnknownError, "Offer {OfferId} has a reward that is gone", _offerId);
    return ActionResult::Success;
}

ActionOutcome PurchaseSoftOfferAction::Execute(PlayerModel& player, bool commit) const {
    const ActionOutcome outcome = CheckOfferPurchaseState(player);
    if (!commit || outcome != ActionResult::Success) return outcome;

    const ShopOfferInfo& offer = player.Config().offers[_offerId];
    const RewardSource source = _rewardSource ? *_rewardSource : RewardSource();
    if (!offer.metaResourcePrice->TrySpend(player, source)) return PlatformResult::UnknownError;
    player.OfferGroups().OnPurchasedOffer(player.Config().offerGroups[_offerGroupId], offer, player);
    GrantRecorder grants;
    ConsumeAll(offer.rewards, player, source, grants);
    if (offer.metaResourcePrice->IsFree()) {
        player.PublishTaskUpdateData(FreeShopBundlePurchased{_offerId});
        player.Publish(FreeRewardClaimedMessage{});
    }
    player.Publish(SoftOfferPurchasedMessage{_offerGroupId, _offerId, std::move(grants.rewards)});
    return ActionResult::Success;
}

ActionOutcome SetShopTabVisitedAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    if (!player.Notifications().visitedShopPlacements.Add(_sectionTabId)) return PlatformResult::UnknownError;
    player.Publish(NotificationsUpdatedMessage{});
    return ActionResult::Success;
}

ActionOutcome SetShopTabActivationsSeenAction::Execute(PlayerModel& player, bool commit) const {
    if (commit && player.Notifications().unseenActivationTabs.Remove(_sectionTabId))
        player.Publish(NotificationsUpdatedMessage{});
    return ActionResult::Success;
}

void PurchaseSoftOfferAction::Describe(Record<PurchaseSoftOfferAction>& record) {
    record.Code(150);
    record.Member(1, "_offerGroupId", &PurchaseSoftOfferAction::_offerGroupId);
    record.Member(2, "_offerId", &PurchaseSoftOfferAction::_offerId);
    record.Member(3, "_rewardSource", &PurchaseSoftOfferAction::_rewardSource);
}

void SetShopTabVisitedAction::Describe(Record<SetShopTabVisitedAction>& record) {
    record.Code(158);
    record.Member(1, "_sectionTabId", &SetShopTabVisitedAction::_sectionTabId);
}

void SetShopTabActivationsSeenAction::Describe(Record<SetShopTabActivationsSeenAction>& record) {
    record.Code(204);
    record.Member(1, "_sectionTabId", &SetShopTabActivationsSeenAction::_sectionTabId);
}

} // namespace vettle
