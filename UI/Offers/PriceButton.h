#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Model/Ids.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

struct ShopOfferInfo;

VETTLE_ENUM(PriceState, Free = 0, Price, Unaffordable, Money,
            Unknown, // the store has not sent the price yet
            Busy, SoldOut);

// A button that shows a price, in resources of the game or in money, and whether the player can pay it. It follows the
// player's balance. It can also be pressed when the player has too little: the listener then calls
// `AskForMissingAsync`.
//     _buyButton->Show(price);
//     _buyButton->OnClick([this] { BuyAsync(); });
class PriceButton : public Button {
public:
    void Show(MetaResourcePrice price);
    void Show(StoreProductId product);
    void Show(const ShopOfferInfo& offer); // the offer's price, in resources or money
    void SetBusy(bool isBusy);             // during the payment
    bool IsBusy() const { return _isBusy; }
    void SetSoldOut(bool isSoldOut);

    PriceState State() const;

protected:
    void OnBuilt() override { text = ""; }

private:
    void OnCreated() override;
    void Refresh();
    void RefreshIfShown() {
        if (_price || !_product.IsNull()) Refresh();
    }

    std::optional<MetaResourcePrice> _price;
    StoreProductId _product;
    bool _isBusy = false;
    bool _isSoldOut = false;
    Setting<bool> _isMain{this, "isMain"}; // highlights the button; for pages that sell only one thing
};

} // namespace vettle
