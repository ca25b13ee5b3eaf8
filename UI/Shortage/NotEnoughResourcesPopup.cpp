#include "UI/Shortage/NotEnoughResourcesPopup.h"

#include "Services/Offers/OfferService.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Items/ShowEither.h"
#include "UI/Offers/OffersContent.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

std::optional<CurrenciesType> CurrencyOf(const Poly<MetaResourceBase>& resource) {
    const auto* const currency = resource.As<CurrencyMetaResource>();
    return currency ? std::optional(currency->type) : std::nullopt;
}

// The section of the shop that the button opens if no offer contains enough. Null: the processing plant makes the
// resource.
SectionId GetDefaultSection(std::optional<CurrenciesType> type) {
    if (type == CurrenciesType::ScrapDust) return {};
    return type && FindSellingSection(*type) == kCurrencySection ? kCurrencySection : kBundlesSection;
}

// Returns how much the processing plant gives back for the levels of modules that no robot uses.
int GetRefundForUnusedModules(const PlayerModel& player, CurrenciesType type) {
    if (!player.ProcessingPlant().isUnlocked) return 0;
    List<ModuleTemplateId> unused = Empty;
    for (const Owned<ModuleSaveData>& module : player.Inventory().modules)
        if (!Services().robots.IsModuleUsedRobot(module->TemplateId())) unused.Add(module->TemplateId());
    for (const Poly<PlayerReward>& reward : GetModuleResetRefund(player, unused))
        if (const auto* currency = reward.As<CurrencyReward>(); currency && currency->type == type)
            return currency->amount;
    return 0;
}

// Returns the height that the cards of the packs need. Larger packs show higher piles, so more packs need more height.
// A mark needs a crate, and a sticker needs room above the pile.
float HeightOf(const std::vector<OfferInGroup>& packs) {
    auto rows = static_cast<int>(packs.size());
    for (const OfferInGroup& pack : packs) {
        const Owned<OfferLabels>& labels = pack.offer->offerLabels;
        if (labels && !labels->xValue.IsEmpty()) rows = std::max(rows, 2);
        if (labels && labels->mostPopularEnabled) rows = 3;
    }
    return 250 + 60.0f * static_cast<float>(rows);
}

} // namespace

void NotEnoughResourcesPopup::DoInitialize() {
    const auto& [resource, amount] = payload.price;
    const bool isWithoutPrice = payload.isWithoutPrice;
    _place = anchoredPosition->y;
    const PlayerModel& player = Services().backend.Player();
    _currency->tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom;
    KeepUpToDate<&NotEnoughResourcesPopup::ShowOwned, CurrencyUpdatedMessage, MetaResourceAmountUpdatedMessage>(*this);
    ShowOwned();

    const std::optional<CurrenciesType> type = CurrencyOf(resource);
    const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByResource(*resource);
    const std::string icon = look ? look->sprite.String() : "";
    const std::string name = look ? Translate(look->nameLocalizationKey) : "";
    _title->text = isWithoutPrice ? name : Translate("feature_not_enough_currency", name);
    const RechargeableConfig* const refill = type ? player.Config().rechargeableConfigs.Find(*type) : nullptr;
    const bool isBossTicket = resource.As<BossFightTicketMetaResource>(); // sold only in this pop-up
    if (!type && look)
        _description->text = Translate(look->descriptionLocalizationKey); // names the source of an event's keys
    else if (refill)
        _description->text = Translate("common_txt_description_nep", refill->rechargeAmount, icon, name,
                                       static_cast<int>(refill->duration.ToSeconds() / 60), refill->rechargeLimit);
    else if (type == CurrenciesType::ScrapDust)
        _description->text = Translate("feature_workshop_txt_description_nep");
    else
        _description->text = Translate("feature_not_enough_text_play_to_earn_part_1", icon, name);
    // Like an offer, the refund is only named if it covers the whole missing amount.
    const int refund = type ? GetRefundForUnusedModules(player, *type) : 0;
    if (refund > 0 && refund >= amount - resource->GetOwned(player))
        _description->text = *_description->text + "\n" + Translate("shortage_refund", FormattedAmount(refund), icon);
    ShowEither(*_plant, *_currency, type == CurrenciesType::ScrapDust);

    _section = GetDefaultSection(type);
    ShowOffers();
    const bool isMadeByPlant = _section.IsNull();
    _currencyComponent->SetAllActive(false); // the bar shows only what offers may cost
    _currencyComponent->SetActive(CurrenciesType::Vuvo, type != CurrenciesType::Vuvo && !isMadeByPlant);
    _redirectButton->text = Translate(isMadeByPlant                  ? "feature_workshop_txt_to_workshop"
                                      : _section == kCurrencySection ? "common_button_text_to_currency"
                                                                     : "common_txt_to_bundles");
    const bool isOpen = !isMadeByPlant || player.ProcessingPlant().isUnlocked;
    _redirectButton->SetActive(!(refill && isWithoutPrice) && isOpen && !isBossTicket);
    _redirectButton->OnClick([this] { Redirect(); });
    CloseOn(*_closeButton);
    payload.episode->ReportShown(*resource);
}

