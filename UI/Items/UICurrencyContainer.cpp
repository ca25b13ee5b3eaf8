#include "UI/Items/UICurrencyContainer.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void UICurrencyContainer::OnCreated() {
    if (_buyButton) {
        _buyButton->SetActive(CanGetMore());
        _buyButton->OnClick([this] { onBuyClick.Raise(); });
    }
    if (_image->sprite->empty()) _image->sprite = Services().currencies.GetCurrency(_type).Sprite().String();
}

static const RechargeableConfig* RefillOf(CurrenciesType type) {
    return Services().backend.Player().Config().rechargeableConfigs.Find(type);
}

// Whether the player can get more now: the shop sells the currency, or it recharges and is not full.
bool UICurrencyContainer::CanGetMore() const {
    if (_buyActionType == OnBuyActionType::RedirectToShop) return true;
    const RechargeableConfig* const refill = RefillOf(_type);
    return !refill || Services().currencies.GetShownAmount(_type) < refill->rechargeLimit;
}

void UICurrencyContainer::UpdateValue(const std::string& formattedValue) {
    const RechargeableConfig* const refill = RefillOf(_type);
    if (_buyButton) _buyButton->SetActive(CanGetMore());
    _valueText->text = refill ? formattedValue + "/" + std::to_string(refill->rechargeLimit) : formattedValue;
}

void UIMetaRewardCurrencyContainer::Construct(const CurrencyStaticData* look, Poly<MetaResourceBase> resource) {
    _metaResource = std::move(resource);
    if (look)
        _image->sprite = look->sprite.String();
    else
        LogError("Error while getting static data for resource " + _metaResource->GetAnalyticsId());
}

void UIMetaRewardCurrencyContainer::RefreshView(int balance) { _valueText->text = FormattedAmount(balance); }

bool UIMetaRewardCurrencyContainer::IsActiveForResource(const MetaResourceBase& resource) const {
    return IsActive() && !_metaResource.IsNull() && *_metaResource == resource;
}

} // namespace vettle
