// What an event's machine tells the player outside the shop: it has come, it leaves soon, it has gone.
#pragma once

#include "Features/LiveEvents/TLEChestEvent.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

class NewsService;

struct TLEChestWelcomePopupPayload {
    ModelGuid event;
    bool isEndSoon = false;
};

// Answers whether the player wants to go there.
class TLEChestWelcomeAndEndSoonPopup : public PopupViewBase<TLEChestWelcomePopupPayload, bool> {
private:
    void DoInitialize() override;

    Part<Scenery> _background{this, "background"};
    Part<Label> _headTitleText{this, "headTitleText"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    Part<Button> _goToFeatureButton{this, "goToFeatureButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

struct TLEChestEndPopupPayload { // all that it shows: its event goes with it
    Text title, scenery, keyLook;
    int keys = 0; // that were left
    int printKeys = 0; // which they have become

    static void Describe(Record<TLEChestEndPopupPayload>& record);
};

class TLEChestEndPopup : public PopupViewBase<TLEChestEndPopupPayload, bool> {
private:
    void DoInitialize() override;
    void ShowConversion();

    AssetReference<CurrencyStaticData> _keyLook;
    Part<Scenery> _background{this, "background"};
    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<View> _conversion{this, "conversion"};
    Part<RewardItemView> _fromItem{this, "fromItem", Required, "conversion"};
    Part<Image> _arrow{this, "arrow", Required, "conversion"};
    Part<RewardItemView> _toItem{this, "toItem", Required, "conversion"};
    Part<Button> _goToShopButton{this, "goToShopButton"};
    Part<Button> _gotItButton{this, "gotItButton"};
};

Task<> ShowChestNewsAsync(ModelGuid event, bool isEndSoon);
// Makes something of use of the keys that are left, and tells of it until the player has seen it. None: it was refused.
std::optional<Task<>> TryEndChest(ModelGuid event);
void EnterChestFarewells(NewsService& news);

} // namespace vettle
