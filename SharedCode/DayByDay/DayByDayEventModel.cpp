#include "SharedCode/DayByDay/DayByDayEventModel.h"

#include "Platform/Model/Mail.h"
#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Analytics/AnalyticsMessages.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/KeptProgress.h"
#include "SharedCode/LiveOps/LiveOpsMessages.h"
#include "SharedCode/LiveOps/TaskAnalytics.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

RewardSource DayByDayRewardSource(DayByDaySourceKind kind, Text extraInfo, int extraValue) {
    return {.source = kind == DayByDaySourceKind::Task ? "dbd_task" : "dbd_milestones",
            .extraInfo = std::move(extraInfo),
            .extraValue = extraValue};
}

DayByDayEventModel* FindDayByDayEvent(PlayerModel& player, const Text& rewardId) {
    return const_cast<DayByDayEventModel*>(FindDayByDayEvent(std::as_const(player), rewardId));
}

const DayByDayEventModel* FindDayByDayEvent(const PlayerModel& player, const Text& rewardId) {
    auto events = EventsOf<DayByDayEventModel>(player);
    std::erase_if(events, [&](const auto* event) {
        return !event->EventContent() || event->EventContent()->rewardId != rewardId;
    });
    if (events.size() > 1)
        player.Log().Warning(
            "[DayByDay] Trying to GetModelByRewardId {0}, but the count of models with this rewardId is {1}", rewardId,
            events.size());
    // Otherwise all of them have ended.
    const auto acceptingEvent = std::ranges::find_if(events, &DayByDayEventModel::IsRewardConsumePossible);
    if (acceptingEvent != events.end()) return *acceptingEvent;
    return events.empty() ? nullptr : events.front();
}

const DayByDayEventContent& DayByDayEventModel::Event() const {
    static const DayByDayEventContent none;
    return EventContent() ? *EventContent() : none;
}

// Times

bool DayByDayEventModel::IsUserRelativeEvent() const {
    return !schedule && Event().userRelativeEventDuration != ModelDuration();
}

bool DayByDayEventModel::IsActivePhaseFinishedForUser() const {
    const LiveOpsEventPhase own = IsUserRelativeEvent() ? userRelativeEventPhase : phase;
    return own == LiveOpsEventPhase::Review || own == LiveOpsEventPhase::Concluded;
}

std::optional<EpochTime> DayByDayEventModel::GetStartTimeForChapters(const ModelLog& log) const {
    if (schedule) return schedule->EnabledStartTime();
    if (!startTimeForUser) log.Information("GetEventStartTime: Event id {0} is not yet started for User", id);
    return startTimeForUser;
}

std::optional<EpochTime> DayByDayEventModel::GetEventEndTime(const ModelLog& log) const {
    if (schedule) return schedule->EnabledEndTime();
    if (!IsUserRelativeEvent())
        log.Information("GetEventEndTime: Event with id {0} has no Scheduler and UserRelativeEventDuration is zero",
                        id);
    else if (startTimeForUser)
        return *startTimeForUser + Event().userRelativeEventDuration;
    else
        log.Information("GetEventEndTime: Event with id {0} has no StartTimeForUser, but asked for EndTime", id);
    return std::nullopt;
}

bool DayByDayEventModel::IsOverAt(EpochTime time) const {
    const bool hasSeparateStart = IsUserRelativeEvent() && startTimeForUser;
    return !IsActiveForPlayer() || (hasSeparateStart && time > *startTimeForUser + Event().userRelativeEventDuration);
}

std::optional<EpochTime> DayByDayEventModel::GetEventEndSoonTime() const {
    if (!schedule) return std::nullopt;
    return schedule->StartOf(LiveOpsEventPhase::EndingSoon).value_or(schedule->EnabledEndTime());
}

std::optional<EpochTime> DayByDayEventModel::GetChapterUnlockTime(int chapter, const ModelLog& log) const {
    const std::optional<EpochTime> start = GetStartTimeForChapters(log);
    return start ? std::optional(*start + Event().chapterUnlockInterval * chapter) : std::nullopt;
}

