#include "SharedCode/PaidFeatures/FirstIAPBonusActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

ActionOutcome FirstIAPBonusClaimCurrentStepRewardAction::Execute(PlayerModel& player, bool commit) const {
    FirstIAPBonusData& bonus = player.FirstIAPBonus();
    const int step = bonus.currentStepIndex;
    if (!bonus.IsActive()) {
        player.Log().Error("[FirstIAPBonus] Trying to claim step index: {0} reward while event not active, event is "
                           "not activated, config is not present or all rewards already claimed",
                           step);
        return ActionResult::InvalidEventState;
    }
    const FirstIAPBonusStepState state = bonus.GetStepState(step, player.Now());
    if (state != FirstIAPBonusStepState::ReadyToClaim) {
        player.Log().Error("[FirstIAPBonus] Trying to claim step index: {0} when it's not ready to claim, step state "
                           "is: {1}",
                           step, state);
        return ActionResult::InvalidEventState;
    }
    if (!commit) return ActionResult::Success;

    GrantRecorder grants;
    const RewardSource source{.source = "first_iap_bonus", .location = "shop", .extraValue = step};
    ConsumeAll(bonus.GetStepRewards(step), player, source, grants);
    bonus.OnStepClaimed(player.Now());
    player.Publish(NotificationsUpdatedMessage{});
    player.Publish(FirstIAPBonusProgressionMessage{
        .isCompleted = bonus.IsAllStepsClaimed(), .claimedStepIndex = step, .rewards = grants.rewards});
    return ActionResult::Success;
}

FirstIAPBonusSetNotificationsDataAction FirstIAPBonusSetNotificationsDataAction::CreateShopSectionVisited() {
    FirstIAPBonusSetNotificationsDataAction action;
    action.isShopSectionVisited = true;
    return action;
}

FirstIAPBonusSetNotificationsDataAction FirstIAPBonusSetNotificationsDataAction::CreatePromoPopupVisited() {
    FirstIAPBonusSetNotificationsDataAction action;
    action.isPromoPopupVisited = true;
    return action;
}

ActionOutcome FirstIAPBonusSetNotificationsDataAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    FirstIAPBonusNotificationsData& seen = *player.FirstIAPBonus().notificationsData;
    for (const auto& [isVisited, mark] :
         {std::pair(isShopSectionVisited, &FirstIAPBonusNotificationsData::isShopSectionVisited),
          std::pair(isPromoPopupVisited, &FirstIAPBonusNotificationsData::isPromoPopupVisited)}) {
        if (!isVisited) continue;
        seen.*mark = true;
        player.Publish(NotificationsUpdatedMessage{});
    }
    return ActionResult::Success;
}

ActionOutcome FirstIAPBonusSkipDelayToClaimCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.FirstIAPBonus().lastClaimedStepTime = EpochTime();
    return ActionResult::Success;
}

void FirstIAPBonusClaimCurrentStepRewardAction::Describe(Record<FirstIAPBonusClaimCurrentStepRewardAction>& record) {
    record.Code(162);
}

void FirstIAPBonusSetNotificationsDataAction::Describe(Record<FirstIAPBonusSetNotificationsDataAction>& record) {
    record.Code(164);
    record.Member(1, "_isShopSectionVisited", &FirstIAPBonusSetNotificationsDataAction::isShopSectionVisited);
    record.Member(2, "_isPromoPopupVisited", &FirstIAPBonusSetNotificationsDataAction::isPromoPopupVisited);
}

void FirstIAPBonusSkipDelayToClaimCheatAction::Describe(Record<FirstIAPBonusSkipDelayToClaimCheatAction>& record) {
    record.Code(163);
}

} // namespace vettle
