#include "SharedCode/RollingOffers/RollingOffersContent.h"

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/PromoValidation.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/EventValidation.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {

const MetaResourcePrice* RollingOfferConfig::ResourcePrice() const {
    const auto* inResource = price.As<LiveOpsResourcePriceConfig>();
    return inResource && inResource->price && inResource->price->resource ? &*inResource->price : nullptr;
}

bool RollingOfferConfig::IsFree() const { return ResourcePrice() && ResourcePrice()->IsFree(); }

static std::vector<std::string> FindOfferProblems(const RollingOfferConfig& offer, int index,
                                                  const SharedGameConfig& config) {
    std::vector<std::string> problems;
    if (auto problem = FindPriceProblem(offer.price, Format("Offer {0} price", index), true, config))
        problems.push_back(std::move(*problem));
    if (offer.rewards.IsEmpty()) problems.push_back(Format("Offer {0} has no rewards", index));
    for (int i = 0; i < offer.rewards.Size(); ++i) {
        if (!offer.rewards[i])
            problems.push_back(Format("Offer {0} reward {1} is empty", index, i));
        else if (AmountOf(*offer.rewards[i]) < 1)
            problems.push_back(Format("Offer {0} reward {1} amount must be positive", index, i));
    }
    return problems;
}

void RollingOffersEventContent::Validate(ConfigValidationResult& problems, const SharedConfigBase& base) const {
    const auto& config = static_cast<const SharedGameConfig&>(base);
    const auto report = [&](std::string message, const char* member) {
        problems.Error("RollingOffers", "", std::move(message), member);
    };
    if (offers.IsEmpty()) report("Rolling Offer must have at least one offer", "Offers");
    for (int i = 0; i < offers.Size(); ++i) {
        if (!offers[i])
            report(Format("Offer {0} is empty", i), "Offers");
        else
            for (std::string& problem : FindOfferProblems(*offers[i], i, config)) report(std::move(problem), "Offers");
    }
    if (setWidget)
        for (std::string& problem : FindModulesSetProblems("Set widget", setWidget->modules, config))
            report(std::move(problem), "SetWidget");
    if (promoEntry)
        for (PromoProblem& problem : FindProblems(*promoEntry, "PromoEntry"))
            report(std::move(problem.message), "PromoEntry");
    if (promoAutoShow)
        for (PromoProblem& problem : FindProblems(*promoAutoShow, "PromoAutoShow", config))
            report(std::move(problem.message), "PromoAutoShow");
}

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

} // namespace vettle
