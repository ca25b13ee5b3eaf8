#include "Features/IdleIncome/IdleIncomeWindow.h"

#include "Features/IdleIncome/IdleIncomeMoreRewardsWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Map/MapService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/ShopData.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardsProbabilityPopupView.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowMusic.h"

namespace vettle {

void IdleIncomeWindow::OnStateOpening() {
    Attach<WindowMusic>(GameSound::IdleIncomeMusics);
    _panel->SetActive(false);
    _jarHeight = _fill->Size().y;
    _claimRewardButton->OnClick([this] { Claim(); });
    _probabilityButton->OnClick([this] { ShowChances(); });
    _levelInfoButton->OnClick([this] { ShowNextLevel(); });
    _boostButton->OnClick([this] { GoToSubscription(); });
    _moreRewardsButton->OnClick([] {
        Services().audio.PlaySound(GameSound::ClickButton);
        Services().ui.OpenWindowWithLoadingScreenAsync<IdleIncomeMoreRewardsWindow>(
            {.uiId = UIId::IdleIncomeMoreRewardWindow});
    });
    using Self = IdleIncomeWindow;
    Listen<&Self::OnWindowClosed>(Services().ui.onWindowClosed);
    KeepUpToDate<&Self::RefreshAfterChange>(*this);
    Listen<IdleIncomeUpdateRewardMessage, &Self::RefreshRewards>(Services().hub);
    Listen<IdleIncomeClaimedRewardsMessage, &Self::RefreshRewards>(Services().hub);
    Listen<IdleIncomeMaximumPassiveRewardMessage, &Self::RefreshRewards>(Services().hub);
    Refresh();
    RunFeatureFlowAsync();
}

void IdleIncomeWindow::OnUpdate() { ShowFill(); }

// The unlock reward and new levels are shown before the player can use the panel.
Task<> IdleIncomeWindow::RunFeatureFlowAsync() {
    const auto* const parameters = Parameter<IdleIncomeWindowParameters>();
    if (parameters && parameters->isTutorialRequested)
        co_await ClaimUnlockRewardAsync({}, ClaimIdleIncomeUnlockRewardAction());
    co_await ShowLevelUpsAsync();
    _panel->SetActive(true);
    FadeIn(*_panel, Seconds(0.25));
    Services().analytics.HandleScreenShow("idle_income", "workshop");
}

// One pop-up shows all new levels. The player may gain more while it is open.
Task<> IdleIncomeWindow::ShowLevelUpsAsync() {
    while (const PlayerModel* const player = Services().backend.PlayerUnchecked()) {
        const IdleIncomeLevels levels{player->IdleIncome().lastShownLevel, GetIdleIncomeLevel(*player)};
        if (levels.from == levels.to) break;
        (void)Services().backend.ExecuteAction(IdleIncomeSetLastShownLevelAction());
        if (levels.to < levels.from) break; // stars were lost
        co_await Services().popups.EnqueueLast<IdleIncomeLevelUpPopup>(levels).AwaitClosed();
    }
}

// `UIService` still counts the window that has closed.
void IdleIncomeWindow::OnWindowClosed(UIId /*id*/) {
    if (Foreground::Now().window == this) RefreshAfterChange();
}

void IdleIncomeWindow::RefreshAfterChange() {
    if (!Services().backend.PlayerUnchecked()) return;
    Refresh();
    if (_panel->IsActive() && Foreground::Now().window == this) ShowLevelUpsAsync();
}

void IdleIncomeWindow::Refresh() {
    const PlayerModel& player = Services().backend.Player();
    RefreshLevel(player);
    RefreshRewards();
    const IdleIncomeConfig& times = *player.Config().idleIncomeConfig;
    _hoursText->text = Translate("feature_Idle_income_more", MinutesOf(times.limitDuration) / 60);
    _infoText->text =
        Translate("feature_Idle_income_empty",
                  MinutesOf(std::min({times.vettleDropPeriod, times.xpDropPeriod, times.randomDropPeriod})));
    const MonthlySubscriptionData& subscription = player.MonthlySubscription();
    _boostButton->SetActive(subscription.IsFeatureAvailable(player));
    const bool isBoosted = GetIdleIncomeMultiplier(player) > 1;
    _boostButton->interactable = !isBoosted;
    _boostValue->text = Translate("txt_common_multiplicator_idle_income", kIdleIncomeMultiplier);
    _boostText->text =
        Translate(isBoosted ? "feature_idle_income_activated_boost" : "feature_idle_income_activate_boost");
    const MonthlySubscriptionConfig* const config = subscription.GetCurrentConfig(player);
    if (!config || IsAbsentOrEmpty(config->idleIncomeBadgeAssetKey)) return;
    const auto badge = Services().assetLoader.LoadNow<MonthlySubscriptionIdleIncomeBadgeStaticData>(
        config->idleIncomeBadgeAssetKey->value.String());
    if (badge) _boostBadge->sprite = badge->badgeSprite.String();
}

void IdleIncomeWindow::RefreshLevel(const PlayerModel& player) {
    const int level = GetIdleIncomeLevel(player);
    const int stars = player.Map().GetProgressByStars();
    const int start = GetStarsToComplete(player, level - 1);
    const int needed = GetStarsToComplete(player, level);
    const int end = std::min(needed, Services().map.GetMaxPossibleProgress());
    // The table also has levels for sectors that the campaign does not have yet.
    const bool isLast = !FindIdleIncomeLevel(player, level + 1) || needed > end;
    _levelText->text = Translate("common_text_lvl_amount", level);
    _starsText->text = Format("{0}/{1}", stars, end);
    _nextLevelText->text = isLast ? "" : Translate("texte_common_lvl") + std::to_string(level + 1);
    _levelInfoButton->SetActive(!isLast);
    _starsBar->fillAmount = ShareOf(stars - start, end - start);
    _vettleIncome->ShowIncome(kVettleStream, level);
    _xpIncome->ShowIncome(kExperienceStream, level);
}

// Several messages in one frame lead to one refresh.
void IdleIncomeWindow::RefreshRewards() {
    _refreshing.Start([this] { return RefreshRewardsAsync(); });
}

Task<> IdleIncomeWindow::RefreshRewardsAsync() {
    co_await NextFrame();
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) co_return;
    const IdleIncomeData& income = player->IdleIncome();
    const List<Poly<PlayerReward>> rewards = AggregateAll(GetResolvedRewardsToView(income.unclaimedRewards, *player));
    ReplaceRewardCells(GetSortedByRarity(rewards), *_rewards);
    _infoText->SetActive(rewards.IsEmpty());
    _claimRewardButton->SetActive(!rewards.IsEmpty());
    _moreRewardsButton->SetActive(AreFullJarsOffered(*player));
    _giftMarker->SetActive(
        income.IsAvailableFreeMaximumPassiveIdleIncome(*player->Config().idleIncomeConfig, player->Now()));
}

