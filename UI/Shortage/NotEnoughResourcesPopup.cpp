#include "UI/Shortage/NotEnoughResourcesPopup.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/ResourceConversion.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {
namespace {

struct Source { // where a currency is to be had
    UIId window;
    const char* buttonText;
    const char* shopSection = "";
};

std::optional<CurrenciesType> CurrencyOf(const Poly<MetaResourceBase>& resource) {
    const auto* const currency = resource.As<CurrencyMetaResource>();
    return currency ? std::optional(currency->type) : std::nullopt;
}

Source SourceOf(std::optional<CurrenciesType> type) {
    if (type == CurrenciesType::ScrapDust) return {UIId::ProcessingPlantWindow, "feature_workshop_txt_to_workshop"};
    if (type == CurrenciesType::Vettle || type == CurrenciesType::Vuvo)
        return {UIId::ShopWindow, "common_button_text_to_currency", "Currency"};
    return {UIId::ShopWindow, "common_txt_to_bundles", "Bundles"};
}

struct Shown {
    explicit Shown(const MetaResourceBase& resource) {
        const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByResource(resource);
        if (!look) return; // its event is over
        icon = look->sprite.AsText().String();
        name = Translate(look->nameLocalizationKey);
    }
    std::string icon, name;
};

int ToInt(std::int64_t amount) { return Saturated<int>(static_cast<double>(amount)); }

} // namespace

void NotEnoughResourcesPopup::DoInitialize() {
    PlayerModel& player = Services().backend.Player();
    const int owned = payload.resource->GetOwned(player);
    _currencyComponent->SetAllActive(false);
    _currencyComponent->SetActive(CurrenciesType::Vuvo, true);
    if (const auto type = CurrencyOf(payload.resource))
        _currencyComponent->SetActive(*type, true);
    else
        _currencyComponent->SetActive(payload.resource, owned);
    for (Node* buyButton : _currencyComponent->FindNodes("buyButton")) buyButton->SetActive(false);

    const int missing = payload.requiredAmount - owned;
    const auto conversion = ResolveConversion(payload.resource, payload.requiredAmount, player);
    const bool isConvertible = missing > 0 && conversion;
    const std::string name = Shown(*payload.resource).name;
    const bool isShort = isConvertible || !payload.hideRequiredAmountView;
    _title->text = isShort ? Translate("feature_not_enough_currency", name) : name;
    _toCurrency->Show(payload.resource->CreateGrantReward(isShort ? std::max(0, missing) : owned));
    for (Node* node : std::initializer_list<Node*>{&*_fromCurrency, &*_arrow, &*_convertButton})
        node->SetActive(isConvertible);
    if (isConvertible)
        OfferConversion(*conversion);
    else
        ShowWhereToGet();
    CloseOn(*_closeButton);
}

void NotEnoughResourcesPopup::OfferConversion(const ResourceConversion& conversion) {
    _redirectButton->SetActive(false);
    _description->text = Translate("common_not_enough_popup_convert_desc_text", Shown(*conversion.grant).name,
                                   Shown(*conversion.spend).name);
    _fromCurrency->Show(conversion.spend->CreateGrantReward(ToInt(conversion.spendAmount)));
    _convertButton->OnClick([this, conversion] { ConvertAsync(conversion); });
}

Task<> NotEnoughResourcesPopup::ConvertAsync(ResourceConversion conversion) {
    using enum NotEnoughCurrencyFeedbackType;
    BackendClient& backend = Services().backend;
    Services().audio.PlaySound(GameSound::ClickBuyLootBox);
    if (conversion.spend->GetOwned(backend.Player()) >= conversion.spendAmount) {
        const ResourceConversionAction convert(payload.resource, payload.requiredAmount);
        const bool isDone = backend.ExecuteAction(Poly<PlayerActionRoot>(convert)) == PlatformResult::Success;
        CloseWithResultAsync(isDone ? Success : Closed);
        co_return;
    }
    NotEnoughResourcesPayload need{conversion.spend, ToInt(conversion.spendAmount)};
    const auto answer = co_await Services().popups.EnqueueFirst<NotEnoughResourcesPopup>(std::move(need)).AwaitClosed();
    if (answer.IsCompleted() && answer.output == Redirect) CloseWithResultAsync(Redirect);
}

void NotEnoughResourcesPopup::ShowWhereToGet() {
    const std::optional<CurrenciesType> type = CurrencyOf(payload.resource);
    const auto [icon, name] = Shown(*payload.resource);
    const auto& refills = Services().backend.Player().Config().rechargeableConfigs;
    const RechargeableConfig* const refill = payload.hideRequiredAmountView && type ? refills.Find(*type) : nullptr;
    if (refill)
        _description->text = Translate("common_txt_description_nep", refill->rechargeAmount, icon, name,
                                       static_cast<int>(refill->duration.ToSeconds() / 60), refill->rechargeLimit);
    else if (type == CurrenciesType::ScrapDust)
        _description->text = Translate("feature_workshop_txt_description_nep");
    else
        _description->text = Translate("feature_not_enough_text_play_to_earn_part_1", icon, name);

    const Source source = SourceOf(type);
    _redirectButton->text = Translate(source.buttonText);
    _redirectButton->SetActive(!refill && Services().ui.HasWindow(source.window));
    _redirectButton->OnClick([this, source] {
        Services().audio.PlaySound(GameSound::ClickTab);
        CloseWithResultAsync(NotEnoughCurrencyFeedbackType::Redirect);
        Services().ui.OpenWindow(source.window, {.parameter = ShopWindowParameter{"NotEnough", source.shopSection}});
    });
}

} // namespace vettle
