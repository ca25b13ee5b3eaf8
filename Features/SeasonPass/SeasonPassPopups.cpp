#include "Features/SeasonPass/SeasonPassPopups.h"

#include "Features/LiveEvents/EventPopups.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Offers/OfferService.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {
namespace {

const SeasonPassPremiumReward* PremiumIn(const ShopOfferInfo& offer) {
    for (const Poly<PlayerReward>& reward : offer.rewards)
        if (const auto* const premium = reward.As<SeasonPassPremiumReward>()) return premium;
    return nullptr;
}

void ShowFitting(const List<Poly<PlayerReward>>& rewards, Node& place) {
    ReplaceRewardCells(AggregateAll(GetResolvedRewardsToView(rewards, Services().backend.Player())), place,
                       {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    place.scale = Vector3(1, 1, 1); // others may have stood there
    ShrinkToFit(place);
}

} // namespace

// --- premium

void PremiumPassOfferView::ShowRewards(const OfferLook&) {
    const SeasonPassEventController* const season = FindSeason();
    const SeasonPassPremiumReward* const premium = PremiumIn(*Offer().offer);
    if (!season || !premium) return;
    _chapterNameText->text = season->GetChapterNameLocalized(premium->chapterIndex);
    _chapterNameText->SetActive(!season->GetIsBTestGroup());
    int stages = 0;
    _extra->SetActive(premium->extraPoints > 0 &&
                      season->Model().CanSellPremiumPlus(premium->chapterIndex, premium->extraPoints, stages));
    _levelsToGetText->text = Translate("feature_season_pass_extra_stages", stages);
    _seasonPassPointsText->text = Translate("feature_season_pass_extra_points", premium->extraPoints);
    List<Poly<PlayerReward>> rewards = Empty;
    for (int stage = 0; stage < season->Content().StagesCount(premium->chapterIndex); ++stage)
        rewards.AddRange(season->Model().RewardsOf({premium->chapterIndex, stage}, Track::Premium));
    ShowFitting(rewards, *_rewards);
}

void PremiumPassBuyPopup::DoInitialize() {
    CloseOn(*_closeButton);
    const SeasonPassEventController* const season = FindSeason();
    const Chapter* const chapter = season ? season->Content().FindChapter(payload.chapter) : nullptr;
    if (!chapter)
        return LogError(
            Format("[SeasonPass] Failed to get premium offer placement for chapter index: {0}", payload.chapter));
    _scenery->Show(season->Bundle().scenery.String());
    for (const OfferInGroup& offer :
         Services().offers.GetOffersByPlacementIds(std::array{chapter->premiumOffersPlacement})) {
        const SeasonPassPremiumReward* const premium = PremiumIn(*offer.offer);
        const OfferLook* const look = Services().offers.FindLook(*offer.offer);
        int stages = 0;
        if (!premium || !look) continue;
        if (premium->extraPoints > 0 &&
            !season->Model().CanSellPremiumPlus(premium->chapterIndex, premium->extraPoints, stages))
            continue;
        PremiumPassOfferView& card = _offer.Instantiate(*_offers);
        card.Show(offer, *look);
        card.purchaseClicked.Add([this, &card] { Buy(card); });
    }
}

void PremiumPassBuyPopup::Buy(PremiumPassOfferView& card) {
    if (std::exchange(_isBuying, true)) return;
    card.SetBusy(true);
    BuyAsync(Handle<PremiumPassBuyPopup>(*this), Handle<PremiumPassOfferView>(card), card.Offer());
}

// The pop-up may have gone by then: the player hears of what he has bought all the same.
Task<> PremiumPassBuyPopup::BuyAsync(Handle<PremiumPassBuyPopup> popup, Handle<PremiumPassOfferView> card,
                                     OfferInGroup offer) {
    const SeasonPassPremiumReward premium = *PremiumIn(*offer.offer);
    int stages = 0;
    if (const SeasonPassEventController* const season = FindSeason())
        season->Model().CanSellPremiumPlus(premium.chapterIndex, premium.extraPoints, stages);
    Purchase purchase{PurchaseEnd::Refused};
    try {
        purchase = co_await BuyOfferAsync(
            offer, {.source = OfferRewardSource(*offer.offer, "season_pass"), .showsRewards = false});
    } catch (const std::exception&) {
        LogException(std::current_exception(), "buying a season's premium");
    }
    if (popup) popup->_isBuying = false;
    if (card) card->SetBusy(false);
    if (!purchase) co_return;
    if (popup) popup->CloseAsync();
    const std::string title = Translate(LocalizationKey(offer.offer->displayName.String()));
    const SeasonPassEventController* const season = FindSeason();
    const std::string chapter = season ? season->GetChapterNameLocalized(premium.chapterIndex) : "";
    const std::string text = premium.extraPoints > 0 ? Translate("feature_season_pass_premium_plus_bought", chapter,
                                                                 stages, premium.extraPoints)
                                                     : Translate("feature_season_pass_premium_bought", chapter);
    co_await Services().popups.EnqueueLast<EventInfoPopup>({title, "crown legendary", text}).AwaitClosed();
    List<Poly<PlayerReward>> granted = Empty; // the premium itself has been told
    for (const Poly<PlayerReward>& reward : purchase.granted)
        if (!reward.As<SeasonPassPremiumReward>()) granted.Add(reward);
    if (!granted.IsEmpty()) co_await ShowRewardScreensAsync(granted, {.isPurchase = true});
}

// --- stages for vuvo

void ReachLevelPopup::DoInitialize() {
    CloseOn(*_closeButton);
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    const SeasonPassEventModel& model = season->Model();
    _first = model.currentStageIndex;
    _last = std::max(_first, season->Content().StagesCount(model.currentChapterIndex) - 1);
    _stage = _first;
    _rewardIconImage->sprite = season->GetRewardStaticData().sprite.AsText().String();
    const CurrencyStaticData* const vuvo =
        Services().metaRewards.GetStaticDataByResource(CurrencyMetaResource(CurrenciesType::Vuvo));
    if (vuvo) _priceIcon->sprite = vuvo->sprite.AsText().String();
    _progressSlider->wholeNumbers = true;
    _progressSlider->minValue = static_cast<float>(_first);
    _progressSlider->maxValue = static_cast<float>(_last);
    _progressSlider->SetActive(_last > _first);
    _progressSlider->changed.Add([this](float value) { Choose(static_cast<int>(std::nearbyint(value))); });
    _lessLevelsButton->OnClick([this] { Choose(_stage - 1); });
    _moreLevelsButton->OnClick([this] { Choose(_stage + 1); });
    _buyButton->OnClick([this] { Buy(); });
    Listen<CurrencyUpdatedMessage, &ReachLevelPopup::Refresh>(Services().hub);
    Refresh();
}

void ReachLevelPopup::Choose(int stage) {
    if (std::exchange(_stage, std::clamp(stage, _first, _last)) == _stage) return;
    Services().audio.PlaySound(GameSound::Flip);
    Refresh();
}

int ReachLevelPopup::PointsToReach(const SeasonPassEventController& season) const {
    const SeasonPassEventModel& model = season.Model();
    int points = -model.pointsAmount;
    for (int stage = model.currentStageIndex; stage <= _stage; ++stage)
        if (const SeasonPassStage* const row = season.Content().FindStage(model.currentChapterIndex, stage))
            points += row->pointsToComplete;
    return std::max(0, points);
}

int ReachLevelPopup::PriceOf(const SeasonPassEventController& season) const {
    const std::int64_t price = PointsToReach(season) * std::int64_t{season.Content().hardCurrencyCostForPoint.raw};
    return static_cast<int>((price + 0xFFFF) >> 16);
}

void ReachLevelPopup::Refresh() {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    const int price = PriceOf(*season);
    const bool isEnough = Services().backend.Player().Currencies().IsEnough(CurrenciesType::Vuvo, price);
    _levelToReachText->text = Translate("feature_season_pass_reach", _stage + 1);
    _pointsToReachText->text = FormattedAmount(PointsToReach(*season));
    _priceText->text = FormattedAmount(price);
    _priceText->color = Stage::Current().look.GetColor(isEnough ? "brassInk" : "badDark");
    _progressSlider->SetWithoutNotice(static_cast<float>(_stage));
    _lessLevelsButton->interactable = _stage > _first;
    _moreLevelsButton->interactable = _stage < _last;

    const SeasonPassEventModel& model = season->Model();
    List<Poly<PlayerReward>> rewards = Empty;
    for (int stage = model.currentStageIndex; stage <= _stage; ++stage)
        for (const Track track : {Track::Free, Track::Premium})
            if (track == Track::Free || model.IsChapterPremiumUnlocked(model.currentChapterIndex))
                rewards.AddRange(model.RewardsOf({model.currentChapterIndex, stage}, track));
    ShowFitting(rewards, *_rewards);
}

void ReachLevelPopup::Buy() {
    const SeasonPassEventController* const season = FindSeason();
    CloseAsync();
    if (!season) return;
    const int price = PriceOf(*season);
    if (!Services().backend.Player().Currencies().IsEnough(CurrenciesType::Vuvo, price)) {
        Services().audio.PlaySound(GameSound::ClickTab);
        AskForMissingAsync(CurrenciesType::Vuvo, price, "SeasonPassReachLevelPopup");
        return;
    }
    _buyButton->interactable = false; // it closes
    if (Services().backend.ExecuteAction(BuySeasonPassPointsAction(season->id, PointsToReach(*season))) ==
        ActionResult::Success)
        Services().audio.PlaySound(GameSound::PurchaseForInGameCurrency);
}

} // namespace vettle