void IdleIncomeWindow::ShowFill() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    const ModelDuration limit = player->Config().idleIncomeConfig->limitDuration;
    const ModelDuration elapsed = player->IdleIncome().GetClaimElapsedTimeWithinLimit(player->Now(), limit);
    const float share =
        limit.milliseconds > 0 ? static_cast<float>(elapsed.milliseconds) / static_cast<float>(limit.milliseconds) : 1;
    _limitText->text =
        Translate("feature_Idle_income_idle_limits", FormatHoursAndMinutes(elapsed), FormatHoursAndMinutes(limit));
    _fullText->text = Translate(share >= 1 ? "feature_Idle_income_full" : "feature_Idle_income_filling");
    _overflow->SetActive(share >= 1);
    if (!_claiming.IsRunning()) _fill->SetSize({_fill->Size().x, _jarHeight * std::clamp(share, 0.0f, 1.0f)});
}

void IdleIncomeWindow::Claim() {
    Services().audio.PlaySound(GameSound::ClickButton);
    if (!_claiming.IsRunning()) _claiming = Running(ClaimAsync());
}

constexpr Duration kPouringDuration = Seconds(0.7);

// A free function, because the rewards also appear if the player closes the window meanwhile.
static Task<> ShowPouredAsync(List<Poly<PlayerReward>> rewards, RewardScreensSettings settings) {
    co_await Delay(kPouringDuration);
    co_await ShowRewardScreensAsync(std::move(rewards), std::move(settings));
}

// The rewards are granted first. They are shown after the jar has poured out.
Task<> IdleIncomeWindow::ClaimAsync() {
    const auto granted = ExecuteAndCatch<IdleIncomeClaimedRewardsMessage>(IdleIncomeClaimRewardAction());
    if (!granted) co_return RefreshRewards();
    RewardScreensSettings settings{.held = HeldCurrencies(granted->rewards)};
    const Task<> shown = ShowPouredAsync(granted->rewards, std::move(settings));
    _panel->group.interactable = false; // until the jar is empty
    _infoText->group.alpha = 0;         // too early for "Nothing yet"
    _pouring->Play();
    const float height = _fill->Size().y;
    const auto empty = [this](float now) { _fill->SetSize({_fill->Size().x, now}); };
    co_await vettle::Play(ChangeFrom(height, 0.0f, kPouringDuration, empty).With(Ease::InOutSine).Of(TargetOf(*_fill)))
        .Ended();
    _panel->group.interactable = true;
    FadeIn(*_infoText, Seconds(0.25));
    co_await shown;
}

void IdleIncomeWindow::ShowChances() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const IdleIncomeLevelsConfig* const level =
        player ? FindIdleIncomeLevel(*player, GetIdleIncomeLevel(*player)) : nullptr;
    if (!level) return;
    Services().audio.PlaySound(GameSound::ClickButton);
    RewardsProbabilityPopupPayload payload{.rewards = {},
                                           .autoCloseOnSessionRenew = true,
                                           .randomAmount =
                                               GetIdleIncomeMultiplier(*player) * level->randomItemsNumberIncome,
                                           .randomDuration = player->Config().idleIncomeConfig->randomDropPeriod};
    for (const Owned<IdleIncomeReward>& item : level->randomItemsRewards)
        payload.rewards.push_back({item->reward, item->weight});
    ShowChanceTable(std::move(payload));
    Services().analytics.HandleScreenShow("idle_income_probability", "idle_income");
}

void IdleIncomeWindow::ShowNextLevel() {
    Services().audio.PlaySound(GameSound::ClickButton);
    const PlayerModel& player = Services().backend.Player();
    const int level = GetIdleIncomeLevel(player);
    const int missing = GetStarsToComplete(player, level) - player.Map().GetProgressByStars();
    const TooltipPayload text{.name = Translate("common_text_lvl_amount", level + 1),
                              .description = Translate("feature_Idle_income_hint_title", missing)};
    Services().tooltips.ShowTooltipForRect<IdleIncomeLevelUpTooltip>(*_levelInfoButton, {text, {level, level + 1}});
}

void IdleIncomeWindow::GoToSubscription() {
    OnButtonClose();
    OpenShop({"IdleIncome", "MonthlySubscription"});
}

} // namespace vettle
