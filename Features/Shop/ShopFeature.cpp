#include "Features/Shop/ShopFeature.h"

#include "Features/Shop/Chests/ChestGroupContent.h"
#include "Features/Shop/Chests/ChestPopups.h"
#include "Features/Shop/Chests/ChestSection.h"
#include "Features/Shop/LatePurchases.h"
#include "Features/Shop/OffersGroupContents.h"
#include "Features/Shop/ShopWindow.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/GameServices.h"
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

void RegisterShop(GameServices& game) {
    RegisterUnseenNewsStep(game.workshopSteps);
    RegisterChests(game.shop, game.workshopSteps);
    RegisterChestEndPresenter(game.news);
    InstallStoreDialog(game.device.store);
}

} // namespace vettle
