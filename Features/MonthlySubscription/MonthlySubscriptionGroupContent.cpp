#include "Features/MonthlySubscription/MonthlySubscriptionGroupContent.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Offers/PaidStaticData.h"
#include "Services/Player/NewsService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionActions.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

SpriteId GetTabletSprite(const MonthlySubscriptionConfig& config) {
    const std::string key = config.tabletAssetKey ? config.tabletAssetKey->value.String() : "";
    if (const auto data = Services().assetLoader.LoadNow<MonthlySubscriptionTabletStaticData>(key))
        return data->tabletSprite;
    LogError("[MonthlySubscription] Tablet asset was not loaded: " + key);
    return {};
}

bool IsSubscriptionAvailable(const ShopSection&, const PlayerModel& player) {
    return player.MonthlySubscription().IsFeatureAvailable(player);
}

ShopSectionNotificationType BadgeOfSubscription(const ShopSection&, const PlayerModel& player) {
    const MonthlySubscriptionData& subscription = player.MonthlySubscription();
    if (!subscription.IsFeatureAvailable(player)) return ShopSectionNotificationType::None;
    if (subscription.activeConfig && subscription.HasUnclaimedDailyReward(player.Now()))
        return ShopSectionNotificationType::GiftBox;
    const bool isSeen = subscription.notificationsData && subscription.notificationsData->isShopSectionVisited;
    return isSeen ? ShopSectionNotificationType::None : ShopSectionNotificationType::Attention;
}

std::optional<MonthlySubscriptionId> FindSubscription(const BackendPurchaseContent& content) {
    for (const Poly<PlayerRewardRoot>& reward : content.PurchaseRewards())
        if (const auto* const contract = reward.As<MonthlySubscriptionActivationReward>()) return contract->configId;
    return {};
}

// By the time the store answers, the player may have left the section or the game, and the subscription may have ended.
Task<> ShowSubscriptionPurchaseAsync(News payment) {
    const PlayerModel& player = Services().backend.Player();
    const MonthlySubscriptionConfig* const config =
        player.Config().monthlySubscriptionConfigs.Find(*FindSubscription(*payment.content));
    GrantedRewards& instant = payment.granted;
    // If an earlier delivery of this payment has granted the rewards, `instant` does not list them. The configuration
    // does.
    if (config && !HasRewardScreen(instant.rewards)) instant.rewards = config->instantReward;
    if (player.MonthlySubscription().GetIdleIncomeMultiplier(player.Now()) == 1) {
        co_await ShowRewardScreensAsync(std::move(instant), {.isPurchase = true});
        co_return;
    }
    MonthlySubscriptionPurchasePopupPayload payload;
    payload.infoText = Translate("feature_monthly_trophy_open_description", kIdleIncomeMultiplier);
    payload.instantRewards = std::move(instant);
    if (config) payload.tablet = GetTabletSprite(*config);
    co_await Services().popups.EnqueueLast<MonthlySubscriptionPurchasePopup>(std::move(payload)).AwaitClosed();
    co_await Services().ui.rewardScreens.WaitForAll();
}

void ListenToSubscription(Scope& scope, std::function<void()> again) {
    scope.Add(Services().hub.Listen<MonthlySubscriptionActivatedMessage>([again](const auto&) { again(); }));
    scope.Add(Services().hub.Listen<MonthlySubscriptionDayClaimedMessage>([again](const auto&) { again(); }));
}

} // namespace

void RegisterMonthlySubscription(ShopService& shop, NewsService& news) {
    news.purchasePresenters.push_back(
        {[](const BackendPurchaseContent& content) { return FindSubscription(content).has_value(); },
         ShowSubscriptionPurchaseAsync});
    shop.Register({.kind = ShopSectionKind::MonthlySubscription,
                   .isAvailable = IsSubscriptionAvailable,
                   .badge = BadgeOfSubscription,
                   .listen = ListenToSubscription});
}

void MonthlySubscriptionGroupContent::Initialize(const ShopSection&, UICurrencyComponent&) {
    _idleIncomeText->text = Translate("txt_common_multiplicator_idle_income", kIdleIncomeMultiplier);
    _idleIncomeButton->OnClick([this] {
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_idleIncomeButton,
            {.name = Translate("feature_monthly_pass_idle_tooltip_title", kIdleIncomeMultiplier),
             .description = Translate("feature_monthly_pass_idle_tooltip_desc", kIdleIncomeMultiplier)});
    });
    _buyButton->OnClick([this] { BuyAsync(); });
    _calendar->dayClaimClicked.Add([this](int dayIndex) { ClaimDayAsync(dayIndex); });
    const auto& seen = Services().backend.Player().MonthlySubscription().notificationsData;
    if (!seen || !seen->isShopSectionVisited)
        (void)Services().backend.ExecuteAction(MonthlySubscriptionSetNotificationsDataAction());
    OnUpdate();
}

MonthlySubscriptionGroupContent::State MonthlySubscriptionGroupContent::GetState() const {
    const PlayerModel& player = Services().backend.Player();
    const MonthlySubscriptionData& subscription = player.MonthlySubscription();
    const EpochTime now = player.Now();
    if (subscription.CanActivate(now)) return {};
    return {.canActivate = false,
            .activationTime = subscription.activationTime,
            .unlockedDayIndex = subscription.GetUnlockedDayIndex(now),
            .claimedDays = subscription.claimedDayIndices.Size(),
            .isExpired = subscription.IsExpired(now)};
}

