#include "Features/Shop/LatePurchases.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Services/GameServices.h"
#include "Services/Shop/IAPService.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

static Task<> ShowLatePurchasesAsync() {
    for (const StorePurchased& purchase : Services().iap.TakeLate()) {
        if (purchase.isKept)
            co_await ShowErrorPopup(Translate("store_on_its_way_title"), Translate("store_kept")).AwaitClosed();
        else if (purchase.granted.IsEmpty()) // a growth fund pays later
            co_await ShowErrorPopup(Translate("store_arrived_title"), Translate("store_arrived")).AwaitClosed();
        else
            co_await ShowRewardScreensAsync(purchase.granted, {.isPurchase = true}).Try();
    }
    Services().workshopSteps.GoOn();
}

void EnterLatePurchases(WorkshopSteps& steps) {
    steps.Enter(
        {.step = WorkshopStep::LatePurchase,
         .tryIt =
             [] {
                 const bool isDue = Services().iap.HasLate();
                 if (isDue) ShowLatePurchasesAsync();
                 return isDue;
             },
         .waitsForPopups = true,
         .listen = [](Behaviour& workshop,
                      std::function<void()> again) { workshop.Listen(Services().iap.onLate, std::move(again)); }});
}

} // namespace vettle
