#include "UI/Shortage/NotEnoughConversionPopupView.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

static int ToInt(std::int64_t amount) { return Saturated<int>(static_cast<double>(amount)); }

void NotEnoughConversionPopupView::DoInitialize() {
    const ResourceConversion& conversion = payload.conversion;
    _fromCurrency->Show(conversion.spend->CreateGrantReward(ToInt(conversion.spendAmount)));
    _toCurrency->Show(conversion.grant->CreateGrantReward(ToInt(conversion.grantAmount)));
    for (RewardItemView* cell : {&*_fromCurrency, &*_toCurrency}) {
        cell->tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom;
        CreateItemInfoGroup({cell});
    }
    if (_fromCurrency->model) // a negative amount, so that its item info calls it a price
        _fromCurrency->model->item = conversion.spend->CreateGrantReward(-ToInt(conversion.spendAmount));
    const std::string spent = _fromCurrency->GetLocalizedName();
    const std::string received = _toCurrency->GetLocalizedName();
    _title->text = Translate("feature_not_enough_currency", received);
    _description->text = _toCurrency->GetLocalizedDescription() + " " + // may name a free way to get the resource
                         Translate("common_not_enough_popup_convert_desc_text", received, spent);
    ShowOwned();
    Listen(Services().currencies.onCurrencyUpdated, [this](const auto&) { ShowOwned(); });
    Listen<&NotEnoughConversionPopupView::OnResourceUpdated>(Services().hub);
    Listen<&NotEnoughConversionPopupView::OnConverted>(Services().hub);
    _convertButton->OnClick([this] { Convert(); });
    IgnoreAccidentalTaps(*_convertButton);
    CloseOn(*_closeButton);
    payload.episode->ReportShown(*conversion.grant);
}

// The player may get more while the pop-up waits behind others.
void NotEnoughConversionPopupView::ShowOwned() {
    const int owned = payload.conversion.spend->GetOwned(Services().backend.Player());
    _ownedText->text = Translate("feature_not_enough_owned", FormattedAmount(owned), _fromCurrency->GetLocalizedName());
}

// Waits until the shortage is over, so that the caller can pay before the reward screen appears.
static Task<> ShowConvertedAsync(std::shared_ptr<ShortageEpisode> episode, Poly<PlayerReward> converted) {
    HeldCurrencies held(List<Poly<PlayerReward>>{converted});
    co_await episode->AwaitEnd();
    co_await NextFrame();
    co_await ShowRewardScreensAsync({converted}, {.isPurchase = true, .held = std::move(held)});
}

void NotEnoughConversionPopupView::Convert() {
    Services().audio.PlaySound(GameSound::ClickBuyLootBox);
    const ResourceConversion& conversion = payload.conversion;
    BackendClient& backend = Services().backend;
    if (conversion.spend->GetOwned(backend.Player()) < conversion.spendAmount)
        return payload.episode->Ask({conversion.spend, ToInt(conversion.spendAmount)});
    const ResourceConversionAction convert(conversion.grant, payload.price.amount);
    const bool isDone = backend.ExecuteAction(Poly<PlayerActionRoot>(convert)) == PlatformResult::Success;
    if (isDone && payload.episode->options.isRewardScreenRequired)
        ShowConvertedAsync(payload.episode, conversion.grant->CreateGrantReward(_received));
    CloseAsync();
}

void NotEnoughConversionPopupView::OnConverted(const ResourceConvertedMessage& converted) {
    _received = converted.amount;
    payload.episode->OnConverted();
}

} // namespace vettle
