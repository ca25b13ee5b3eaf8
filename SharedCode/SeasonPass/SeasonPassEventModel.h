#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/SeasonPass/SeasonPassContent.h"
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

VETTLE_ENUM(SeasonPassSourceDetail, None = 0, Free, Paid, EndlessChest);
VETTLE_ENUM(SeasonPassSourceKind, Stage = 0, SeasonEnd, Missions);

struct NotificationsSubModel {
    List<int> newChapterUnlocked = Empty;
    bool newMissionsAvailable = false;

    static void Describe(Record<NotificationsSubModel>& record);
};

struct StageRewardsSubmodel {
    bool premiumClaimed = false;
    bool freeClaimed = false;

    static void Describe(Record<StageRewardsSubmodel>& record);
};

struct ChapterRewardsSubmodel {
    OrderedMap<int, Owned<StageRewardsSubmodel>> stages = Empty;

    static void Describe(Record<ChapterRewardsSubmodel>& record);
};

struct ClaimedRewardSubModel {
    OrderedMap<int, Owned<ChapterRewardsSubmodel>> chapters = Empty;

    static void Describe(Record<ClaimedRewardSubModel>& record);
};

struct SeasonPassTaskModel : TaskModelBase {
    int rewardPointsAmount = 0;

    static void Describe(Record<SeasonPassTaskModel>& record);
};

struct SeasonPassTaskContainer : TasksContainerBase<SeasonPassTaskModel> {
    static void Describe(Record<SeasonPassTaskContainer>& record);
};

struct SeasonPassEventModel : LiveOpsEventModelBase<SeasonPassEventContent> {
    bool welcomeScreenShown = false;
    bool seasonOverScreenShown = false;
    int pointsAmount = 0;
    int currentStageIndex = 0;
    int currentChapterIndex = 0;
    bool finalRewardsClaimed = false;
    int currentMissionPoolIndex = 0;
    EpochTime lastMissionsResetIntervalTime;
    Owned<ClaimedRewardSubModel> claimedRewards = New;
    List<int> premiumChapters = Empty;
    Owned<NotificationsSubModel> notifications = New;
    Owned<SeasonPassTaskContainer> taskContainer = New;
    int endlessChestEarnedCount = 0;
    std::int64_t endlessChestProgress = 0;

    static void Describe(Record<SeasonPassEventModel>& record);
};

} // namespace vettle
