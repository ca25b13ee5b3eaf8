#include "UI/Offers/OffersContent.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Shop/ShopActions.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

OffersContent::OffersContent(Node& owner, Node& place, SourceOf sourceOf)
    : Attachment(owner), _place(place), _sourceOf(std::move(sourceOf)) {
    Listen<SoftOfferPurchasedMessage, &OffersContent::RefreshAll>(Services().hub);
    Listen(Services().iap.onPurchased, [this](const auto&) { RefreshAll(); });
    Listen(Services().offers.onOffersRefreshed, [this](bool hasChanged) {
        if (hasChanged) ReplaceOutdated();
    });
}

static int AmountIn(const OfferInGroup& offer) {
    const auto rewards = GetResolvedRewardsToView(offer.offer->rewards, Services().backend.Player());
    const auto* const currency = rewards.IsEmpty() ? nullptr : rewards[0].As<ICurrencyStaticDataLinkedReward>();
    return currency ? currency->amount : 0;
}

void OffersContent::Show(const std::vector<OfferInGroup>& offers) {
    for (const OfferInGroup& offer : offers) {
        const auto isSame = [&](const auto& card) { return card && card->Offer() == offer; };
        if (std::ranges::any_of(_cards, isSame)) {
            LogError(
                Format("Two offers with the same OfferID {0} trying to show in one placement", offer.offer->offerId));
            continue;
        }
        ShopOfferView* const card = CreateOfferCard(offer, _place);
        if (!card) continue;
        const auto isSmaller = [&](const OfferInGroup& other) {
            return other.group == offer.group && AmountIn(other) < AmountIn(offer);
        };
        card->SetRank(static_cast<int>(std::ranges::count_if(offers, isSmaller)));
        const Handle<ShopOfferView> handle(*card);
        card->purchaseClicked.Add([this, card] { Buy(*card); });
        card->gone.Add([this, card] {
            if (std::erase_if(_cards, [&](const auto& each) { return !each || each.Get() == card; }) > 0)
                countChanged.Raise();
        });
        _cards.push_back(handle);
    }
}

void OffersContent::Clear() {
    for (const Handle<ShopOfferView>& card : std::exchange(_cards, {}))
        if (card) card->Destroy();
}

int OffersContent::Count() const {
    return static_cast<int>(std::ranges::count_if(_cards, [](const auto& card) { return static_cast<bool>(card); }));
}

void OffersContent::RefreshAll() {
    for (const Handle<ShopOfferView>& card : _cards)
        if (card) card->Refresh();
}

// A new session may have brought other tables, with other prices.
void OffersContent::ReplaceOutdated() {
    const SharedGameConfig& tables = Services().backend.Player().Config();
    std::vector<OfferInGroup> shown, current;
    for (const Handle<ShopOfferView>& card : _cards) {
        if (!card) continue;
        shown.push_back(card->Offer());
        const OfferInGroup now{tables.offers.Find(shown.back().offer->offerId),
                               tables.offerGroups.Find(shown.back().group->groupId)};
        if (now) current.push_back(now);
    }
    if (current == shown) return;
    Clear();
    Show(current);
    countChanged.Raise();
}

void OffersContent::Buy(ShopOfferView& card) {
    if (std::exchange(_isBuying, true)) return;
    card.SetBusy(true);
    BuyAsync(Handle<OffersContent>(*this), Handle<ShopOfferView>(card), card.Offer(), _sourceOf(card.Offer()));
}

// Static, because the list may be destroyed during the purchase. The player sees the rewards nevertheless.
Task<> OffersContent::BuyAsync(Handle<OffersContent> list, Handle<ShopOfferView> card, OfferInGroup offer,
                               RewardSource source) {
    Purchase purchase{PurchaseEnd::Refused};
    try {
        purchase = co_await BuyOfferAsync(offer, {.source = std::move(source)});
    } catch (const std::exception&) {
        LogException(std::current_exception(), "buying an offer");
    }
    if (list) list->_isBuying = false;
    if (card) card->SetBusy(false);
    if (purchase.end == PurchaseEnd::Left && list) list->left.Raise();
    if (purchase && list) list->purchased.Raise();
}

} // namespace vettle