// Shrinks the pop-up if it is too high, so that the machine behind it stays on the screen.
void NotEnoughResourcesPopup::OnResized() {
    constexpr float kMachineHeight = 340; // height of the machine above the board
    const float room = Parent()->Size().y / 2 - _place;
    const float fitting = std::min(1.0f, room / (Size().y / 2 + kMachineHeight));
    scale = Vector3(fitting, fitting, 1);
}

void NotEnoughResourcesPopup::ShowOwned() {
    const auto& [resource, amount] = payload.price;
    const int owned = resource->GetOwned(Services().backend.Player());
    if (!payload.isWithoutPrice && owned >= amount) return; // the pop-up is about to close
    _currency->Show(resource->CreateGrantReward(payload.isWithoutPrice ? owned : amount - owned));
    _progress->SetActive(!payload.isWithoutPrice && amount > 0);
    _ownedFill->fillAmount = ShareOf(owned, amount);
    _ownedText->text = FormattedAmount(owned) + "/" + FormattedAmount(amount);
    _missingText->text = Translate("shortage_missing", FormattedAmount(amount - owned));
}

// Shows up to three offers that contain the whole missing amount.
void NotEnoughResourcesPopup::ShowOffers() {
    constexpr int kOffersAmount = 3;
    const PlayerModel& player = Services().backend.Player();
    const auto& [resource, amount] = payload.price;
    const std::vector<OfferInGroup> offers =
        Services().offers.GetResourceRelativeOffers(*resource, amount - resource->GetOwned(player), kOffersAmount);
    _offersContent->SetActive(!offers.empty());
    if (offers.empty()) {
        // the player may buy several of these
        const auto some = Services().offers.GetResourceRelativeOffers(*resource, 1, 1);
        if (!some.empty()) _offer = some.front().offer->offerId.AsText();
        return;
    }
    for (View* const picture : std::initializer_list<View*>{&*_currency, &*_plant})
        picture->SetActive(false); // makes room for the offers
    for (const OfferInGroup& offer : offers) {
        const SectionId& section = GetPlacementOfferInfo(player.Config(), *offer.offer).section;
        if (section.IsNull()) continue;
        _section = section;
        _offer = offer.offer->offerId.AsText();
        break;
    }
    const Text place = NotEnoughLocation(*resource);
    auto& content = Attach<OffersContent>(
        *_offersContent, [place](const OfferInGroup& offer) { return OfferRewardSource(*offer.offer, place); });
    content.Show(offers);
    _offersContent->layoutSize = {_offersContent->layoutSize->x, HeightOf(offers)};
    content.purchased.Add([this] { payload.episode->CloseAll(); });
    content.left.Add([this] { payload.episode->Redirect(); });
}

void NotEnoughResourcesPopup::Redirect() {
    payload.episode->Redirect();
    Services().audio.PlaySound(GameSound::ClickTab);
    if (_section.IsNull())
        Services().ui.OpenWindow(UIId::ProcessingPlantWindow);
    else
        OpenShop({.source = "NotEnough", .sectionId = _section.String(), .offerId = _offer.String()});
}

} // namespace vettle
