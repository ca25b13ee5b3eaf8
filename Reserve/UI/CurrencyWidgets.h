// Views for currencies besides the bar, `UICurrencyComponent`.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Player/CurrencyService.h"

namespace vettle {

// Moves its content into the screen while the currency service asks for it.
class UICurrencyDisplayComponent : public View {
private:
    void OnCreated() override;
    void ToggleComponent(bool isVisible);

    Setting<float> _yShift{this, "yShift", 80};
    bool _isVisible = false;
};

// A currency's icon and an amount, such as "+250".
class UICurrencyIndicator : public View {
public:
    void Initialize(const CurrencyContainer& currency, int number, const std::string& symbolsAtStart = {});
    void UpdateNumber(int number);
    void UpdateColor(Color color) { _numberText->color = color; }

private:
    Part<Image> _previewImage{this, "previewImage"};
    Part<Label> _numberText{this, "numberText"};
};

// An amount and its icon, for other views.
class CurrencyCompactInfoUI : public View {
public:
    void Initialize(int amount, const SpriteId& icon, CurrenciesType type);
    void Initialize(int amount);

    CurrenciesType CurrencyType() const { return _type; }
    int Amount() const { return _value; }
    Image& Icon() const { return *_icon; }

private:
    CurrenciesType _type{};
    int _value = 0;
    Part<Image> _icon{this, "icon"};
    Part<Label> _amount{this, "amount"};
};

} // namespace vettle
