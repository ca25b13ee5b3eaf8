#include "SharedCode/IdleIncome/IdleIncomeActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/UnlockTutorialReward.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

static List<Poly<PlayerReward>> GrantAll(PlayerModel& player, const List<Poly<PlayerReward>>& rewards,
                                         const char* how) {
    const RewardSource source{.source = "idle_income", .extraInfo = how, .extraValue = GetIdleIncomeLevel(player)};
    GrantRecorder grants;
    ConsumeAll(rewards, player, source, grants);
    return grants.rewards;
}

ActionOutcome IdleIncomeClaimRewardAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    IdleIncomeData& income = player.IdleIncome();
    const List<Poly<PlayerReward>> rewards = income.unclaimedRewards;
    if (rewards.IsEmpty()) return PlatformResult::RewardAlreadyClaimed;

    List<Poly<PlayerReward>> granted = GrantAll(player, rewards, "claim");
    income.ClaimRewards(player.Now(), player.Config().idleIncomeConfig->limitDuration);
    player.PublishTaskUpdateData(IdleIncomeClaimRewards{});
    player.Publish(IdleIncomeClaimedRewardsMessage{std::move(granted)});
    return ActionResult::Success;
}

static void DropMaxPassiveIdleIncome(PlayerModel& player, const IdleIncomeLevelsConfig& level, const char* how) {
    const int multiplier = player.MonthlySubscription().GetIdleIncomeMultiplier(player.Now());
    const auto rewards = player.IdleIncome().DropMaxIncome(level, *player.Config().idleIncomeConfig, multiplier);
    player.Publish(IdleIncomeMaximumPassiveRewardMessage{GrantAll(player, rewards, how)});
}

static const IdleIncomeLevelsConfig* FindLevel(const PlayerModel& player) {
    return player.Config().idleIncomeLevelsConfig.Find(GetIdleIncomeLevel(player));
}

ActionOutcome IdleIncomeDropMaximumPassiveIncomeFreeAction::Execute(PlayerModel& player, bool commit) const {
    const IdleIncomeConfig& config = *player.Config().idleIncomeConfig;
    IdleIncomeData& income = player.IdleIncome();
    if (!config.isActiveAbilityPurchaseMaxPassiveFree) return ActionResult::FreeMaxPassionIncomeDisabled;
    const IdleIncomeLevelsConfig* level = FindLevel(player);
    if (!level || !income.IsAvailableFreeMaximumPassiveIdleIncome(config, player.Now()))
        return ActionResult::FreeMaxPassionIncomeOutOfLimit;
    if (!commit) return ActionResult::Success;

    if (!income.IsSameDayAsLastMaxPassiveReset(player.Now())) income.SetDefaultMaxPassiveParameters(player.Now());
    ++income.freeIdleIncomeCount;
    DropMaxPassiveIdleIncome(player, *level, "free");
    return ActionResult::Success;
}

ActionOutcome IdleIncomeDropMaximumPassiveIncomePurchasesAction::Execute(PlayerModel& player, bool commit) const {
    const IdleIncomeConfig& config = *player.Config().idleIncomeConfig;
    IdleIncomeData& income = player.IdleIncome();
    if (!config.isActiveAbilityPurchaseMaxPassiveCurrency) return ActionResult::PurchaseMaxPassionIncomeDisabled;
    const Owned<MetaResourcePrice>& price = config.maxPassivePurchasePrice;
    if (!price || !price->resource || !price->IsEnough(player)) return ActionResult::NotEnoughResources;
    const IdleIncomeLevelsConfig* level = FindLevel(player);
    if (!level || !income.IsAvailableBuyMaximumPassiveIdleIncome(config, player.Now()))
        return ActionResult::PurchaseMaxPassionIncomeOutOfLimit;
    if (!commit) return ActionResult::Success;

    if (!income.IsSameDayAsLastMaxPassiveReset(player.Now())) income.SetDefaultMaxPassiveParameters(player.Now());
    ++income.buyIdleIncomeCount;
    DropMaxPassiveIdleIncome(player, *level, "paid");
    price->TrySpend(player, {.source = "idle_income"});
    return ActionResult::Success;
}

ActionOutcome IdleIncomeSetLastShownLevelAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    const int level = GetIdleIncomeLevel(player);
    const int old = std::exchange(player.IdleIncome().lastShownLevel, level);
    if (level <= old) return ActionResult::Success;
    player.Publish(IdleIncomeLevelUpdatedMessage{.level = level, .isProgress = true});
    player.PublishTaskUpdateData(IdleIncomeIncreaseLevel{});
    return ActionResult::Success;
}

ActionOutcome ClaimIdleIncomeUnlockRewardAction::Execute(PlayerModel& player, bool commit) const {
    const ActionOutcome outcome =
        ClaimUnlockTutorialReward(player, commit, player.IdleIncome().featureUnlockRewardGranted, "idle_income");
    if (outcome == ActionResult::Success && commit)
        player.Publish(IdleIncomeLevelUpdatedMessage{.level = GetIdleIncomeLevel(player)});
    return outcome;
}

void IdleIncomeClaimRewardAction::Describe(Record<IdleIncomeClaimRewardAction>& record) { record.Code(701); }
void IdleIncomeDropMaximumPassiveIncomePurchasesAction::Describe(
    Record<IdleIncomeDropMaximumPassiveIncomePurchasesAction>& record) {
    record.Code(702);
}
void IdleIncomeDropMaximumPassiveIncomeFreeAction::Describe(
    Record<IdleIncomeDropMaximumPassiveIncomeFreeAction>& record) {
    record.Code(703);
}
void IdleIncomeSetLastShownLevelAction::Describe(Record<IdleIncomeSetLastShownLevelAction>& record) {
    record.Code(700);
}
void ClaimIdleIncomeUnlockRewardAction::Describe(Record<ClaimIdleIncomeUnlockRewardAction>& record) {
    record.Code(534);
}

} // namespace vettle
