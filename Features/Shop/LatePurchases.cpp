#include "Features/Shop/LatePurchases.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Engine/Scene/Behaviour.h"
#include "Services/GameServices.h"
#include "Services/Shop/IAPService.h"
#include "UI/Offers/OfferPurchase.h"

namespace vettle {

void EnterLatePurchases(WorkshopSteps& steps) {
    steps.Enter(
        {.step = WorkshopStep::LatePurchase,
         .tryIt = [] { return TellNewsOfPayments([] { Services().workshopSteps.GoOn(); }); },
         .waitsForPopups = true,
         .listen = [](Behaviour& workshop,
                      std::function<void()> again) { workshop.Listen(Services().iap.onNews, std::move(again)); }});
}

} // namespace vettle
