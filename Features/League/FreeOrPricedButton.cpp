#include "Features/League/FreeOrPricedButton.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/ShowEither.h"

namespace vettle {

void FreeOrPricedButton::OnBuilt() {
    IgnoreAccidentalTaps(*this, [this] { return _priceView->IsActiveSelf() ? *_priceText->text : *_freeText->text; });
}

void FreeOrPricedButton::Show(const FreeTries& tries) {
    const bool isFree = tries.left > 0;
    ShowEither(*_freeText, *_priceView, isFree);
    _freeText->text = Translate("league_free_tries", tries.left, tries.of);
    if (isFree || !tries.price) return;
    const CurrencyService& currencies = Services().currencies;
    _currencyIcon->sprite = currencies.GetCurrency(tries.price->currencyType).Sprite().String();
    _priceText->text = FormattedAmount(tries.price->amount);
    _isEnough = currencies.IsEnough(tries.price->currencyType, tries.price->amount);
    SetActiveLook(IsInActiveState());
    _countdown->ShowUntil({}, tries.nextRecharge);
}

void FreeOrPricedButton::SetActiveLook(bool isActive) {
    SetSubViewsState(isActive);
    const Look& look = Stage::Current().look;
    const Color ink = look.GetColor(isActive ? _activeInk.Get() : "ink");
    for (Label* const text : {&*_nameText, &*_freeText}) text->color = ink;
    _icon->color = ink;
    _priceText->color = look.GetColor(_isEnough ? "ink" : "bad");
}

} // namespace vettle
