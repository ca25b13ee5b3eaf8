#include "Features/SeasonPass/SeasonPassPopups.h"

#include "Features/LiveEvents/EventPopups.h"
#include "Features/SeasonPass/SeasonPassEntry.h"
#include "Features/SeasonPass/SeasonPassStageView.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Offers/OfferService.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Shop/IAPService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/PremiumPopup.h"
#include "UI/PopUps/Refusal.h"
#include "UI/Rewards/Claim.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {
namespace {

const SeasonPassPremiumReward* PremiumIn(const ShopOfferInfo& offer) {
    for (const Poly<PlayerReward>& reward : offer.rewards)
        if (const auto* const premium = reward.As<SeasonPassPremiumReward>()) return premium;
    return nullptr;
}

// The offers for the premium of one chapter: the usual one, and one with points that complete some stages at once. If
// only the second exists, it takes the place of the first.
struct SeasonPremium {
    std::optional<OfferInGroup> usual = {}, premiumPlus = {};
    int extraStages = 0, extraPoints = 0;
};

SeasonPremium FindPremium(const SeasonPassEventController& season, const Chapter& chapter) {
    SeasonPremium found;
    for (const OfferInGroup& offer :
         Services().offers.GetOffersByPlacementIds(std::array{chapter.premiumOffersPlacement})) {
        const SeasonPassPremiumReward* const premium = PremiumIn(*offer.offer);
        if (!premium) continue;
        int stages = 0;
        if (premium->extraPoints < 1) {
            found.usual = offer;
        } else if (season.Model().CanSellPremiumPlus(premium->chapterIndex, premium->extraPoints, stages)) {
            found.premiumPlus = offer;
            found.extraStages = stages;
            found.extraPoints = premium->extraPoints;
        }
    }
    if (!found.usual) found.usual = std::exchange(found.premiumPlus, std::nullopt);
    return found;
}

std::string PriceOf(const ShopOfferInfo& offer) {
    if (offer.metaResourcePrice) return FormattedAmount(offer.metaResourcePrice->amount);
    const StoreProduct* const product =
        offer.storeProduct ? Services().iap.TryGetStoreProductInfo(offer.storeProduct->productId) : nullptr;
    return product ? FormattedMoney(*product) : Translate("shop_btn_buy");
}

PremiumContent DescribeSeasonPremium(const SeasonPassEventController& season, int chapter,
                                     const SeasonPremium& offers) {
    PremiumContent content{
        .title = Translate("feature_season_pass_premium"), .sprite = "crown legendary", .place = "Events/CaveHills"};
    const SeasonPassEventModel& model = season.Model();
    if (!season.GetIsBTestGroup()) {
        content.title += ": " + season.GetChapterNameLocalized(chapter);
        content.mark = "feature_season_pass_current_chapter";
        if (chapter == model.currentChapterIndex && model.schedule) content.end = model.schedule->EnabledEndTime();
    }
    const int all = season.Content().StagesCount(chapter), reached = model.GetChapterUnlockedStage(chapter);
    // `now` must not be empty. If no stage is reached yet, it contains the rewards of the first half.
    const int first = reached > 0 ? reached : (all + 1) / 2;
    for (int stage = 0; stage < all; ++stage)
        (stage < first ? content.now : content.later).AddRange(model.RewardsOf({chapter, stage}, Track::Premium));
    if (reached == 0) content.nowText = Translate("feature_season_pass_premium_later", first);
    content.laterText = Translate("feature_season_pass_premium_later", all);
    const ShopOfferInfo& usual = *offers.usual->offer;
    if (usual.metaResourcePrice) content.price = *usual.metaResourcePrice;
    content.priceText = PriceOf(usual);
    if (offers.extraStages > 0) {
        content.bonusSprite = "fast-forward legendary";
        content.bonusText = Translate("feature_season_pass_extra_stages", offers.extraStages);
        content.bonusHint = Translate("feature_season_pass_extra_points", offers.extraPoints);
        if (offers.premiumPlus) content.bonusPriceText = PriceOf(*offers.premiumPlus->offer);
    }
    return content;
}

std::optional<SeasonPassPremiumReward> PremiumIn(const BackendPurchaseContent& content) {
    for (const Poly<PlayerRewardRoot>& reward : content.PurchaseRewards())
        if (const auto* const premium = reward.As<SeasonPassPremiumReward>()) return *premium;
    return {};
}

// How many stages the last `points` points of a chapter have completed.
int CountCompletedStages(const SeasonPassEventController& season, int chapter, int points) {
    const SeasonPassEventModel& model = season.Model();
    int stage = model.GetChapterUnlockedStage(chapter), count = 0;
    if (chapter == model.currentChapterIndex) points -= model.pointsAmount;
    for (; points > 0 && stage > 0; ++count) {
        const SeasonPassStage* const row = season.Content().FindStage(chapter, --stage);
        points -= row ? row->pointsToComplete : 0;
    }
    return count;
}

// The season may be over when the player reads this.
std::string DescribePurchase(const SeasonPassPremiumReward& premium) {
    const SeasonPassEventController* const season = FindSeason();
    if (!season || !season->Model().IsChapterPremiumUnlocked(premium.chapterIndex))
        return Translate("event_premium_was_bought");
    const std::string chapter = season->GetIsBTestGroup() ? Services().localization.GetText(season->Content().eventName)
                                                          : season->GetChapterNameLocalized(premium.chapterIndex);
    if (premium.extraPoints < 1) return Translate("feature_season_pass_premium_bought", chapter);
    return Translate("feature_season_pass_premium_plus_bought", chapter,
                     CountCompletedStages(*season, premium.chapterIndex, premium.extraPoints), premium.extraPoints);
}

Task<> ShowSeasonPremiumPurchaseAsync(News payment) {
    // The player may not have seen the welcome to this season yet.
    if (const std::optional<Task<>> welcome = TryShowSeasonWelcome()) co_await *welcome;
    const SeasonPassPremiumReward premium = *PremiumIn(*payment.content);
    const char* const title = premium.extraPoints > 0 ? "offer_season_premium_plus" : "offer_season_premium";
    co_await ShowPremiumPurchaseAsync({Translate(title), "crown legendary", DescribePurchase(premium)},
                                      std::move(payment.granted));
}

} // namespace

