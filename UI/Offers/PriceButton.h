#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Model/Ids.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

struct ShopOfferInfo;

VETTLE_ENUM(PriceState, Free = 0, Price, TooLittle, Money,
            Unknown, // the store has not told its price
            Busy, SoldOut);

// A button that says what something costs, in the game's resources or in money, and whether the player can pay it. It
// follows his balance. What is too dear can still be pressed: that leads to `AskForMissingAsync`.
//     _buyButton->Show(price);
//     _buyButton->OnClick([this] { BuyAsync(); });
class PriceButton : public Button {
public:
    void Show(MetaResourcePrice price);
    void Show(StoreProductId product);
    void Show(const ShopOfferInfo& offer); // whichever it has
    void SetBusy(bool isBusy);             // while it is being paid for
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
    Setting<bool> _isMain{this, "isMain"}; // of a page that sells one thing alone
};

} // namespace vettle
