#include "Features/Shop/ShopFeature.h"

#include "Features/Shop/Chests/ChestGroupContent.h"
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

// An id of a window or a card bears the name of its class.
template <class... Views> static void AddAll(Catalogue& catalogue) {
    (AddTemplate<Views>(catalogue, std::string(NodeKind::Of<Views>().name)), ...);
}

void AddShopWindows(Catalogue& catalogue) {
    AddAll<ShopWindow, ShopGroupContentTabs, ShopGroupContentCurrency, ChestGroupContent>(catalogue);
    AddAll<ShopOfferView, ShopOfferDynamicRewardView, ShopOfferBundleSet>(catalogue); // cards that offers name
    AddTemplate<ShopOfferDynamicRewardView>(catalogue, "ShopGiftCard");
}

void EnterShop(GameServices& game) {
    EnterLatePurchases(game.workshopSteps);
    EnterChests(game.shop, game.workshopSteps);
    AskInPlaceOfTheStore(game.device.store);
}

} // namespace vettle
