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
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

struct RewardSource;

VETTLE_ENUM(DayByDaySourceKind, Task = 0, Milestone);

struct DayByDayTaskModel : TaskModelBase {
    int rewardPointsAmount = 0;

    static void Describe(Record<DayByDayTaskModel>& record);
};

struct DayByDayTaskContainer : TasksContainerBase<DayByDayTaskModel> {
    static void Describe(Record<DayByDayTaskContainer>& record);
};

struct DayByDayChapterModel {
    int chapterIndex = 0;
    Owned<DayByDayTaskContainer> taskContainer = New;
    bool isChapterVisited = false;

    static void Describe(Record<DayByDayChapterModel>& record);
};

struct DayByDayEventModel : LiveOpsEventModelBase<DayByDayEventContent> {
    std::optional<EpochTime> startTimeForUser;
    int dayByDayXPAmount = 0;
    List<Owned<DayByDayChapterModel>> unlockedChapters = Empty;
    OrderedSet<int> claimedMilestonesIndexes = Empty;
    bool isEndPopupShown = false;
    bool isEventEndedForUser = false;
    LiveOpsEventPhase userRelativeEventPhase{};
    bool isUserVisitedEvent = false;
    bool isWelcomePopupShown = false;

    bool IsRewardConsumePossible() const { return IsActivePhase(phase); }
    void AddXPReward(PlayerModel& player, int amount, const RewardSource& source);

    static void Describe(Record<DayByDayEventModel>& record);
};

// The first event whose points have that id, whatever its phase; null if there is none.
DayByDayEventModel* FindDayByDayEvent(PlayerModel& player, const Text& rewardId);

} // namespace vettle
