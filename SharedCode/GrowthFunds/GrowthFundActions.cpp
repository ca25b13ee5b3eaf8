#include "SharedCode/GrowthFunds/GrowthFundActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

static RewardSource GrowthFundRewardSource(const GrowthFundId& fund, int milestoneIndex) {
    return {.source = "growth_fund", .extraInfo = fund.AsText(), .extraValue = milestoneIndex + 1};
}

ActionOutcome ClaimGrowthFundMilestonesAction::Execute(PlayerModel& player, bool commit) const {
    if (milestoneIndexes.IsEmpty()) return ActionResult::GrowthFundInvalidMilestones;
    const GrowthFundConfig* fund = player.Config().growthFunds.Find(fundId);
    if (!fund) return ActionResult::GrowthFundNotFound;
    GrowthFundState* state = player.GrowthFunds().TryGetState(fundId);
    if (!state || !state->IsPurchased()) return ActionResult::GrowthFundNotPurchased;
    const int reached = GrowthFundExtensions::GetReachedCount(*fund, player);
    OrderedSet<int> claimed = state->claimedMilestones;
    for (const int index : milestoneIndexes) {
        if (index < 0 || index >= reached) return ActionResult::GrowthFundMilestoneNotReached;
        if (!claimed.Add(index)) return ActionResult::GrowthFundMilestoneAlreadyClaimed;
    }
    if (!commit) return ActionResult::Success;

    const auto& milestones = state->purchasedMilestonesConfig->milestones;
    const int previouslyClaimed = state->claimedMilestones.Size();
    state->claimedMilestones = std::move(claimed);
    GrantRecorder grants;
    for (const int index : milestoneIndexes)
        ConsumeAll(milestones[index]->rewards, player, GrowthFundRewardSource(fundId, index), grants);
    const bool isCompleted = state->claimedMilestones.Size() == milestones.Size();
    if (isCompleted) {
        state->MarkCompleted();
        player.Publish(NotificationsUpdatedMessage{});
    }
    player.Publish(GrowthFundMilestonesClaimedMessage{fundId, milestoneIndexes, previouslyClaimed, grants.rewards,
                                                      isCompleted, isPurchaseAutoClaim});
    return ActionResult::Success;
}

ActionOutcome SetGrowthFundTabVisitedAction::Execute(PlayerModel& player, bool commit) const {
    const GrowthFundConfig* fund = player.Config().growthFunds.Find(fundId);
    if (!fund) return ActionResult::GrowthFundNotFound;
    if (!commit) return ActionResult::Success;

    player.GrowthFunds().GetOrCreateState(*fund).visitedRedLabelStep = 0;
    player.Publish(NotificationsUpdatedMessage{});
    return ActionResult::Success;
}

ActionOutcome GrowthFundPurchaseCheatAction::Execute(PlayerModel& player, bool commit) const {
    const GrowthFundConfig* fund = player.Config().growthFunds.Find(fundId);
    if (!fund) return ActionResult::GrowthFundNotFound;
    const GrowthFundState* state = player.GrowthFunds().TryGetState(fundId);
    if (state && state->status != GrowthFundStatus::None) return ActionResult::GrowthFundAlreadyPurchased;
    if (commit)
        GrowthFundPurchaseContent(fundId, fund->milestonesConfig.Key()).ApplyPurchase(player, showPurchaseCompleted);
    return ActionResult::Success;
}

void ClaimGrowthFundMilestonesAction::Describe(Record<ClaimGrowthFundMilestonesAction>& record) {
    record.Code(258);
    record.Member(1, "_fundId", &ClaimGrowthFundMilestonesAction::fundId);
    record.Member(2, "_milestoneIndexes", &ClaimGrowthFundMilestonesAction::milestoneIndexes);
    record.Member(3, "_isPurchaseAutoClaim", &ClaimGrowthFundMilestonesAction::isPurchaseAutoClaim);
}

void SetGrowthFundTabVisitedAction::Describe(Record<SetGrowthFundTabVisitedAction>& record) {
    record.Code(262);
    record.Member(1, "_fundId", &SetGrowthFundTabVisitedAction::fundId);
}

void GrowthFundPurchaseCheatAction::Describe(Record<GrowthFundPurchaseCheatAction>& record) {
    record.Code(259);
    record.Member(1, "_fundId", &GrowthFundPurchaseCheatAction::fundId);
    record.Member(2, "_showPurchaseCompleted", &GrowthFundPurchaseCheatAction::showPurchaseCompleted);
}

} // namespace vettle
