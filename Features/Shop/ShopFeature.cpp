#include "Features/Shop/ShopFeature.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/Shop/Chests/ChestGroupContent.h"
#include "Features/Shop/Chests/ChestPopups.h"
#include "Features/Shop/Chests/ChestSection.h"
#include "Features/Shop/OffersGroupContents.h"
#include "Features/Shop/ShopWindow.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Scene/Behaviour.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Offers/ShopOfferView.h"

namespace vettle {

void AddShopWindows(Catalogue& catalogue) {
    AddTemplates<ShopWindow, ShopOfferGroup, ShopGroupContentTabs, ShopGroupContentCurrency, ChestGroupContent>(
        catalogue);
    // The configuration of offers names these cards.
    AddTemplates<ShopOfferView, ShopOfferDynamicRewardView, ShopOfferBundleSet>(catalogue);
    AddTemplate<ShopOfferDynamicRewardView>(catalogue, "ShopGiftCard");
}

// Shows purchases and other news that the player has not seen yet.
static void RegisterUnseenNewsStep(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::LatePurchase,
                    .tryStart = ShowWaitingNews,
                    .listen = [](Behaviour& workshop, std::function<void()> again) {
                        workshop.Listen(Services().news.onNews, std::move(again));
                    }});
}

void RegisterShop(GameServices& game) {
    RegisterUnseenNewsStep(game.workshopSteps);
    RegisterChests(game.shop, game.workshopSteps);
    RegisterChestEndPresenter(game.news);
    InstallStoreDialog(game.device.store);
}

} // namespace vettle
