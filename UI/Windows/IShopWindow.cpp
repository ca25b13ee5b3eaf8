#include "UI/Windows/IShopWindow.h"

#include "Services/GameServices.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void OpenShop(ShopWindowParameter parameter) {
    UIService& ui = Services().ui;
    WindowBase* const window = ui.GetOpenedWindow(UIId::ShopWindow);
    auto* const shop = dynamic_cast<IShopWindow*>(window);
    if (!shop || window->GetState() == UIStateType::UIStateClosing) {
        ui.OpenWindowWithLoadingScreenAsync(UIId::ShopWindow, {.parameter = std::move(parameter)});
        return;
    }
    if (!parameter.sectionId.empty()) shop->SelectGroup(Text(parameter.sectionId));
    if (!parameter.offerId.empty()) shop->ScrollToOffer(Text(parameter.offerId));
}

} // namespace vettle
