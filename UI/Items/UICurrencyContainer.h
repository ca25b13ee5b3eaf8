#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

struct CurrencyStaticData;

VETTLE_ENUM(OnBuyActionType, RedirectToShop = 0, OpenNotEnoughPopup);

// One currency in the bar: its picture, the balance and a button to get more. The layout sets the currency:
// `"currencyContaines/1": {"type": "Vuvo"}`.
class UICurrencyContainer : public View {
public:
    Event<> onBuyClick;

    CurrenciesType Type() const { return _type; }
    OnBuyActionType BuyActionType() const { return _buyActionType; }
    Image& GetImage() const { return *_image; }

    void UpdateValue(const std::string& formattedValue); // adds the limit if the currency recharges

private:
    void OnCreated() override;
    bool CanGetMore() const;

    Setting<CurrenciesType> _type{this, "type"};
    Setting<OnBuyActionType> _buyActionType{this, "buyActionType"};
    Part<Image> _image{this, "image"};
    Part<Label> _valueText{this, "valueText"};
    Part<Button> _buyButton{this, "buyButton", Optional};
};

// The same for a resource of an event, such as keys or tickets.
class UIMetaRewardCurrencyContainer : public View {
public:
    void Construct(const CurrencyStaticData* look, Poly<MetaResourceBase> resource);
    void RefreshView(int balance);
    bool IsActiveForResource(const MetaResourceBase& resource) const;

private:
    Poly<MetaResourceBase> _metaResource;
    Part<Image> _image{this, "image"};
    Part<Label> _valueText{this, "valueText"};
};

} // namespace vettle
