// Currencies outside of the bar that `UICurrencyComponent` is.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Player/CurrencyService.h"

namespace vettle {

// Moves what it holds into the screen while somebody asks the currency service for it.
class UICurrencyDisplayComponent : public View {
private:
    void OnCreated() override;
    void ToggleComponent(bool isVisible);

    Setting<float> _yShift{this, "yShift", 80};
    bool _isVisible = false;
};

// A currency's picture and a number of it, "+250" for example.
class UICurrencyIndicator : public View {
public:
    void Initialize(const CurrencyContainer& currency, int number, const std::string& symbolsAtStart = {});
    void UpdateNumber(int number);
    void UpdateColor(Color color) { _numberText->color = color; }

private:
    Part<Image> _previewImage{this, "previewImage"};
    Part<Label> _numberText{this, "numberText"};
};

// An amount and its picture, inside other views.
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
