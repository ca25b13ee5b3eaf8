#include "Features/Shop/Chests/ChestPopups.h"

#include "Features/Shop/Chests/TLEChestView.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Record.h"
#include "Services/Player/NewsService.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Windows/IShopWindow.h"

namespace vettle {

static void OpenMachines(ModelGuid event) {
    OpenShop({.source = "TLEChest",
              .sectionId = kModuleFactorySection.String(),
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
    _background->Show(payload.scenery.String());
    _title->text = payload.title.String();
    _description->text = Translate("feature_tle_popup_desc_ended");
    const bool hadKeys = payload.keys > 0;
    _conversion->SetActive(hadKeys);
    _goToShopButton->SetActive(hadKeys);
    _gotItButton->SetActive(!hadKeys);
    if (hadKeys) ShowConversion();
    _goToShopButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        CloseWithResultAsync(true);
    });
    CloseOn(*_gotItButton);
}

void TLEChestEndPopup::ShowConversion() {
    _keyLook = Services().assetLoader.LoadNow<CurrencyStaticData>(payload.keyLook.String());
    if (_keyLook)
        _fromItem->Show(std::make_shared<ItemViewModel>(ItemViewModel{CountedItem{&_keyLook.Asset(), payload.keys}}));
    _toItem->Show(CurrencyReward(CurrenciesType::PrintKey, payload.printKeys));
    for (RewardItemView* item : {&*_fromItem, &*_toItem}) {
        CreateItemInfoGroup({item});
        item->MarkReceived();
    }
    _description->text = Translate("feature_tle_popup_desc_ended_conversion", _fromItem->GetLocalizedName(),
                                   _toItem->GetLocalizedName());
}

Task<> ShowChestNewsAsync(ModelGuid event, bool isEndSoon) {
    const auto popup = Services().popups.EnqueueLast<TLEChestWelcomeAndEndSoonPopup>({event, isEndSoon});
    if (co_await popup.AwaitAnswer()) OpenMachines(event);
}

static const Text kMachineFeature = "machine";

static Task<> ShowChestEndAsync(News news) {
    const auto farewell = FromBytes<TLEChestEndPopupPayload>(news.note.View());
    const auto closed = co_await Services().popups.EnqueueLast<TLEChestEndPopup>(farewell).AwaitClosed();
    if (closed.output) OpenMachines({});
}

std::optional<Task<>> TryEndChest(ModelGuid event) {
    const TleChestEventController* const chest = ChestEvents().TryGetEventById(event);
    if (!chest) return {};
    const TLEChestEventContent& content = chest->Content();
    const int keys = chest->Model().keysAmount; // read first, because the conversion removes them
    const TLEChestEndPopupPayload farewell{.title = Translate(content.eventNameLocalized),
                                           .scenery = chest->Bundle().scenery,
                                           .keyLook = content.keyAssetKey,
                                           .keys = keys,
                                           .printKeys = keys * content.conversionRateToStandaloneKey};
    if (Services().backend.ExecuteAction(ConvertExpiredTLEChestKeysAction(event)) != ActionResult::Success) return {};
    return ShowNewsAsync(Services().news.AddGift(kMachineFeature, Empty, {ToBytes(farewell)}));
}

void RegisterChestEndPresenter(NewsService& news) { news.featurePresenters[kMachineFeature] = ShowChestEndAsync; }

void TLEChestEndPopupPayload::Describe(Record<TLEChestEndPopupPayload>& record) {
    record.Member(1, "Title", &TLEChestEndPopupPayload::title);
    record.Member(2, "Scenery", &TLEChestEndPopupPayload::scenery);
    record.Member(3, "KeyLook", &TLEChestEndPopupPayload::keyLook);
    record.Member(4, "Keys", &TLEChestEndPopupPayload::keys);
    record.Member(5, "PrintKeys", &TLEChestEndPopupPayload::printKeys);
}

} // namespace vettle
