#include "UI/Offers/PriceButton.h"

#include "Services/Player/MetaRewardService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/IAPService.h"
#include "Services/StaticData/LookData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"

namespace vettle {

void PriceButton::OnCreated() {
    IgnoreAccidentalTaps(*this);
    KeepUpToDate<&PriceButton::RefreshIfShown, CurrencyUpdatedMessage, MetaResourceAmountUpdatedMessage>(*this);
    Listen<&PriceButton::RefreshIfShown>(Services().iap.onPricesUpdated);
}

void PriceButton::Show(MetaResourcePrice price) {
    _price = std::move(price);
    _product = {};
    Refresh();
}

void PriceButton::Show(StoreProductId product) {
    _price.reset();
    _product = std::move(product);
    Refresh();
}

void PriceButton::Show(const ShopOfferInfo& offer) {
    if (offer.metaResourcePrice)
        Show(*offer.metaResourcePrice);
    else if (offer.storeProduct)
        Show(offer.storeProduct->productId);
}

void PriceButton::SetBusy(bool isBusy) {
    _isBusy = isBusy;
    Refresh();
}

void PriceButton::SetSoldOut(bool isSoldOut) {
    _isSoldOut = isSoldOut;
    Refresh();
}

PriceState PriceButton::State() const {
    if (_isSoldOut) return PriceState::SoldOut;
    if (_isBusy) return PriceState::Busy;
    if (!_price) return Services().iap.TryGetStoreProductInfo(_product) ? PriceState::Money : PriceState::Unknown;
    if (_price->amount < 1 || _price->IsFree()) return PriceState::Free;
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player && _price->IsEnough(*player) ? PriceState::Price : PriceState::Unaffordable;
}

void PriceButton::Refresh() {
    const PriceState state = State();
    SetBox(state == PriceState::Free || (_isMain && (state == PriceState::Price || state == PriceState::Money))
               ? "price"
           : state == PriceState::Unaffordable ? "tooDear"
                                               : "quiet");
    interactable = state != PriceState::Busy && state != PriceState::SoldOut;
    sprite = "";
    switch (state) {
    case PriceState::Free: text = Translate("common_currency_title_free"); break;
    case PriceState::SoldOut: text = Translate(_price && _price->IsFree() ? "shop_taken" : "shop_sold_out"); break;
    case PriceState::Busy: text = "…"; break;
    case PriceState::Unknown: text = Translate("shop_btn_buy"); break;
    case PriceState::Money: text = FormattedMoney(*Services().iap.TryGetStoreProductInfo(_product)); break;
    case PriceState::Price:
    case PriceState::Unaffordable:
        if (const CurrencyStaticData* look = Services().metaRewards.GetStaticDataByResource(*_price->resource))
            sprite = look->sprite.String();
        text = FormattedAmount(_price->amount);
    }
}

} // namespace vettle