NewsService::PurchasePresenter MakeSeasonPremiumPresenter() {
    return {[](const BackendPurchaseContent& content) { return PremiumIn(content).has_value(); },
            ShowSeasonPremiumPurchaseAsync};
}

Task<> OfferSeasonPremiumAsync(int chapter) {
    const SeasonPassEventController* const season = FindSeason();
    const Chapter* const found = season ? season->Content().FindChapter(chapter) : nullptr;
    const SeasonPremium offers = found ? FindPremium(*season, *found) : SeasonPremium();
    if (!offers.usual) {
        LogError(Format("[SeasonPass] Failed to get premium offer placement for chapter index: {0}", chapter));
        ShowErrorPopup();
        co_return;
    }
    const auto chosen = std::make_shared<std::optional<OfferInGroup>>();
    PremiumPayload payload{.isOwned =
                               [chapter] {
                                   const SeasonPassEventController* const now = FindSeason();
                                   return now && now->Model().IsChapterPremiumUnlocked(chapter);
                               },
                           .read = [chapter, offers]() -> std::optional<PremiumContent> {
                               const SeasonPassEventController* const now = FindSeason();
                               if (!now) return {};
                               return DescribeSeasonPremium(*now, chapter, offers);
                           }};
    payload.buy = [chosen, offer = offers.usual] { *chosen = offer; };
    if (offers.premiumPlus) payload.buyWithBonus = [chosen, offer = offers.premiumPlus] { *chosen = offer; };
    const auto popup = Services().popups.EnqueueLast<PremiumPopup>(std::move(payload));
    popup.About(SubjectOfEvent(season->id));
    const Task<PopupCloseResult<NoPopupResult>> closed = popup.AwaitClosed();
    while (true) {
        co_await Until([chosen, closed] { return closed.IsDone() || chosen->has_value(); });
        if (closed.IsDone()) co_return;
        const OfferInGroup offer = **chosen;
        if (PremiumIn(*offer.offer)->CanBeGranted(Services().backend.Player()))
            co_await BuyOfferAsync(offer, {.source = OfferRewardSource(*offer.offer, "season_pass")});
        else
            ShowAnswerPopup(Translate("question_over_title"), Translate("feature_season_pass_premium_too_late"));
        chosen->reset(); // taps during the purchase do not count
    }
}

