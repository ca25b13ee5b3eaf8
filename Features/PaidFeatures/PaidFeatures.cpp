#include "Features/PaidFeatures/PaidFeatures.h"

#include "Features/FirstIAPBonus/FirstIAPBonusScreens.h"
#include "Features/GrowthFund/GrowthFundGroupContent.h"
#include "Features/MonthlySubscription/MonthlySubscriptionGroupContent.h"
#include "Features/Offers/OfferPopUp.h"
#include "Features/Offers/SecretSection.h"
#include "Features/RollingOffers/RollingOffersScreens.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/GameServices.h"

namespace vettle {

void RegisterPaidFeatures(GameServices& game) {
    AddTemplates<FirstIAPBonusGroupContent, GrowthFundGroupContent, MonthlySubscriptionGroupContent,
                 RollingOffersGroupContent, SecretSectionGroupContent>(game.engine.catalogue);
    AddTemplates<RollingOfferCard>(game.engine.catalogue); // cards that the configuration of rolling offers names
    AddTemplate<RollingOfferCard>(game.engine.catalogue, "ForgeOfferCard");
    AddTemplate<OfferPopUp>(game.engine.catalogue, "Promo/Popups/Bundle"); // named by the configuration of offers
    RegisterOfferPromotions(game.promotions);
    RegisterSecretSection(game.shop);
    RegisterFirstIAPBonus(game.shop, game.promotions);
    RegisterRollingOffers(game.shop, game.promotions);
    RegisterMonthlySubscription(game.shop, game.news);
    RegisterGrowthFunds(game.shop, game.news);
}

} // namespace vettle
