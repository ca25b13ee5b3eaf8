#include "Features/RollingOffers/RollingOffersChain.h"

#include "Features/LiveEvents/RollingOffersEvent.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/RollingOffers/RollingOffersActions.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/Refusal.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

RollingOffersEventController* FindRollingOffers(ModelGuid event) {
    return Services().liveEvents.GetEventHandler<RollingOffersEventHandler>().TryGetEventById(event);
}

bool HasVuvoOffers(const RollingOffersEventController& event) {
    const RollingOffersEventModel& model = event.Model();
    for (int i = model.currentOfferIndex; const RollingOfferConfig* offer = model.GetOffer(i); ++i) {
        const MetaResourcePrice* const price = offer->ResourcePrice();
        if (price && *price->resource == CurrencyMetaResource(CurrenciesType::Vuvo)) return true;
    }
    return false;
}

void RollingOfferCard::Show(const RollingOfferConfig& offer) {
    _offerType = offer.offerType;
    _isFree = offer.IsFree();
    const auto shown = GetResolvedRewardsToView(offer.rewards, Services().backend.Player());
    CreateRewardCells(shown, *_rewards, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    _buyButton->Show(*offer.ResourcePrice());
    _lockedPrice->text = _buyButton->text.Get();
    _lockedPrice->sprite = _buyButton->sprite.Get();
    for (Button* button : {static_cast<Button*>(&*_buyButton), &*_lockedPrice})
        button->OnClick([this] { purchaseClicked.Raise(); });
    ShopOfferInfo labelled;
    labelled.offerLabels = offer.offerLabels;
    _labels->Show(labelled);
}

void RollingOfferCard::SetState(bool isAvailable, bool isLast) {
    _lock->SetActive(!isAvailable);
    _arrow->SetActive(!isLast);
    _buyButton->SetActive(isAvailable);
    _lockedPrice->SetActive(!isAvailable);
    _body->SetSize({Size().x, isAvailable ? Size().y : _waitingHeight});
    if (isAvailable && _rewards->ChildCount() == 1) _rewards->scale = Vector3(_singleScale, _singleScale, 1);
    SetHighlighted(isAvailable);
}

// A paid offer has its button in another place than a free one, so that a player who taps quickly buys nothing by
// accident.
void RollingOfferCard::MovePriceUp() {
    if (std::exchange(_isPriceAbove, true)) return;
    _buyButton->anchoredPosition = *_buyButton->anchoredPosition + Vector3(0, _priceRise, 0);
    _rewards->anchoredPosition = *_rewards->anchoredPosition - Vector3(0, _rewardsFall, 0);
}

void RollingOfferCard::SetHighlighted(bool isAvailable) {
    if (isAvailable && !_isFree) MovePriceUp();
    const bool isFeatured = _offerType == RollingOfferType::Featured;
    _highlight->SetActive(isAvailable || isFeatured);
    _highlight->SetBox(isAvailable ? _litBox.Get() : "offerFeaturedEdge");
    _ground->SetBox(isFeatured ? "offerFeatured" : isAvailable ? _nextBox.Get() : _waitingBox.Get());
}

Task<> RollingOfferCard::PlayCollectAsync() {
    Sequence leaving;
    leaving.Append(ScaleTo(*this, 1.06f, Seconds(0.12)).With(Ease::OutQuad));
    leaving.Append(ScaleTo(*this, 0.6f, Seconds(0.24)).With(Ease::InQuad));
    leaving.Join(FadeTo(*this, 0, Seconds(0.24)));
    co_await Play(leaving).Ended();
    // The other cards close the gap.
    co_await Play(Move(*this, layoutSize, {1, Size().y}, Seconds(0.35)).With(Ease::InOutQuad)).Ended();
}

Task<> RollingOfferCard::PlayUnlockAsync() {
    SetHighlighted(true);
    _buyButton->SetActive(true);
    _lockedPrice->SetActive(false);
    Sequence opening;
    const auto grow = [this](float height) { _body->SetSize({Size().x, height}); };
    opening.Append(
        ChangeFrom<float>(_waitingHeight, Size().y, Seconds(0.25), grow).With(Ease::OutBack).Of(TargetOf(*this)));
    opening.Join(ScaleTo(*_lock, 1.5f, Seconds(0.15)).With(Ease::OutBack));
    opening.Append(FadeTo(*_lock, 0, Seconds(0.15)));
    opening.Join(ScaleTo(*this, 1.05f, Seconds(0.12)).Repeated(2, true));
    co_await Play(opening).Ended();
    _lock->SetActive(false);
}

void RollingOfferHeaderView::Show(const RollingOffersEventController& event) {
    const RollingOffersEventContent& content = event.Content();
    _title->text = Services().localization.GetText(content.eventName);
    _timer->ShowUntilEndOf(event.Model().schedule);
    if (std::exchange(_shown, event.id) != event.id) _set->Show(content.setWidget ? &*content.setWidget : nullptr);
}

void RollingOffersContent::OnCreated() {
    Listen<&RollingOffersContent::Refresh>(Services().gameConfigState.onGameConfigWasChanged);
    // the player may buy in the shop while the promotion waits behind it
    Listen<RollingOfferPurchasedMessage, &RollingOffersContent::Refresh>(Services().hub);
    _beltStart = _offersRoot->anchoredPosition->x - _offersRoot->Size().x / 2;
    OnResized();
}

// The belt always reaches the edge of the screen.
void RollingOffersContent::OnResized() {
    const float length = Size().x / 2 - _beltStart;
    _offersRoot->SetSize({length, _offersRoot->Size().y});
    _offersRoot->anchoredPosition = Vector3(_beltStart + length / 2, _offersRoot->anchoredPosition->y, 0);
}

void RollingOffersContent::Show(ModelGuid event) {
    if (_isBuying) return;
    _event = event;
    Refresh();
}

void RollingOffersContent::Refresh() {
    if (_isBuying) return;
    ClearCards();
    _lockedHint->Cancel();
    const RollingOffersEventController* const event = FindRollingOffers(_event);
    const bool isOn = event && event->IsPromoAvailable();
    if (isOn) ShowCards(*event);
    _header->SetActive(isOn);
    _noOffersState->SetActive(_cards.empty());
    _noOffersState->text = Translate(event && event->Model().IsSequenceCompleted() ? "rolling_offers_completed"
                                                                                   : "rolling_offers_nothing");
    if (isOn)
        _header->Show(*event);
    else
        ended.Raise();
}

void RollingOffersContent::ClearCards() {
    for (RollingOfferCard* const card : std::exchange(_cards, {})) card->DestroyAtOnce();
}

void RollingOffersContent::ShowCards(const RollingOffersEventController& event) {
    const RollingOffersEventModel& model = event.Model();
    const int count = event.Content().offers.Size();
    const EventBundleStaticData& look = event.Bundle();
    _firstIndex = model.currentOfferIndex;
    if (_firstIndex < 0 || _firstIndex > count) {
        LogError(Format("[RollingOffers] Current offer {0} of event {1} is out of range, the event has {2} offers",
                        _firstIndex, ToText(event.id), count));
        return;
    }
    for (int i = _firstIndex; i < count; ++i) {
        const RollingOfferConfig& offer = *model.GetOffer(i);
        const bool isFeatured = offer.offerType == RollingOfferType::Featured;
        const auto cardTemplate = Services().assetLoader.LoadNow<RollingOfferCard>(
            (isFeatured ? look.featuredCard : look.generalCard).String());
        if (!offer.ResourcePrice() || !cardTemplate) { // the player could never get past this offer, so none is shown
            LogError(Format("[RollingOffers] Offer {0} of event {1} has no {2}", i, ToText(event.id),
                            cardTemplate ? "price" : "card"));
            return ClearCards();
        }
        RollingOfferCard& card = Instantiate(cardTemplate, _offersRoot->Content());
        card.name = Format("Offer_{0}", i);
        card.Show(offer);
        card.SetState(i == _firstIndex, i == count - 1);
        card.purchaseClicked.Add([this, i] { OnPurchaseClicked(i); });
        _cards.push_back(&card);
    }
}

void RollingOffersContent::OnPurchaseClicked(int index) {
    const RollingOffersEventController* const event = FindRollingOffers(_event);
    if (_isBuying || !event) return;
    if (event->Model().CanPurchaseOffer(index)) {
        BuyAsync(index);
    } else {
        Services().audio.PlaySound(GameSound::ClickInactiveButton);
        _lockedHint->ShowMessage(Translate("rolling_offers_locked_hint"));
    }
}

Task<> RollingOffersContent::BuyAsync(int index) {
    const RollingOffersEventController& event = *FindRollingOffers(_event);
    const MetaResourcePrice price = *event.Model().GetOffer(index)->ResourcePrice();
    const std::string name = JoinNames(GetRarestFirst(event.Model().GetOffer(index)->rewards));
    if (!price.IsEnough(Services().backend.Player())) {
        Services().audio.PlaySound(GameSound::ClickTab);
        co_await AskForMissingAsync(price, "Shop", {.subject = SubjectOfEvent(_event)});
        co_return;
    }
    if (!co_await ConfirmLargePurchaseAsync(price, name, SubjectOfEvent(_event))) co_return;
    _isBuying = true;
    const auto bought = ExecuteAndCatch<RollingOfferPurchasedMessage>(RollingOfferBuyForResourceAction(_event, index));
    if (!bought) {
        _isBuying = false;
        ShowRefusal(bought.outcome);
        co_return;
    }
    Services().audio.PlaySound(price.IsFree() ? GameSound::FreeOfferClaim : GameSound::CurrencyPurchaseSuccessful);
    const List<Poly<PlayerReward>> granted = bought->grantedRewards;
    if (!granted.IsEmpty() && !(showRewards && showRewards(granted)))
        co_await ShowRewardScreensAsync(granted, {.isPurchase = true});
    co_await UnlockNextCardAsync();
    _isBuying = false;
    Refresh();
}

// Removes the card that was bought, and unlocks the next one.
Task<> RollingOffersContent::UnlockNextCardAsync() {
    if (_cards.empty()) co_return;
    co_await _cards.front()->PlayCollectAsync();
    RollingOfferCard* const next = _cards.size() > 1 ? _cards[1] : nullptr;
    _cards.front()->DestroyAtOnce();
    _cards.erase(_cards.begin());
    if (!next) co_return;
    co_await next->PlayUnlockAsync();
}

} // namespace vettle
