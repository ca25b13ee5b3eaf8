#include "UI/Windows/IShopWindow.h"

#include "Services/GameServices.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/UICoreProvider.h"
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
    // The rewards of a late payment stay, because the player has not seen them yet.
    for (ScrollRewardsSolidWindow* const rewards : Services().uiCore.uiCanvas.FindAllBelow<ScrollRewardsSolidWindow>())
        if (rewards->IsOfChest()) rewards->Close();
    if (!parameter.sectionId.empty()) shop->SelectGroup(Text(parameter.sectionId));
    if (!parameter.offerId.empty()) shop->ScrollToOffer(Text(parameter.offerId));
}

} // namespace vettle
