// Pop-ups that tell the player, outside the shop, that an event's machine has arrived, leaves soon or has left.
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

// The result is true if the player wants to see the machine.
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

struct TLEChestEndPopupPayload { // has everything that the pop-up shows, because the event is gone by then
    Text title, scenery, keyLook;
    int keys = 0;      // unused keys of the event
    int printKeys = 0; // received for these keys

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
// Converts the unused keys and shows the result. The message is kept until the player has seen it. Returns no task if
// the conversion failed.
std::optional<Task<>> TryEndChest(ModelGuid event);
void RegisterChestEndPresenter(NewsService& news);

} // namespace vettle
