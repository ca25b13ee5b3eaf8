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

void EnterPaidFeatures(GameServices& game) {
    AddTemplates<FirstIAPBonusGroupContent, GrowthFundGroupContent, MonthlySubscriptionGroupContent,
                 RollingOffersGroupContent, SecretSectionGroupContent>(game.engine.catalogue);
    AddTemplates<RollingOfferCard>(game.engine.catalogue); // cards that the configuration of rolling offers names
    AddTemplate<RollingOfferCard>(game.engine.catalogue, "ForgeOfferCard");
    AddTemplate<OfferPopUp>(game.engine.catalogue, "Promo/Popups/Bundle"); // named by the configuration of offers
    EnterOfferPromotions(game.promotions);
    EnterSecretSection(game.shop);
    EnterFirstIAPBonus(game.shop, game.promotions);
    EnterRollingOffers(game.shop, game.promotions);
    EnterMonthlySubscription(game.shop, game.news);
    EnterGrowthFunds(game.shop, game.news);
}

} // namespace vettle
