#include "Features/Shop/Chests/ChestPopups.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/Shop/Chests/TLEChestView.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Windows/IShopWindow.h"

namespace vettle {

static void OpenMachines(ModelGuid event) {
    OpenShop({.source = "TLEChest",
              .sectionId = kModuleFactorySection.AsText().String(),
              .tabId = event.IsNone() ? "" : ToText(event)});
}

void TLEChestWelcomeAndEndSoonPopup::DoInitialize() {
    BackendClient& backend = Services().backend;
    if (payload.isEndSoon)
        (void)backend.ExecuteAction(SetTLEChestEndSoonPopupLastShowTimeAction(payload.event));
    else
        (void)backend.ExecuteAction(SetTLEChestWelcomeShownAction(payload.event));

    const TleChestEventController* const chest = ChestEvents().TryGetEventById(payload.event);
    if (!chest) throw std::runtime_error("the chest's event is over");
    CloseWith(SubjectOfEvent(payload.event));
    _background->Show(chest->Bundle().scenery.String());
    _headTitleText->text = Translate(chest->Content().eventNameLocalized);
    _descriptionText->text =
        Translate(payload.isEndSoon ? "feature_tle_popup_desc_end_soon" : "feature_tle_popup_desc_welcome");
    _timer->ShowUntilEndOf(chest->Model().schedule);
    _goToFeatureButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        CloseWithResultAsync(true);
    });
    CloseOn(*_closeButton);
}

void TLEChestEndPopup::DoInitialize() {
    const TleChestEventController* const chest = ChestEvents().TryGetEventById(payload.event);
    if (!chest) throw std::runtime_error("the chest's event is gone");
    const TLEChestEventContent& content = chest->Content();
    _background->Show(chest->Bundle().scenery.String());
    _title->text = Translate(content.eventNameLocalized);
    _conversion->SetActive(payload.keys > 0);
    _goToShopButton->SetActive(payload.keys > 0);
    _gotItButton->SetActive(payload.keys == 0);
    _description->text = Translate("feature_tle_popup_desc_ended");
    if (payload.keys > 0) {
        _fromItem->Show(TLEChestKeyReward(payload.keys, content.keyId));
        _toItem->Show(CurrencyReward(CurrenciesType::PrintKey, payload.keys * content.conversionRateToStandaloneKey));
        for (RewardItemView* item : {&*_fromItem, &*_toItem}) CreateItemInfoGroup({item});
        _description->text = Translate("feature_tle_popup_desc_ended_conversion", _fromItem->GetLocalizedName(),
                                       _toItem->GetLocalizedName());
    }
    _goToShopButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        CloseWithResultAsync(true);
    });
    CloseOn(*_gotItButton);
}

// To the machines if he has asked for them, and nothing else comes over them.
static void GoOnAfter(const PopupCloseResult<bool>& closed, ModelGuid event) {
    if (closed.output)
        OpenMachines(event);
    else
        Services().workshopSteps.GoOn();
}

Task<> ShowChestNewsAsync(ModelGuid event, bool isEndSoon) {
    GoOnAfter(co_await Services().popups.EnqueueLast<TLEChestWelcomeAndEndSoonPopup>({event, isEndSoon}).AwaitClosed(),
              event);
}

Task<> ShowChestEndAsync(ModelGuid event) {
    const TleChestEventController* const chest = ChestEvents().TryGetEventById(event);
    const int keys = chest ? chest->Model().keysAmount : 0; // before they are converted
    const auto popup = Services().popups.EnqueueLast<TLEChestEndPopup>({event, keys});
    (void)co_await popup.AwaitShown(); // with the event's looks, which go with it
    (void)Services().backend.ExecuteAction(ConvertExpiredTLEChestKeysAction(event));
    GoOnAfter(co_await popup.AwaitClosed(), {});
}

} // namespace vettle