void ReachLevelPopup::DoInitialize() {
    CloseOn(*_closeButton);
    Listen(_currencyComponent->onCurrencyBuyClicked, [this](CurrenciesType) { CloseAsync(); });
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    _rewardIconImage->sprite = season->GetRewardStaticData().sprite.String();
    const CurrencyStaticData* const vuvo =
        Services().metaRewards.GetStaticDataByResource(CurrencyMetaResource(CurrenciesType::Vuvo));
    if (vuvo) _priceIcon->sprite = vuvo->sprite.String();
    _progressSlider->wholeNumbers = true;
    _progressSlider->changed.Add([this](float value) { Choose(static_cast<int>(std::nearbyint(value))); });
    _lessLevelsButton->OnClick([this] { Choose(_stage - 1); });
    _moreLevelsButton->OnClick([this] { Choose(_stage + 1); });
    IgnoreAccidentalTaps(*_buyButton);
    _buyButton->OnClick([this] { Buy(); });
    KeepUpToDate<&ReachLevelPopup::Refresh, CurrencyUpdatedMessage, SeasonPassUpdatedMessage>(*this);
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
    return static_cast<int>(season.Content().PriceOfPoints(PointsToReach(season)).shown);
}

void ReachLevelPopup::Refresh() {
    const SeasonPassEventController* const season = FindSeason();
    if (!season) return;
    const SeasonPassEventModel& model = season->Model();
    _first = model.currentStageIndex;
    _last = std::max(_first, season->Content().StagesCount(model.currentChapterIndex) - 1);
    _stage = std::clamp(_stage, _first, _last);
    const int price = PriceOf(*season);
    const bool isEnough = Services().backend.Player().Currencies().IsEnough(CurrenciesType::Vuvo, price);
    _levelToReachText->text = Translate("feature_season_pass_reach", _stage + 1);
    _pointsToReachText->text = FormattedAmount(PointsToReach(*season));
    _priceText->text = FormattedAmount(price);
    _priceText->color = Stage::Current().look.GetColor(isEnough ? "brassInk" : "badDark");
    _progressSlider->minValue = static_cast<float>(_first);
    _progressSlider->maxValue = static_cast<float>(_last);
    _progressSlider->SetActive(_last > _first);
    _progressSlider->SetWithoutEvent(static_cast<float>(_stage));
    _currentLevelsToReachText->text =
        Translate("feature_season_pass_reach_count", _stage - _first + 1, _last - _first + 1);
    _lessLevelsButton->interactable = _stage > _first;
    _moreLevelsButton->interactable = _stage < _last;

    List<Poly<PlayerReward>> rewards = Empty;
    for (int stage = model.currentStageIndex; stage <= _stage; ++stage)
        for (const Track track : {Track::Free, Track::Premium})
            if (track == Track::Free || model.IsChapterPremiumUnlocked(model.currentChapterIndex))
                rewards.AddRange(model.RewardsOf({model.currentChapterIndex, stage}, track));
    ShowTotalRewards(rewards, *_rewards);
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
    _buyButton->interactable = false; // the pop-up is closing
    const int points = PointsToReach(*season);
    const ActionOutcome outcome = Services().backend.ExecuteAction(BuySeasonPassPointsAction(season->id, points));
    if (outcome == ActionResult::Success)
        Services().audio.PlaySound(GameSound::PurchaseForInGameCurrency);
    else if (season->Content().PriceOfPoints(points).paid < 1)
        ShowErrorPopup({}, Translate("feature_season_pass_reach_too_few"));
    else
        ShowRefusal(outcome);
}

} // namespace vettle