std::optional<EpochTime> DayByDayEventModel::GetNextChapterUnlockTime(const ModelLog& log) const {
    const bool isAnyLeft = startTimeForUser && unlockedChapters.Size() < Event().chapters.Size();
    return isAnyLeft ? GetChapterUnlockTime(unlockedChapters.Size(), log) : std::nullopt;
}

// The event's life

void DayByDayEventModel::SetUserRelativePhase(PlayerModel& player, LiveOpsEventPhase now) {
    userRelativeEventPhase = now;
    player.Publish(LiveOpsUserRelativePhaseChangedMessage{id, now});
}

void DayByDayEventModel::SetNewbieState(PlayerModel& player, NewbieEventState state) const {
    if (Event().isNewbieEvent) player.LiveOpsProgress().SetNewbieEventState(state);
}

void DayByDayEventModel::SetEventStartedForUser(PlayerModel& player) {
    startTimeForUser = player.Now();
    if (IsUserRelativeEvent()) SetUserRelativePhase(player, LiveOpsEventPhase::NormalActive);
    SetNewbieState(player, NewbieEventState::Started);
    player.Publish(DayByDayChapterProgressMessage{id, std::nullopt, Event().chapters.Size()});
}

void DayByDayEventModel::SetEventEndedForUser(PlayerModel& player) {
    isEventEndedForUser = true;
    if (IsUserRelativeEvent()) {
        SetUserRelativePhase(player, LiveOpsEventPhase::Concluded);
        CleanupTaskModels(player);
    }
    SetNewbieState(player, NewbieEventState::Finished);
}

void DayByDayEventModel::SetEndPopupShown(PlayerModel& player) {
    isEndPopupShown = true;
    SetEventFinalized(player);
}

void DayByDayEventModel::SetChapterVisited(int chapter) {
    if (chapter >= 0 && IsChapterUnlocked(chapter)) unlockedChapters[chapter]->isChapterVisited = true;
}

void DayByDayEventModel::Tick(PlayerModel& player) {
    RefreshUnlockedChapters(player, false);
    const bool runs =
        IsUserRelativeEvent() && startTimeForUser && userRelativeEventPhase == LiveOpsEventPhase::NormalActive;
    if (!runs || player.Now() <= *GetEventEndTime(player.Log())) return;
    if (dayByDayXPAmount < 1)
        SetEventEndedForUser(player); // there is nothing to review
    else
        SetUserRelativePhase(player, LiveOpsEventPhase::Review);
}

void DayByDayEventModel::OnPhaseChanged(PlayerModelBase& player, LiveOpsEventPhase old, Phases skipped,
                                        LiveOpsEventPhase now) {
    CleanupTasksIfOver(AsPlayer(player));
    LiveOpsEventModelRoot::OnPhaseChanged(player, old, skipped, now);
}

// A player gets only one event for newcomers.
bool DayByDayEventModel::IsAvailableFor(const PlayerModelBase& player) const {
    const auto isForNewcomers = [](const DayByDayEventModel* week) { return week->Event().isNewbieEvent; };
    return !isForNewcomers(this) || std::ranges::none_of(EventsOf<DayByDayEventModel>(player), isForNewcomers);
}

void DayByDayEventModel::PreserveProgressIn(DayByDayEventContent& planned, const PlayerModelBase&) const {
    PreserveFirstEntries(Event().chapters, unlockedChapters.Size(), planned.chapters);
    const int reached = CountReachedMilestones(dayByDayXPAmount);
    PreserveFirstEntries(Milestones(), reached, planned.milestones);
    for (int i = 0; i < reached; ++i) {
        planned.milestones[i]->rewardAmountRequiredForClaim = Milestones()[i]->rewardAmountRequiredForClaim;
        PreservePromisedRewards(Milestones()[i]->rewards, planned.milestones[i]->rewards);
    }
}

