#include "Features/Offers/OfferPopUp.h"

#include "Features/Promotions/PromoPopupController.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Offers/OfferLook.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Shop/ShopActions.h"
#include "UI/Offers/OfferPurchase.h"

namespace vettle {
namespace {

std::string PopupKeyOf(const ShopOfferInfo& offer) {
    const Owned<OfferPromoInfo>& promo = offer.promoInfo;
    return promo && promo->popupAssetKey ? promo->popupAssetKey->value.String() : std::string();
}

// The offer with the first group in which the player can buy it. Empty if there is none.
OfferInGroup FindPurchasable(const ShopOfferInfo& offer, const PlayerModel& player) {
    if (!player.offerGroups) return {};
    for (const ShopOfferGroupInfo& group : player.Config().offerGroups)
        if (HasItem(group.offers, &offer, &ConfigRef<OfferInfoBase>::Get) &&
            player.offerGroups->StatusOf(group, offer, player).isPurchasable)
            return player.offerGroups->TryGetState(group.groupId) ? OfferInGroup{&offer, &group} : OfferInGroup();
    return {};
}

std::vector<PromoPopupCandidate> FindPromotedOffers(const PlayerModel& player) {
    std::vector<PromoPopupCandidate> candidates;
    for (const ShopOfferInfo& offer : player.Config().offers) {
        if (!offer.promoInfo || !offer.promoInfo->IsAutoShowEnabled() || !FindPurchasable(offer, player)) continue;
        if (const std::string key = PopupKeyOf(offer); Services().assetLoader.HasTemplate(key))
            candidates.push_back({offer.offerId.String(), &*offer.promoInfo->autoShow});
        else
            LogError(Format("Offer {0} can't open by itself: its PopupAssetKey {1} is not in the asset catalogue",
                            offer.offerId, key));
    }
    return candidates;
}

Task<> ShowAsync(OfferInGroup offer, PromoPopupAnalyticsContext context) {
    co_await Services().popups.EnqueueLast<OfferPopUp>({offer, context}, PopupKeyOf(*offer.offer)).AwaitClosed();
}

Task<> ShowByIdAsync(std::string id, PromoPopupAnalyticsContext context) {
    const PlayerModel& player = Services().backend.Player();
    return ShowAsync(FindPurchasable(player.Config().offers[OfferId(id)], player), context);
}

PromoCornerEntryViewBase* CreateOfferEntry(const OfferInGroup& offer, Node& parent) {
    if (const std::string key = PopupKeyOf(*offer.offer); !Services().assetLoader.HasTemplate(key)) {
        LogError(Format("Promo entry of offer {0} is not shown: its PopupAssetKey {1} is not in the asset catalogue",
                        offer.offer->offerId, key));
        return nullptr;
    }
    auto& entry = Build<OfferPromoView>(parent, "Offer_" + offer.offer->offerId.String());
    entry.Initialize(offer);
    return &entry;
}

std::vector<PromoCornerItem> GetOfferCornerItems(LocationId location) {
    std::vector<OfferPlacementId> placements;
    for (const OfferPlacement& row : Services().backend.Player().Config().offerPlacement)
        if (row.location == location) std::ranges::copy(row.placementIds, std::back_inserter(placements));
    std::vector<PromoCornerItem> items;
    for (const OfferInGroup& offer : Services().offers.GetOffersByPlacementIds(placements)) {
        const Owned<OfferPromoInfo>& promo = offer.offer->promoInfo;
        if (!Services().offers.FindLook(*offer.offer))
            LogError(Format("Offer {0} is not promoted: its look is missing", offer.offer->offerId));
        else if (!promo)
            LogError(Format("Offer: {0} have no PromoInfo, but it's expected because offer used for Promo,check setup "
                            "and validation logic - it should be covered",
                            offer.offer->offerId));
        else if (IsAbsentOrEmpty(promo->entryIcon))
            LogError(
                Format("Promo entry of offer {0} is not shown: PromoInfo.EntryIcon is not set", offer.offer->offerId));
        else
            items.push_back(
                {promo->sortingPriority, [offer](Node& parent) { return CreateOfferEntry(offer, parent); }});
    }
    return items;
}

} // namespace

void RegisterOfferPromotions(PromoPopupController& promotions) {
    promotions.popups[PromoPopupType::Offers] = {.candidates = FindPromotedOffers, .showAsync = ShowByIdAsync};
    promotions.corner[PromoCornerSource::Offers] = {
        .items = GetOfferCornerItems, .listen = [](Scope& scope, std::function<void()> refresh) {
            scope.Add(Services().offers.onOffersRefreshed.Listen([refresh = std::move(refresh)](bool hasChanged) {
                if (hasChanged) refresh();
            }));
        }};
}

void OfferPopUp::DoInitialize() {
    CloseOn(*_closeButton);
    Listen(Services().offers.onOffersRefreshStarted, [this] { CloseAsync(); });
    Listen<SoftOfferPurchasedMessage, &PopupView::CloseAsync>(Services().hub);
    const OfferLook* const look = payload.offer ? Services().offers.FindLook(*payload.offer.offer) : nullptr;
    if (!look) {
        CloseAsync();
        return;
    }
    Listen(Services().iap.onPurchased, [this](const StorePurchased& purchase) {
        if (payload.offer.offer->storeProduct.Key() == purchase.product.AsText()) CloseAsync();
    });
    _offerView->Show(payload.offer, *look);
    CloseWith({[this] { return _isBuying || SubjectOfOffer(payload.offer).isThere(); }, "shop_not_for_sale"});
    _offerView->purchaseClicked.Add([this] {
        if (!std::exchange(_isBuying, true)) BuyAsync(Handle<OfferPopUp>(*this), payload.offer);
    });
    const std::string id = payload.offer.offer->offerId.String();
    payload.context.Report(id, "popup_bundle_" + id);
}

// Static, because the purchase continues if the pop-up closes meanwhile. The player sees the rewards in any case.
Task<> OfferPopUp::BuyAsync(Handle<OfferPopUp> popup, OfferInGroup offer) {
    co_await BuyOfferAsync(offer, {.source = OfferRewardSource(*offer.offer, "offer_promo")});
    if (!popup) co_return;
    popup->_isBuying = false;
    if (!SubjectOfOffer(offer).isThere()) popup->CloseAsync(); // the player has already been told why
}

void OfferPromoView::Initialize(OfferInGroup offer) {
    _offer = offer;
    _promoIcon->sprite = offer.offer->promoInfo->entryIcon->value.String();
    _offerViewTimer->Initialize(*offer.group);
}

void OfferPromoView::OnUpdate() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player && _offer && !IsOfferAvailable(_offer, *player)) OnEntryExpired();
}

void OfferPromoView::OnEntryClicked() { ShowAsync(_offer, Opening()); }

} // namespace vettle
