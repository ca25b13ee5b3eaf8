#pragma once

#include "UI/Controls/TwoStatesButton.h"
#include "UI/Items/UiItemDurationComponent.h"

namespace vettle {

struct SoftCurrencyPrice;

// An action with a few free uses. When none is left, it has a price until they recharge.
struct FreeTries {
    int left = 0;
    int of = 0;
    const SoftCurrencyPrice* price = nullptr;
    std::optional<EpochTime> nextRecharge; // no value if the season ends first
};

class FreeOrPricedButton : public TwoStatesButton {
public:
    void Show(const FreeTries& tries);
    void SetActiveLook(bool isActive); // changes only the colours: the button can always be pressed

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

    bool _isEnough = true; // the player can pay the price
};

} // namespace vettle
