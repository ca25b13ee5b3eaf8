// What an event's machine tells the player outside the shop: it has come, it leaves soon, it has gone.
#pragma once

#include "Features/LiveEvents/TLEChestEvent.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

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

struct TLEChestEndPopupPayload {
    ModelGuid event;
    int keys = 0; // that were left
};

class TLEChestEndPopup : public PopupViewBase<TLEChestEndPopupPayload, bool> {
private:
    void DoInitialize() override;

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
// Makes something of use of the keys that are left, and tells of it.
Task<> ShowChestEndAsync(ModelGuid event);

} // namespace vettle