// The state depends on the model's time, so it is checked in each frame.
void MonthlySubscriptionGroupContent::OnUpdate() {
    if (!Services().backend.PlayerUnchecked()) return;
    if (const State now = GetState(); _state != now) Refresh(now);
    if (!_state->canActivate) ShowTimes();
}

void MonthlySubscriptionGroupContent::Refresh(const State& now) {
    const std::optional<State> before = std::exchange(_state, now);
    const PlayerModel& player = Services().backend.Player();
    const MonthlySubscriptionData& subscription = player.MonthlySubscription();
    _prePurchase->SetActive(now.canActivate);
    _postPurchase->SetActive(!now.canActivate);
    const MonthlySubscriptionConfig* const config = subscription.GetCurrentConfig(player);
    if (!config) {
        LogError("[MonthlySubscription] No applicable config during purchase state refresh");
        return;
    }
    if (_shownConfig != config->monthlySubscriptionId) ShowRewards(*config);
    if (now.canActivate) return;
    const std::set<int> claimed(subscription.claimedDayIndices.begin(), subscription.claimedDayIndices.end());
    if (before && !before->canActivate && before->activationTime == now.activationTime)
        _calendar->Refresh(now.unlockedDayIndex, claimed);
    else
        _calendar->Initialize(config->durationDays, now.unlockedDayIndex, claimed);
}

void MonthlySubscriptionGroupContent::ShowRewards(const MonthlySubscriptionConfig& config) {
    _shownConfig = config.monthlySubscriptionId;
    _tabletImage->sprite = GetTabletSprite(config).String();
    _infoText->text = Translate("feature_monthly_description", config.durationDays);
    _buyButton->Show(config.priceProductId);
    const PlayerModel& player = Services().backend.Player();
    for (const auto& [place, rewards] :
         {std::pair(&*_instantRewards, &config.instantReward), std::pair(&*_dailyRewards, &config.dailyReward)})
        ReplaceRewardCells(GetSortedByRarity(GetResolvedRewardsToView(*rewards, player)), *place,
                           {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
}

void MonthlySubscriptionGroupContent::ShowTimes() const {
    const PlayerModel& player = Services().backend.Player();
    const MonthlySubscriptionData& subscription = player.MonthlySubscription();
    if (!subscription.activeConfig) return;
    const auto text = [&](EpochTime time) {
        return GetFormattedTimeDuration(Services().localization,
                                        std::max(time - player.Now(), ModelDuration()).ToChrono());
    };
    _statusGround->SetBox(_state->isExpired ? "contractOver" : "contractOn");
    _statusText->color = Stage::Current().look.GetColor(_state->isExpired ? "dim" : "good");
    _statusText->text = _state->isExpired ? Translate("txt_common_not_activated")
                                          : Format("{0}: {1}", Translate("txt_common_activated"),
                                                   text(*subscription.GetExpirationTime()));
    const int next = _state->unlockedDayIndex + 1;
    _nextRewardText->SetActive(next < subscription.activeConfig->durationDays);
    _nextRewardText->text =
        Format("{0} {1}", Translate("feature_monthly_next_reward"),
               text(subscription.activationTime + subscription.activeConfig->rewardInterval * next));
}

Task<> MonthlySubscriptionGroupContent::BuyAsync() {
    const PlayerModel& player = Services().backend.Player();
    const MonthlySubscriptionConfig* const config = player.MonthlySubscription().GetCurrentConfig(player);
    if (!config || _buyButton->IsBusy() || !player.MonthlySubscription().CanActivate(player.Now())) co_return;
    _buyButton->SetBusy(true);
    Services().audio.PlaySound(GameSound::ClickTab);
    co_await BuyForMoneyAsync(config->priceProductId,
                              MonthlySubscriptionPurchaseContent(config->monthlySubscriptionId));
    _buyButton->SetBusy(false);
}

Task<> MonthlySubscriptionGroupContent::ClaimDayAsync(int dayIndex) {
    const auto claimed =
        ExecuteAndCatch<MonthlySubscriptionDayClaimedMessage>(MonthlySubscriptionClaimDailyRewardAction(dayIndex));
    if (!claimed) {
        LogError(Format("[MonthlySubscription] Failed to claim day index: {0}", dayIndex));
        co_return;
    }
    Services().audio.PlaySound(GameSound::ClickTab);
    if (!claimed->dailyRewards.IsEmpty()) co_await ShowRewardScreensAsync(claimed->dailyRewards);
}

void MonthlySubscriptionPurchasePopup::DoInitialize() {
    _tabletImage->sprite = payload.tablet.String();
    _infoText->text = payload.infoText;
    PressOnBackKey(*_nextButton);
    _nextButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        _nextButton->interactable = false;
        if (HasRewardScreen(payload.instantRewards.rewards))
            ShowRewardScreensAsync(payload.instantRewards, {.isPurchase = true});
        CloseAsync();
    });
}

} // namespace vettle
