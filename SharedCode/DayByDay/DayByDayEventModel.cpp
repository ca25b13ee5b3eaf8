#include "SharedCode/DayByDay/DayByDayEventModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

DayByDayEventModel* FindDayByDayEvent(PlayerModel& player, const Text& rewardId) {
    auto events = EventsOf<DayByDayEventModel>(player);
    std::erase_if(events, [&](const auto* event) {
        return !event->EventContent() || event->EventContent()->rewardId != rewardId;
    });
    if (events.size() > 1)
        player.Log().Warning(
            "[DayByDay] Trying to GetModelByRewardId {0}, but the count of models with this rewardId is {1}", rewardId,
            events.size());
    return events.empty() ? nullptr : events.front();
}

void DayByDayEventModel::AddXPReward(PlayerModel&, int, const RewardSource&) {
    throw std::logic_error("not built yet");
}

void DayByDayTaskModel::Describe(Record<DayByDayTaskModel>& record) {
    record.Base<TaskModelBase>();
    record.Code(2);
    record.Member(101, "RewardPointsAmount", &DayByDayTaskModel::rewardPointsAmount);
}

void DayByDayTaskContainer::Describe(Record<DayByDayTaskContainer>& record) {
    record.Member(1, "Tasks", &TasksContainerBase<DayByDayTaskModel>::tasks);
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
    // after reading: OnDeserialized
}

} // namespace vettle
