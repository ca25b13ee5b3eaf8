#include "UI/Items/UICurrencyComponent.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// The source is the topmost window, such as "HubWindow_top_bar".
static void OpenShopForCurrency(CurrenciesType type) {
    OpenShop({.source = ToName(Services().ui.GetTopOpenedWindow()) + "_top_bar",
              .sectionId = FindSellingSection(type).String(),
              .offerId = FindPackOf(type, Services().backend.Player()).String()});
}

void UICurrencyComponent::OnCreated() {
    for (UICurrencyContainer* slot : _currencyContaines)
        slot->onBuyClick.Add([this, slot] { OnCurrencyBuyClick(*slot); });
    Listen<&UICurrencyComponent::OnCurrencyUpdated>(Services().currencies.onCurrencyUpdated);
    Listen(Services().currencies.onCurrencyArrived,
           [this](CurrenciesType type, int amount) { UpdateText(type, amount, true); });
    KeepUpToDate<&UICurrencyComponent::RefreshAll>(*this);
    Listen<&UICurrencyComponent::OnMetaResourceUpdated>(Services().hub);
    RefreshAll();
}

void UICurrencyComponent::RefreshAll() {
    for (const UICurrencyContainer* slot : _currencyContaines) UpdateTextImmediately(slot->Type(), 0);
}

int UICurrencyComponent::GetBalance(CurrenciesType type) const {
    const CurrencyService& currencies = Services().currencies;
    return isForOneReward ? currencies.GetAmount(type) : currencies.GetShownAmount(type);
}

void UICurrencyComponent::ShowValue(CurrenciesType type, int value) {
    for (UICurrencyContainer* slot : _currencyContaines)
        if (slot->Type() == type) slot->UpdateValue(FormattedAmount(value));
    if (_currencyMetaRewardContainer && _currencyMetaRewardContainer->IsActiveForResource(CurrencyMetaResource(type)))
        _currencyMetaRewardContainer->RefreshView(value);
}

// If the bar is already counting towards the new balance, it continues.
void UICurrencyComponent::OnCurrencyUpdated(const CurrencyContainer& currency) {
    const CurrenciesType type = currency.data.type;
    const Count& count = _counts[type];
    if (!count.tween.IsPlaying() || count.end != GetBalance(type)) UpdateTextImmediately(type, 0);
}

void UICurrencyComponent::OnMetaResourceUpdated(const MetaResourceAmountUpdatedMessage& message) {
    if (_currencyMetaRewardContainer && _currencyMetaRewardContainer->IsActiveForResource(*message.resource))
        _currencyMetaRewardContainer->RefreshView(message.balance);
}

void UICurrencyComponent::OnCurrencyBuyClick(const UICurrencyContainer& slot) {
    GivePressFeedback(GameSound::ShowPopUp);
    if (slot.BuyActionType() == OnBuyActionType::RedirectToShop)
        OpenShopForCurrency(slot.Type());
    else
        AskForMissingAsync(slot.Type(), 1, ToName(Services().ui.GetTopOpenedWindow()),
                           {.hideRequiredAmountView = true});
    onCurrencyBuyClicked.Raise(slot.Type());
}

UICurrencyContainer* UICurrencyComponent::FindSlot(CurrenciesType type) const {
    const auto slot = std::ranges::find(_currencyContaines, type, &UICurrencyContainer::Type);
    return slot == _currencyContaines.end() ? nullptr : *slot;
}

void UICurrencyComponent::SetActive(CurrenciesType type, bool isActive) {
    if (UICurrencyContainer* const slot = FindSlot(type)) slot->Node::SetActive(isActive);
}

void UICurrencyComponent::SetActive(const Poly<MetaResourceBase>& resource, int balance) {
    const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByResource(*resource);
    if (!_currencyMetaRewardContainer) return;
    _currencyMetaRewardContainer->Construct(look, resource);
    _currencyMetaRewardContainer->SetActive(true);
    _currencyMetaRewardContainer->RefreshView(balance);
}

void UICurrencyComponent::SetAllActive(bool isActive) {
    for (UICurrencyContainer* slot : _currencyContaines) slot->SetActive(isActive);
    if (_currencyMetaRewardContainer) _currencyMetaRewardContainer->SetActive(isActive);
}

void UICurrencyComponent::ShowOnly(const Poly<MetaResourceBase>& resource) {
    SetAllActive(false);
    const auto* const currency = resource.As<CurrencyMetaResource>();
    if (currency && FindSlot(currency->type))
        SetActive(currency->type, true);
    else
        SetActive(resource, resource->GetOwned(Services().backend.Player()));
}

bool UICurrencyComponent::IsActive(CurrenciesType type) const {
    const UICurrencyContainer* const slot = FindSlot(type);
    return slot && slot->IsActive() && *slot->scale != Vector3();
}

void UICurrencyComponent::SlideTo(float y, Duration length) {
    _sliding.Start(MoveAxis(*this, anchoredPosition, &Vector3::y, y, length));
}
void UICurrencyComponent::Show(Duration length) { SlideTo((pivot->y - 1) * Size().y, length); }
void UICurrencyComponent::Hide(Duration length) { SlideTo(pivot->y * Size().y, length); }

void UICurrencyComponent::UpdateSortingLayer(SortingLayer layer, int order) { SetSorting(*this, layer, order); }

Image* UICurrencyComponent::GetImage(CurrenciesType type) const {
    Image* image = nullptr;
    for (const UICurrencyContainer* slot : _currencyContaines)
        if (slot->Type() == type) image = &slot->GetImage();
    return image;
}

Vector2 UICurrencyComponent::GetPosition(CurrenciesType type) const {
    const Image* const image = GetImage(type);
    return image ? image->ToWorld()(image->Rectangle().Centre()) : Vector2(Position());
}

void UICurrencyComponent::UpdateText(CurrenciesType type, int value, bool isAlreadyAdded) {
    const int balance = GetBalance(type);
    const int from = isAlreadyAdded ? balance - value : balance;
    const auto show = [this, type](int now) { ShowValue(type, now); };
    ShowValue(type, from);
    Count& count = _counts[type];
    count.end = from + value;
    count.tween.Start(ChangeFrom(from, count.end, Seconds(GameConfig::DurationAnim), show).Of(TargetOf(*this)));
    if (Image* const image = GetImage(type)) Pulse(*image, 1.5f, Seconds(0.2), 2);
}

void UICurrencyComponent::UpdateTextImmediately(CurrenciesType type, int value) {
    _counts[type].tween.Kill();
    ShowValue(type, value + GetBalance(type));
}

Task<> UICurrencyComponent::CollectAsync(CurrenciesType type, int amount, Vector2 from) {
    if (!GetImage(type)) co_return;
    constexpr int kMaxPictures = 8;
    constexpr Duration kFlight = Seconds(0.5);
    Services().currencies.PlayCollectionAnimationAsync(type, from, GetPosition(type), kFlight,
                                                       std::min(amount, kMaxPictures));
    co_await Delay(kFlight);
    Services().audio.PlaySound(GameSound::CurrencyFly, {.maxSameSounds = 1});
}

} // namespace vettle
