#pragma once

#include "UI/Controls/TwoStatesButton.h"
#include "UI/Items/UiItemDurationComponent.h"

namespace vettle {

struct SoftCurrencyPrice;

// What may be done a few times for nothing. Then it has a price, until the free ones come back.
struct FreeTries {
    int left = 0;
    int of = 0;
    const SoftCurrencyPrice* price = nullptr;
    EpochTime nextRecharge;
};

class FreeOrPricedButton : public TwoStatesButton {
public:
    void Show(const FreeTries& tries);
    void SetActiveLook(bool isActive); // it can be pressed either way

private:
    void OnBuilt() override;

    Setting<std::string> _activeInk{this, "activeInk", "ink"};
    Part<Image> _icon{this, "icon"};
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _freeText{this, "freeText"};
    Part<View> _priceView{this, "priceView"};
    Part<Image> _currencyIcon{this, "currencyIcon", Required, "priceView"};
    Part<Label> _priceText{this, "priceText", Required, "priceView"};
    Part<UiItemDurationComponent> _countdown{this, "countdown", Required, "priceView"};

    bool _isEnough = true; // for the price
};

} // namespace vettle
