#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/RollingOffers/RollingOffersActions.h"
#include "SharedCode/Shop/ShopActions.h"

namespace vettle {

ClassesOfFeature OfferClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<PurchaseSoftOfferAction>(),
        Coded<SetShopTabVisitedAction>(),
        Coded<SetShopTabActivationsSeenAction>(),

        Coded<RollingOffersEventContent>(),
        Coded<RollingOffersEventModel>(),
        Coded<RollingOfferPurchaseContent>(),
        Coded<RollingOfferBuyForResourceAction>(),
        Coded<RollingOfferSetTabVisitedAction>(),
        Coded<RollingOfferSetPromoEntryVisitedAction>(),

        Coded<GrowthFundPurchaseContent>(),
        Coded<ClaimGrowthFundMilestonesAction>(),
        Coded<SetGrowthFundTabVisitedAction>(),
        Coded<GrowthFundPurchaseCheatAction>(),

        Coded<FirstIAPBonusClaimCurrentStepRewardAction>(),
        Coded<FirstIAPBonusSetNotificationsDataAction>(),
        Coded<FirstIAPBonusSkipDelayToClaimCheatAction>(),
        Coded<MonthlySubscriptionPurchaseContent>(),
        Coded<MonthlySubscriptionClaimDailyRewardAction>(),
        Coded<MonthlySubscriptionSetNotificationsDataAction>(),
        Coded<MonthlySubscriptionActivateCheatAction>(),
    };
    return kClasses;
}

} // namespace vettle
