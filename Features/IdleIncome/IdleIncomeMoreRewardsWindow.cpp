#include "Features/IdleIncome/IdleIncomeMoreRewardsWindow.h"

#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Rewards/Claim.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

static bool HasFreeJar(const PlayerModel& player) {
    return player.IdleIncome().IsAvailableFreeMaximumPassiveIdleIncome(*player.Config().idleIncomeConfig, player.Now());
}

void IdleIncomeMoreRewardsWindow::OnStateOpening() {
    using Self = IdleIncomeMoreRewardsWindow;
    _title->text = Translate("feature_Idle_income_more_title");
    for (Button* const button : {&*_freeButton, &*_buyButton}) IgnoreAccidentalTaps(*button);
    _freeButton->OnClick([this] { FillJar(true); });
    _buyButton->OnClick([this] { FillJar(false); });
    Listen<&Self::Refresh>(_freeLimitTimer->finished);
    Listen<&Self::Refresh>(_reachedLimitTimer->finished);
    Listen(Services().currencies.onCurrencyUpdated, [this](const CurrencyContainer&) { Refresh(); });
    KeepUpToDate<&Self::Refresh, IdleIncomeMaximumPassiveRewardMessage>(*this);
    Refresh();
    Services().analytics.HandleScreenShow("idle_income_rewards", "idle_income");
}

// The amounts change as soon as a subscription begins or ends.
void IdleIncomeMoreRewardsWindow::OnUpdate() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const IdleIncomeLevelsConfig* const level =
        player ? FindIdleIncomeLevel(*player, GetIdleIncomeLevel(*player)) : nullptr;
    if (!level) return;
    const IdleIncomeConfig& config = *player->Config().idleIncomeConfig;
    for (int i = 0; const IdleIncomeStream& stream : {kVettleStream, kExperienceStream, kItemStream})
        _amounts[i++].text =
            "+" + FormattedAmount(stream.GetWholeIncome(*level, config, GetIdleIncomeMultiplier(*player)));
}

void IdleIncomeMoreRewardsWindow::Refresh() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    if (!AreFullJarsOffered(*player)) return Close();
    const IdleIncomeConfig& config = *player->Config().idleIncomeConfig;
    const IdleIncomeData& income = player->IdleIncome();
    const bool isFree = HasFreeJar(*player);
    const bool isBought = !isFree && income.IsAvailableBuyMaximumPassiveIdleIncome(config, player->Now());
    _freeButton->SetActive(isFree);
    _buyButton->SetActive(isBought);
    _currencyComponent->Node::SetActive(isBought);
    _availableCountText->SetActive(isFree || isBought);
    if (isFree || isBought) ShowOffer(*player, isFree);
    ShowCountdown(*_freeLimitTimer, isBought && config.isActiveAbilityPurchaseMaxPassiveFree);
    ShowCountdown(*_reachedLimitTimer, !isFree && !isBought);
}

// On a new day the counters still hold yesterday's numbers.
void IdleIncomeMoreRewardsWindow::ShowOffer(const PlayerModel& player, bool isFree) {
    const IdleIncomeConfig& config = *player.Config().idleIncomeConfig;
    const IdleIncomeData& income = player.IdleIncome();
    const int limit = isFree ? config.limitNPurchasesPerDayFree : config.limitNPurchasesPerDay;
    const int used = !income.IsSameDayAsLastMaxPassiveReset(player.Now()) ? 0
                     : isFree                                             ? income.freeIdleIncomeCount
                                                                          : income.buyIdleIncomeCount;
    _availableCountText->text = Translate("common_available_value_text", limit - used, limit);
    const int price = config.maxPassivePurchasePrice ? config.maxPassivePurchasePrice->amount : 0;
    const bool isEnough = Services().currencies.GetAmount(CurrenciesType::Vuvo) >= price;
    _buyButton->text =
        Format(isEnough ? "<sprite name=vuvo> {0}" : "<sprite name=vuvo> <color=#a33633>{0}</color>", price);
}

void IdleIncomeMoreRewardsWindow::ShowCountdown(UiItemDurationComponent& countdown, bool isShown) {
    countdown.SetActive(isShown);
    if (isShown) countdown.SetEndTime({}, GetNextIdleIncomeDay(Services().backend.Player()));
}

void IdleIncomeMoreRewardsWindow::FillJar(bool isFree) {
    Services().audio.PlaySound(isFree ? GameSound::ClickButton : GameSound::ClickBuy);
    if (!_filling.IsRunning()) _filling = Running(FillJarAsync(isFree));
}

Task<> IdleIncomeMoreRewardsWindow::FillJarAsync(bool isFree) {
    constexpr auto kRewards = &IdleIncomeMaximumPassiveRewardMessage::rewards;
    if (isFree) {
        const bool isLesson = Services().tutorial.IsTutorialActive(); // it ends with this gift
        co_await ClaimAsync(IdleIncomeDropMaximumPassiveIncomeFreeAction(), kRewards);
        if (isLesson) Close(); // the window now asks for a price
        co_return;
    }
    const Owned<MetaResourcePrice>& price =
        Services().backend.Player().Config().idleIncomeConfig->maxPassivePurchasePrice;
    const int amount = price ? price->amount : 0;
    const auto isNeeded = [] { return !HasFreeJar(Services().backend.Player()); };
    if (Services().currencies.GetAmount(CurrenciesType::Vuvo) < amount)
        (void)co_await AskForMissingAsync(CurrenciesType::Vuvo, amount, "IdleIncomeMoreRewardsWindow",
                                          {.subject = {isNeeded}});
    else
        co_await ClaimAsync(IdleIncomeDropMaximumPassiveIncomePurchasesAction(), kRewards);
}

} // namespace vettle
