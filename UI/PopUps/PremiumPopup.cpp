#include "UI/PopUps/PremiumPopup.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Controls/MeantTaps.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void PremiumPopup::DoInitialize() {
    _title->text = payload.title;
    _icon->sprite = payload.sprite;
    ShowRewards(payload.now, *_now, *_nowText);
    ShowRewards(payload.later, *_later, *_laterText);
    if (!payload.nowText.empty()) _nowText->text = payload.nowText;
    _laterText->text = payload.laterText;
    _bonus->SetActive(!payload.bonusText.empty());
    _bonusButton->SetActive(static_cast<bool>(payload.buyWithBonus));
    _bonusPriceText->text = payload.bonusPriceText;
    _bonusButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ShowPopUp);
        payload.buyWithBonus();
    });
    _bonusIcon->sprite = payload.bonusSprite;
    _bonusText->text = payload.bonusText;
    _bonusHint->text = payload.bonusHint;
    const auto robot = Services().robots.GetCurrentRobotContainer();
    _robot->SetActive(robot != nullptr);
    if (robot) _robot->UpdateSkins(*robot);
    _robot->SetPose(RobotPose::Raise, 0.5f);
    _currencyComponent->Node::SetActive(payload.price.has_value());
    ShowPrice();
    Listen<CurrencyUpdatedMessage, &PremiumPopup::ShowPrice>(Services().hub);
    Listen<MetaResourceAmountUpdatedMessage, &PremiumPopup::ShowPrice>(Services().hub);
    CloseOn(*_closeButton);
    for (Button* const button : {&*_buyButton, &*_bonusButton}) TakeOnlyMeantTaps(*button);
    _buyButton->OnClick([this] {
        Services().audio.PlaySound(IsAffordable() ? GameSound::PurchaseForInGameCurrency : GameSound::ShowPopUp);
        payload.buy();
    });
}

void PremiumPopup::ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place, Label& text) const {
    const auto shown = GetResolvedRewardsToView(AggregateAll(rewards), Services().backend.Player());
    text.SetActive(!shown.IsEmpty());
    place.SetActive(!shown.IsEmpty());
    CreateRewardCells(shown, place, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    ShrinkToFit(place);
}

bool PremiumPopup::IsAffordable() const {
    return !payload.price || payload.price->IsEnough(Services().backend.Player());
}

void PremiumPopup::ShowPrice() {
    _priceIcon->SetActive(payload.price.has_value());
    if (payload.price) {
        const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByResource(*payload.price->resource);
        _priceIcon->sprite = look ? look->sprite.AsText().String() : "";
        _priceText->text = FormattedAmount(payload.price->amount);
    } else {
        _priceText->text = payload.priceText;
        _priceText->anchoredPosition = Vector3(0, _priceText->anchoredPosition->y, 0);
    }
    _priceText->color = Stage::Current().look.GetColor(IsAffordable() ? "brassInk" : "badDark");
}

} // namespace vettle