void DayByDayEventModel::OnParamsUpdated(PlayerModelBase& player, const LiveOpsEventInfo& old,
                                         const LiveOpsEventInfo& now) {
    const List<Owned<DayByDayChapter>>& chapters = Event().chapters;
    if (!IsActivePhaseFinishedForUser() && chapters.Size() < unlockedChapters.Size()) {
        unlockedChapters.Clear();
        RefreshUnlockedChapters(AsPlayer(player), true);
    } else if (!IsActivePhaseFinishedForUser()) {
        for (int i = 0; i < unlockedChapters.Size(); ++i) {
            if (!chapters[i] || !unlockedChapters[i]->taskContainer) continue;
            auto& tasks = unlockedChapters[i]->taskContainer->tasks;
            for (int task = 0; task < std::min(tasks.Size(), chapters[i]->tasks.Size()); ++task)
                if (tasks[task] && chapters[i]->tasks[task])
                    tasks[task]->rewardPointsAmount = chapters[i]->tasks[task]->rewardPointsAmount;
        }
    }
    LiveOpsEventModelRoot::OnParamsUpdated(player, old, now);
}

// Chapters and their tasks

DayByDayTaskModel::DayByDayTaskModel(const DayByDayTaskSettings& settings)
    : TaskModelBase(settings.taskConfig, settings.taskTarget), rewardPointsAmount(settings.rewardPointsAmount) {}

void DayByDayEventModel::RefreshUnlockedChapters(PlayerModel& player, bool silent) {
    if (!startTimeForUser || IsActivePhaseFinishedForUser()) return;
    while (unlockedChapters.Size() < Event().chapters.Size()) {
        const std::optional<EpochTime> unlockTime = GetChapterUnlockTime(unlockedChapters.Size(), player.Log());
        if (!unlockTime || player.Now() < *unlockTime) return;
        UnlockNextChapter(player, silent);
    }
}

void DayByDayEventModel::UnlockNextChapter(PlayerModel& player, bool silent) {
    const int index = unlockedChapters.Size();
    DayByDayChapterModel chapter;
    chapter.chapterIndex = index;
    if (const Owned<DayByDayChapter>& content = Event().chapters[index]) {
        for (const Owned<DayByDayTaskSettings>& settings : content->tasks)
            if (settings) chapter.taskContainer->tasks.Add(DayByDayTaskModel(*settings));
    } else {
        player.Log().Error("AddChapterTasks error : chapter {0} is absent in event content for event {1}", index,
                           DescribeTitle(Event().eventNameLocalized));
    }
    for (const Owned<DayByDayTaskModel>& task : chapter.taskContainer->tasks)
        ReportTask(player, EventsInteractionName::DayByDay, id, *task, EventsInteractionStatus::Start, index);
    unlockedChapters.Add(std::move(chapter));
    if (!silent) player.Publish(DayByDayChapterProgressMessage{id, index, Event().chapters.Size()});
}

void DayByDayEventModel::HandleTaskUpdateData(const TaskFact& fact, PlayerModel& player) {
    if (IsActivePhaseFinishedForUser()) return;
    for (int chapter = unlockedChapters.Size() - 1; chapter >= 0; --chapter) {
        if (!unlockedChapters[chapter] || !unlockedChapters[chapter]->taskContainer) continue;
        TaskChanges<DayByDayTaskModel> changes;
        ApplyFact(unlockedChapters[chapter]->taskContainer->tasks, fact, changes);
        for (const Ref<const DayByDayTaskModel>& task : changes.completed) OnTaskCompleted(task, chapter, player);
    }
}

void DayByDayEventModel::OnTaskCompleted(const Ref<const DayByDayTaskModel>& task, int chapter, PlayerModel& player) {
    AddXPReward(player, task->rewardPointsAmount,
                DayByDayRewardSource(DayByDaySourceKind::Task, task->AnalyticsInfo(), task->TargetAmount()));
    ReportTask(player, EventsInteractionName::DayByDay, id, *task, EventsInteractionStatus::Finish, chapter);
    player.Publish(FlushDeferredAnalyticsMessage{});
    player.Publish(DayByDayTaskModelCompletedMessage{task, id});
}

void DayByDayEventModel::CleanupTasksIfOver(PlayerModel& player) {
    if (IsActivePhaseFinishedForUser()) CleanupTaskModels(player);
}

