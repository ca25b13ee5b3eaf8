#include "SharedCode/DayByDay/DayByDayActions.h"

#include "Platform/Records/Boxed.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"

namespace vettle {

static RewardSource MilestoneSource(int index) {
    return DayByDayRewardSource(DayByDaySourceKind::Milestone, nullptr, index);
}

ActionOutcome DayByDayClaimMilestoneRewardsAction::ExecuteOn(DayByDayEventModel& event, PlayerModel& player,
                                                             bool commit) const {
    const int index = targetMilestoneIndex;
    if (index < 0 || index >= event.Milestones().Size()) return ActionResult::InvalidEventState;
    if (event.dayByDayXPAmount < event.Milestones()[index]->rewardAmountRequiredForClaim)
        return ActionResult::NotEnoughResources;
    if (event.claimedMilestonesIndexes.Contains(index)) return PlatformResult::RewardAlreadyClaimed;
    if (!commit) return ActionResult::Success;

    GrantRecorder grants;
    event.ClaimMilestone(player, index, MilestoneSource(index), grants);
    player.Publish(DayByDayMilestoneClaimedMessage{event.id, index, event.Milestones().Size(), grants.rewards});
    return ActionResult::Success;
}

void DayByDayEndEventWithClaimRewardsAction::MarkEvent(DayByDayEventModel& event, PlayerModel& player) const {
    event.SetEndPopupShown(player);
    event.SetEventEndedForUser(player);
    GrantRecorder grants;
    for (int i = 0; i < event.Milestones().Size(); ++i) {
        if (!event.IsMilestoneReadyToClaim(i)) continue;
        event.ClaimMilestone(player, i, MilestoneSource(i), grants);
        player.Publish(DayByDayMilestoneClaimedMessage{event.id, i, event.Milestones().Size(), nullptr});
    }
    player.Publish(DayByDayFinalRewardsClaimedMessage{event.id, grants.rewards});
}

ActionOutcome AddTLEDayByDayXPCheatAction::Execute(PlayerModel& player, bool commit) const {
    DayByDayEventModel* event = FindDayByDayEvent(player, rewardId);
    if (!event) return ActionResult::InvalidEventState;
    if (commit) event->AddXPReward(player, amount, CheatRewardSource);
    return ActionResult::Success;
}

ActionOutcome DayByDayClaimAllMilestoneRewardsCheatAction::Execute(PlayerModel& player, bool commit) const {
    DayByDayEventModel* event = FindDayByDayEvent(player, rewardId);
    if (!event || event->Milestones().IsEmpty()) return PlatformResult::NoSuchEvent;
    if (!commit) return ActionResult::Success;

    const int needed = event->Milestones().Last()->rewardAmountRequiredForClaim;
    if (event->dayByDayXPAmount < needed)
        event->AddXPReward(player, WrappingSubtract(needed, event->dayByDayXPAmount), CheatRewardSource);
    for (int i = 0; i < event->Milestones().Size(); ++i) {
        GrantRecorder grants;
        if (!event->claimedMilestonesIndexes.Contains(i)) event->ClaimMilestone(player, i, CheatRewardSource, grants);
        player.Publish(DayByDayMilestoneClaimedMessage{event->id, i, event->Milestones().Size(), grants.rewards});
    }
    return ActionResult::Success;
}

void DayByDaySetEventVisitedAction::Describe(Record<DayByDaySetEventVisitedAction>& record) {
    DescribeEvent(record, 220);
}
void SetDayByDayEventStartedForUser::Describe(Record<SetDayByDayEventStartedForUser>& record) {
    DescribeEvent(record, 222);
}
void DayByDaySetWelcomePopupShown::Describe(Record<DayByDaySetWelcomePopupShown>& record) {
    DescribeEvent(record, 229);
}
void DayByDaySetChapterVisited::Describe(Record<DayByDaySetChapterVisited>& record) {
    DescribeEvent(record, 228);
    record.Member(2, "_visitedChapter", &DayByDaySetChapterVisited::visitedChapter);
}
void DayByDayClaimMilestoneRewardsAction::Describe(Record<DayByDayClaimMilestoneRewardsAction>& record) {
    DescribeEvent(record, 223);
    record.Member(2, "_targetMilestoneIndex", &DayByDayClaimMilestoneRewardsAction::targetMilestoneIndex);
}
void DayByDayEndEventWithClaimRewardsAction::Describe(Record<DayByDayEndEventWithClaimRewardsAction>& record) {
    DescribeEvent(record, 227);
}
void AddTLEDayByDayXPCheatAction::Describe(Record<AddTLEDayByDayXPCheatAction>& record) {
    record.Code(169);
    record.Member(1, "_amount", &AddTLEDayByDayXPCheatAction::amount);
    record.Member(2, "_rewardId", &AddTLEDayByDayXPCheatAction::rewardId);
}
void DayByDayClaimAllMilestoneRewardsCheatAction::Describe(
    Record<DayByDayClaimAllMilestoneRewardsCheatAction>& record) {
    record.Code(224);
    record.Member(1, "_rewardId", &DayByDayClaimAllMilestoneRewardsCheatAction::rewardId);
}

ClassesOfFeature DayByDayClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<DayByDayEventContent>(),
        Coded<DayByDayEventModel>(),
        CodedInBox<DayByDayTaskModel>(),
        CodedInBox<DayByDayTaskContainer>(),
        Coded<DayByDaySetEventVisitedAction>(),
        Coded<SetDayByDayEventStartedForUser>(),
        Coded<DayByDaySetWelcomePopupShown>(),
        Coded<DayByDaySetChapterVisited>(),
        Coded<DayByDayClaimMilestoneRewardsAction>(),
        Coded<DayByDayEndEventWithClaimRewardsAction>(),
        Coded<AddTLEDayByDayXPCheatAction>(),
        Coded<DayByDayClaimAllMilestoneRewardsCheatAction>(),
    };
    return kClasses;
}

} // namespace vettle
