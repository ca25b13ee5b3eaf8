#include "Platform/Model/PurchaseContent.h"

#include "Platform/Model/Offers.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Records/Record.h"

namespace vettle {

bool BackendPurchaseContent::CanBeDelivered(const PlayerModelBase& player) const {
    const List<Poly<PlayerRewardRoot>> rewards = PurchaseRewards();
    return IsUseful(player) &&
           std::ranges::all_of(rewards, [&](const auto& reward) { return reward && reward->CanBeGranted(player); });
}

void OfferPurchaseContent::OnPurchased(PlayerModelBase& player) const {
    const SharedConfigBase& config = *player.ActiveConfig();
    const OfferGroupInfoBase* group = config.FindOfferGroup(groupId);
    const OfferInfoBase* offer = config.FindOffer(offerId);
    if (group && offer) return player.BaseOfferGroups().OnPurchasedOffer(*group, *offer, player);
    player.Log().Warning("Offer {OfferId} of group {GroupId} was bought, but is gone", offerId, groupId);
}

void OfferPurchaseContent::Describe(Record<OfferPurchaseContent>& record) {
    record.Code(100);
    record.Member(1, "GroupId", &OfferPurchaseContent::groupId);
    record.Member(2, "OfferId", &OfferPurchaseContent::offerId);
    record.Member(3, "Rewards", &OfferPurchaseContent::rewards);
    record.Member(4, "PlacementId", &OfferPurchaseContent::placementId);
}

} // namespace vettle
