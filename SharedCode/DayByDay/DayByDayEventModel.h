#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/DayByDay/DayByDayContent.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

class ModelLog;

VETTLE_ENUM(DayByDaySourceKind, Task = 0, Milestone);

struct DayByDayTaskModel : TaskModelBase {
    int rewardPointsAmount = 0;

    DayByDayTaskModel() = default;
    explicit DayByDayTaskModel(const DayByDayTaskSettings& settings);
    static void Describe(Record<DayByDayTaskModel>& record);
};

struct DayByDayTaskContainer : TasksContainerBase<DayByDayTaskModel> {
    static void Describe(Record<DayByDayTaskContainer>& record);
};

struct DayByDayChapterModel {
    int chapterIndex = 0; // also its index in `unlockedChapters`
    Owned<DayByDayTaskContainer> taskContainer = New;
    bool isChapterVisited = false;

    static void Describe(Record<DayByDayChapterModel>& record);
};

// Chapters of tasks are unlocked one after the other. Tasks give points, and points reach milestones with rewards. An
// event without a schedule starts for each player separately, and has a separate phase for each player.
struct DayByDayEventModel final : LiveOpsEventModelBase<DayByDayEventContent> {
    std::optional<EpochTime> startTimeForUser; // none before the player has started the event
    int dayByDayXPAmount = 0;
    List<Owned<DayByDayChapterModel>> unlockedChapters = Empty;
    OrderedSet<int> claimedMilestonesIndexes = Empty;
    bool isEndPopupShown = false;
    bool isEventEndedForUser = false;
    LiveOpsEventPhase userRelativeEventPhase = LiveOpsEventPhase::None;
    bool isUserVisitedEvent = false;
    bool isWelcomePopupShown = false;

    bool IsUserRelativeEvent() const;
    bool IsActivePhaseFinishedForUser() const;
    bool IsActiveForPlayer() const override { return IsInActivePhase() && !IsActivePhaseFinishedForUser(); }
    bool IsOverAt(EpochTime time) const override;
    bool IsRewardConsumePossible() const { return IsActivePhase(phase) && AllowControllerActivation(); }
    bool AllowControllerActivation() const { return userRelativeEventPhase != LiveOpsEventPhase::Concluded; }
    bool IsChapterUnlocked(int chapter) const { return chapter < unlockedChapters.Size(); }
    // These return none if the event starts separately for each player and the player has not started it. The log says
    // which time is missing.
    std::optional<EpochTime> GetStartTimeForChapters(const ModelLog& log) const;
    std::optional<EpochTime> GetEventEndTime(const ModelLog& log) const;
    std::optional<EpochTime> GetChapterUnlockTime(int chapter, const ModelLog& log) const;
    std::optional<EpochTime> GetNextChapterUnlockTime(const ModelLog& log) const;
    std::optional<EpochTime> GetEventEndSoonTime() const; // from the schedule; none without one

    void SetEventStartedForUser(PlayerModel& player);
    void SetEventEndedForUser(PlayerModel& player);
    void SetEndPopupShown(PlayerModel& player);
    void SetChapterVisited(int chapter);
    void Tick(PlayerModel& player); // unlocks chapters, and ends the event when the player's own time is over

    void AddXPReward(PlayerModel& player, int amount, const RewardSource& source);
    bool IsMilestoneReadyToClaim(int index) const;
    bool HasRewardsToClaim() const;
    bool IsWaitingForPlayer() const override { return dayByDayXPAmount > 0 && HasRewardsToClaim(); }
    const List<Owned<DayByDayMilestoneConfig>>& Milestones() const;
    // Publishes no message: the caller does.
    void ClaimMilestone(PlayerModel& player, int index, const RewardSource& source, GrantRecorder& grants);

    void HandleTaskUpdateData(const TaskFact& fact, PlayerModel& player) override;
    void OnPhaseChanged(PlayerModelBase&, LiveOpsEventPhase old, Phases skipped, LiveOpsEventPhase now) override;
    bool IsAvailableFor(const PlayerModelBase& player) const override;
    void PreserveProgressIn(DayByDayEventContent& planned, const PlayerModelBase&) const override;
    void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& old, const LiveOpsEventInfo& now) override;
    void CleanupTasksIfOver(PlayerModel& player);

    static void Describe(Record<DayByDayEventModel>& record);

private:
    const DayByDayEventContent& Event() const; // an empty one if the event has no content
    void SetUserRelativePhase(PlayerModel& player, LiveOpsEventPhase phase);
    void SetNewbieState(PlayerModel& player, NewbieEventState state) const;
    void RefreshUnlockedChapters(PlayerModel& player, bool silent);
    void UnlockNextChapter(PlayerModel& player, bool silent);
    int CountReachedMilestones(int points) const;
    void OnTaskCompleted(const Ref<const DayByDayTaskModel>& task, int chapter, PlayerModel& player);
    void CleanupTaskModels(PlayerModel& player);
};

RewardSource DayByDayRewardSource(DayByDaySourceKind kind, Text extraInfo, int extraValue);

// Finds the event whose points have this id, preferably one that still accepts points. Null if there is none.
DayByDayEventModel* FindDayByDayEvent(PlayerModel& player, const Text& rewardId);
const DayByDayEventModel* FindDayByDayEvent(const PlayerModel& player, const Text& rewardId);

} // namespace vettle