void DayByDayEventModel::CleanupTaskModels(PlayerModel& player) {
    for (Owned<DayByDayChapterModel>& chapter : unlockedChapters) {
        if (!chapter || !chapter->taskContainer) continue;
        for (const Owned<DayByDayTaskModel>& task : chapter->taskContainer->tasks)
            if (task && !task->IsCompleted())
                ReportTask(player, EventsInteractionName::DayByDay, id, *task, EventsInteractionStatus::Deactivated,
                           chapter->chapterIndex);
        chapter->taskContainer->tasks = Empty;
    }
}

// Points and milestones

const List<Owned<DayByDayMilestoneConfig>>& DayByDayEventModel::Milestones() const { return Event().milestones; }

int DayByDayEventModel::CountReachedMilestones(int points) const {
    int count = 0;
    while (count < Milestones().Size() && Milestones()[count]->rewardAmountRequiredForClaim <= points) ++count;
    return count;
}

void DayByDayEventModel::AddXPReward(PlayerModel& player, int amount, const RewardSource& source) {
    const int reachedBefore = CountReachedMilestones(dayByDayXPAmount);
    dayByDayXPAmount = WrappingAdd(dayByDayXPAmount, amount);
    player.Publish(DayByDayXPUpdatedMessage{id, "dbd_points", dayByDayXPAmount, amount});
    ReportTransaction(
        player,
        {.itemId = "dbd_points", .category = ItemCategory::Progression, .amount = amount, .balance = dayByDayXPAmount},
        source, AnalyticsDispatch::Deferred);
    for (int i = reachedBefore; i < CountReachedMilestones(dayByDayXPAmount); ++i)
        player.Publish(DayByDayMilestoneReachedMessage{id, i, Milestones().Size()});
}

bool DayByDayEventModel::IsMilestoneReadyToClaim(int index) const {
    return !claimedMilestonesIndexes.Contains(index) &&
           dayByDayXPAmount >= Milestones()[index]->rewardAmountRequiredForClaim;
}

bool DayByDayEventModel::HasRewardsToClaim() const {
    for (int i = 0; i < Milestones().Size(); ++i)
        if (IsMilestoneReadyToClaim(i)) return true;
    return false;
}

void DayByDayEventModel::ClaimMilestone(PlayerModel& player, int index, const RewardSource& source,
                                        GrantRecorder& grants) {
    claimedMilestonesIndexes.Add(index);
    ConsumeAll(Milestones()[index]->rewards, player, source, grants);
}

void DayByDayTaskModel::Describe(Record<DayByDayTaskModel>& record) {
    record.Base<TaskModelBase>();
    record.Code(2);
    record.Member(101, "RewardPointsAmount", &DayByDayTaskModel::rewardPointsAmount);
}

void DayByDayTaskContainer::Describe(Record<DayByDayTaskContainer>& record) {
    record.Member(1, "Tasks", &TasksContainerBase<DayByDayTaskModel>::tasks).DeclaredBy("TasksContainerBase`1");
    record.Code(2);
}

void DayByDayChapterModel::Describe(Record<DayByDayChapterModel>& record) {
    record.Member(1, "ChapterIndex", &DayByDayChapterModel::chapterIndex);
    record.Member(2, "TaskContainer", &DayByDayChapterModel::taskContainer);
    record.Member(3, "IsChapterVisited", &DayByDayChapterModel::isChapterVisited);
}

void DayByDayEventModel::Describe(Record<DayByDayEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(4);
    record.Member(1, "StartTimeForUser", &DayByDayEventModel::startTimeForUser);
    record.Member(2, "DayByDayXPAmount", &DayByDayEventModel::dayByDayXPAmount);
    record.Member(3, "UnlockedChapters", &DayByDayEventModel::unlockedChapters);
    record.Member(4, "ClaimedMilestonesIndexes", &DayByDayEventModel::claimedMilestonesIndexes);
    record.Member(6, "IsEndPopupShown", &DayByDayEventModel::isEndPopupShown);
    record.Member(7, "IsEventEndedForUser", &DayByDayEventModel::isEventEndedForUser);
    record.Member(8, "UserRelativeEventPhase", &DayByDayEventModel::userRelativeEventPhase);
    record.Member(9, "IsUserVisitedEvent", &DayByDayEventModel::isUserVisitedEvent);
    record.Member(10, "IsWelcomePopupShown", &DayByDayEventModel::isWelcomePopupShown);
}

} // namespace vettle
