#pragma once

#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

struct ResourceConversion;

struct NotEnoughResourcesPayload {
    Poly<MetaResourceBase> resource;
    int requiredAmount = 0;              // the whole price
    bool hideRequiredAmountView = false; // nothing has to be paid: the player only wants more
};

// What a player is offered who cannot pay: the missing amount for something else, or the way to where it is to be had.
class NotEnoughResourcesPopup : public PopupViewBase<NotEnoughResourcesPayload, NotEnoughCurrencyFeedbackType> {
private:
    void DoInitialize() override;
    void OfferConversion(const ResourceConversion& conversion);
    void ShowWhereToGet();
    Task<> ConvertAsync(ResourceConversion conversion);

    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<View> _amounts{this, "amounts"};
    Part<RewardItemView> _fromCurrency{this, "fromCurrency", Required, "amounts"};
    Part<Image> _arrow{this, "arrow", Required, "amounts"};
    Part<RewardItemView> _toCurrency{this, "toCurrency", Required, "amounts"};
    Part<Button> _convertButton{this, "convertButton"};
    Part<Button> _redirectButton{this, "redirectButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
