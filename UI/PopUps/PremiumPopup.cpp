#include "UI/PopUps/PremiumPopup.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void PremiumPopup::DoInitialize() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    _robot->SetActive(robot != nullptr);
    if (robot) _robot->UpdateSkins(*robot);
    _robot->SetPose(RobotPose::Raise, 0.5f);
    _bonusButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ShowPopUp);
        payload.buyWithBonus();
    });
    CloseOn(*_closeButton);
    for (Button* const button : {&*_buyButton, &*_bonusButton}) IgnoreAccidentalTaps(*button);
    _buyButton->OnClick([this] {
        const bool isPaidAtOnce = _content.price && IsAffordable();
        Services().audio.PlaySound(isPaidAtOnce ? GameSound::PurchaseForInGameCurrency : GameSound::ShowPopUp);
        payload.buy();
    });
    CloseWith({[isOwned = payload.isOwned] { return !isOwned(); }});
    KeepUpToDate<&PremiumPopup::Refresh>(*this);
    Listen<CurrencyUpdatedMessage, &PremiumPopup::ShowPrice>(Services().hub);
    Listen<MetaResourceAmountUpdatedMessage, &PremiumPopup::ShowPrice>(Services().hub);
    Refresh();
}

void PremiumPopup::Refresh() {
    std::optional<PremiumContent> content = payload.read();
    if (!content) return;
    _content = *std::move(content);
    _above->Show(_content.place);
    _title->text = _content.title;
    _icon->sprite = _content.sprite;
    _mark->SetActive(_content.end.has_value());
    ShowTimeLeft();
    ShowRewards(_content.now, *_now, *_nowText);
    ShowRewards(_content.later, *_later, *_laterText);
    if (!_content.nowText.empty()) _nowText->text = _content.nowText;
    _laterText->text = _content.laterText;
    _bothText->SetActive(_now->IsActiveSelf() && _later->IsActiveSelf());
    _bonus->SetActive(!_content.bonusText.empty());
    _bonusButton->SetActive(static_cast<bool>(payload.buyWithBonus));
    _bonusPriceText->text = _content.bonusPriceText;
    _bonusIcon->sprite = _content.bonusSprite;
    _bonusText->text = _content.bonusText;
    _bonusHint->text = _content.bonusHint;
    if (_content.bonusPriceText.empty()) _bonusHint->SetSize({_bonusText->Size().x, _bonusHint->Size().y});
    _currencyComponent->Node::SetActive(_content.price.has_value());
    if (_content.price) _currencyComponent->ShowOnly(_content.price->resource);
    ShowPrice();
}

void PremiumPopup::ShowTimeLeft() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!_content.end || !player) return;
    const ModelDuration left = std::max(*_content.end - player->Now(), ModelDuration());
    _markText->text = Translate(_content.mark, GetFormattedTimeDuration(Services().localization, left.ToChrono()));
}

void PremiumPopup::ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place, Label& text) const {
    const auto shown = GetRarestFirst(AggregateAll(GetResolvedRewardsToView(rewards, Services().backend.Player())));
    for (Node* const old : place.Children()) old->DestroyAtOnce();
    text.SetActive(!shown.IsEmpty());
    place.SetActive(!shown.IsEmpty());
    CreateRewardCells(shown, place, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
}

bool PremiumPopup::IsAffordable() const {
    return !_content.price || _content.price->IsEnough(Services().backend.Player());
}

void PremiumPopup::ShowPrice() {
    _priceIcon->SetActive(_content.price.has_value());
    if (_content.price) {
        const CurrencyStaticData* const look =
            Services().metaRewards.GetStaticDataByResource(*_content.price->resource);
        _priceIcon->sprite = look ? look->sprite.String() : "";
        _priceText->text = FormattedAmount(_content.price->amount);
    } else {
        _priceText->text = _content.priceText;
    }
    _priceText->color = Stage::Current().look.GetColor(IsAffordable() ? "brassInk" : "badDark");
}

} // namespace vettle
