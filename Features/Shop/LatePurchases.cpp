#include "Features/Shop/LatePurchases.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Services/GameServices.h"
#include "Services/Shop/IAPService.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

// When the game begins anew meanwhile, the new one shows what the player has not seen.
static Task<> ShowLatePurchasesAsync() {
    IAPService& iap = Services().iap;
    while (!iap.Late().empty()) {
        const StorePurchased purchase = iap.Late().front();
        if (purchase.end != PaymentEnd::Delivered)
            co_await TellOfPaymentAsync(purchase.end);
        else if (purchase.granted.IsEmpty()) // a growth fund pays later
            co_await ShowErrorPopup(Translate("store_arrived_title"), Translate("store_arrived")).AwaitClosed();
        else
            co_await ShowRewardScreensAsync(purchase.granted, {.isPurchase = true});
        iap.ForgetLate(purchase);
    }
    Services().workshopSteps.GoOn();
}

void EnterLatePurchases(WorkshopSteps& steps) {
    steps.Enter(
        {.step = WorkshopStep::LatePurchase,
         .tryIt =
             [showing = std::make_shared<Running>()] {
                 if (showing->IsRunning() || Services().iap.Late().empty()) return false;
                 *showing = Running(ShowLatePurchasesAsync());
                 return true;
             },
         .waitsForPopups = true,
         .listen = [](Behaviour& workshop,
                      std::function<void()> again) { workshop.Listen(Services().iap.onLate, std::move(again)); }});
}

} // namespace vettle
