#include "Features/Shop/LatePurchases.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Engine/Scene/Behaviour.h"
#include "Services/GameServices.h"
#include "Services/Shop/IAPService.h"
#include "UI/Offers/OfferPurchase.h"

namespace vettle {

static Task<> ShowLatePurchasesAsync() {
    co_await TellNewsOfPaymentsAsync();
    Services().workshopSteps.GoOn();
}

void EnterLatePurchases(WorkshopSteps& steps) {
    steps.Enter(
        {.step = WorkshopStep::LatePurchase,
         .tryIt =
             [showing = std::make_shared<Running>()] {
                 if (showing->IsRunning() || !Services().iap.HasNews()) return false;
                 *showing = Running(ShowLatePurchasesAsync());
                 return true;
             },
         .waitsForPopups = true,
         .listen = [](Behaviour& workshop,
                      std::function<void()> again) { workshop.Listen(Services().iap.onNews, std::move(again)); }});
}

} // namespace vettle
