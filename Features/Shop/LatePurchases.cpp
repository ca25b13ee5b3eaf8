#include "Features/Shop/LatePurchases.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Engine/Scene/Behaviour.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "UI/Offers/OfferPurchase.h"

namespace vettle {

void RegisterUnseenNewsStep(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::LatePurchase,
                    .tryStart = ShowWaitingNews,
                    .listen = [](Behaviour& workshop, std::function<void()> again) {
                        workshop.Listen(Services().news.onNews, std::move(again));
                    }});
}

} // namespace vettle
