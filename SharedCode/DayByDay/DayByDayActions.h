#pragma once

#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventAction.h"

namespace vettle {

struct DayByDaySetEventVisitedAction final : EventMarkAction<DayByDayEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(DayByDayEventModel& event, PlayerModel&) const override { event.isUserVisitedEvent = true; }
    static void Describe(Record<DayByDaySetEventVisitedAction>& record);
};

struct SetDayByDayEventStartedForUser final : EventMarkAction<DayByDayEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(DayByDayEventModel& event, PlayerModel& player) const override {
        event.SetEventStartedForUser(player);
    }
    static void Describe(Record<SetDayByDayEventStartedForUser>& record);
};

struct DayByDaySetWelcomePopupShown final : EventMarkAction<DayByDayEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(DayByDayEventModel& event, PlayerModel&) const override { event.isWelcomePopupShown = true; }
    static void Describe(Record<DayByDaySetWelcomePopupShown>& record);
};

struct DayByDaySetChapterVisited final : EventMarkAction<DayByDayEventModel> {
    int visitedChapter = 0;

    DayByDaySetChapterVisited() = default;
    DayByDaySetChapterVisited(ModelGuid eventId, int chapter) : EventMarkAction(eventId), visitedChapter(chapter) {}
    void MarkEvent(DayByDayEventModel& event, PlayerModel&) const override { event.SetChapterVisited(visitedChapter); }
    static void Describe(Record<DayByDaySetChapterVisited>& record);
};

struct DayByDayClaimMilestoneRewardsAction final : EventAction<DayByDayEventModel> {
    int targetMilestoneIndex = 0;

    DayByDayClaimMilestoneRewardsAction() = default;
    DayByDayClaimMilestoneRewardsAction(ModelGuid eventId, int milestone)
        : EventAction(eventId), targetMilestoneIndex(milestone) {}
    ActionOutcome ExecuteOn(DayByDayEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<DayByDayClaimMilestoneRewardsAction>& record);
};

// Ends the event for the player and claims all rewards that are ready.
struct DayByDayEndEventWithClaimRewardsAction final : EventMarkAction<DayByDayEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(DayByDayEventModel& event, PlayerModel& player) const override;
    static void Describe(Record<DayByDayEndEventWithClaimRewardsAction>& record);
};

struct AddTLEDayByDayXPCheatAction final : CheatAction {
    int amount = 0;
    Text rewardId;

    AddTLEDayByDayXPCheatAction() = default;
    AddTLEDayByDayXPCheatAction(int amount, Text rewardId) : amount(amount), rewardId(std::move(rewardId)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddTLEDayByDayXPCheatAction>& record);
};

struct DayByDayClaimAllMilestoneRewardsCheatAction final : CheatAction {
    Text rewardId;

    DayByDayClaimAllMilestoneRewardsCheatAction() = default;
    explicit DayByDayClaimAllMilestoneRewardsCheatAction(Text rewardId) : rewardId(std::move(rewardId)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<DayByDayClaimAllMilestoneRewardsCheatAction>& record);
};

} // namespace vettle
