#include "SharedCode/Shop/ProductContents.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static std::vector<Poly<BackendPurchaseContent>> OffersOf(const StoreProductId& product,
                                                          const SharedGameConfig& config) {
    std::vector<Poly<BackendPurchaseContent>> contents;
    for (const ShopOfferGroupInfo& group : config.offerGroups)
        for (const ConfigRef<OfferInfoBase>& entry : group.offers) {
            const auto* const offer = dynamic_cast<const ShopOfferInfo*>(entry.Get());
            if (!offer || !offer->storeProduct || offer->storeProduct->productId != product) continue;
            OfferPurchaseContent content;
            content.groupId = group.groupId;
            content.offerId = offer->offerId;
            content.placementId = group.placement;
            for (const Poly<PlayerReward>& reward : offer->rewards) content.rewards.Add(Poly<PlayerRewardRoot>(reward));
            contents.emplace_back(std::move(content));
        }
    return contents;
}

Poly<BackendPurchaseContent> FindDeliverableContent(const StoreProductId& product, const PlayerModel& player) {
    const SharedGameConfig& config = player.Config();
    std::vector<Poly<BackendPurchaseContent>> contents = OffersOf(product, config);
    for (const GrowthFundConfig& fund : config.growthFunds)
        if (const auto* const milestones =
                fund.productId == product ? GrowthFundExtensions::GetMilestonesConfig(fund, player) : nullptr)
            contents.emplace_back(GrowthFundPurchaseContent(fund.growthFundId, milestones->growthFundMilestonesId));
    for (const MonthlySubscriptionConfig& month : config.monthlySubscriptionConfigs)
        if (month.priceProductId == product)
            contents.emplace_back(MonthlySubscriptionPurchaseContent(month.monthlySubscriptionId));
    const auto found = std::ranges::find_if(contents, [&](const auto& each) { return each->CanBeDelivered(player); });
    return found == contents.end() ? Poly<BackendPurchaseContent>() : *found;
}

Poly<BackendPurchaseContent> FindReplacementContent(const BackendPurchaseContent& content, const PlayerModel& player) {
    const auto* const fund = dynamic_cast<const GrowthFundPurchaseContent*>(&content);
    const auto* const sold = fund ? player.Config().growthFundMilestones.Find(fund->milestonesId) : nullptr;
    if (!sold || content.CanBeDelivered(player)) return {};
    OfferPurchaseContent standIn;
    for (const auto& milestone : sold->milestones)
        for (const Poly<PlayerReward>& reward : milestone->rewards) standIn.rewards.Add(Poly<PlayerRewardRoot>(reward));
    return Poly<BackendPurchaseContent>(std::move(standIn));
}

} // namespace vettle
