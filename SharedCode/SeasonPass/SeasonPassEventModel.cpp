#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

#include "Platform/Records/Record.h"

namespace vettle {

void NotificationsSubModel::Describe(Record<NotificationsSubModel>& record) {
    record.Member(1, "NewChapterUnlocked", &NotificationsSubModel::newChapterUnlocked);
    record.Member(2, "NewMissionsAvailable", &NotificationsSubModel::newMissionsAvailable);
}

void StageRewardsSubmodel::Describe(Record<StageRewardsSubmodel>& record) {
    record.Member(1, "PremiumClaimed", &StageRewardsSubmodel::premiumClaimed);
    record.Member(2, "FreeClaimed", &StageRewardsSubmodel::freeClaimed);
}

void ChapterRewardsSubmodel::Describe(Record<ChapterRewardsSubmodel>& record) {
    record.Member(1, "Stages", &ChapterRewardsSubmodel::stages);
}

void ClaimedRewardSubModel::Describe(Record<ClaimedRewardSubModel>& record) {
    record.Member(2, "Chapters", &ClaimedRewardSubModel::chapters);
}

void SeasonPassTaskModel::Describe(Record<SeasonPassTaskModel>& record) {
    record.Base<TaskModelBase>();
    record.Code(1);
    record.Member(101, "RewardPointsAmount", &SeasonPassTaskModel::rewardPointsAmount);
}

void SeasonPassTaskContainer::Describe(Record<SeasonPassTaskContainer>& record) {
    record.Member(1, "Tasks", &TasksContainerBase<SeasonPassTaskModel>::tasks);
    record.Code(1);
}

void SeasonPassEventModel::Describe(Record<SeasonPassEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(2);
    record.Member(1, "WelcomeScreenShown", &SeasonPassEventModel::welcomeScreenShown);
    record.Member(2, "SeasonOverScreenShown", &SeasonPassEventModel::seasonOverScreenShown);
    record.Member(3, "PointsAmount", &SeasonPassEventModel::pointsAmount);
    record.Member(4, "CurrentStageIndex", &SeasonPassEventModel::currentStageIndex);
    record.Member(5, "CurrentChapterIndex", &SeasonPassEventModel::currentChapterIndex);
    record.Member(6, "FinalRewardsClaimed", &SeasonPassEventModel::finalRewardsClaimed);
    record.Member(8, "CurrentMissionPoolIndex", &SeasonPassEventModel::currentMissionPoolIndex);
    record.Member(9, "LastMissionsResetIntervalTime", &SeasonPassEventModel::lastMissionsResetIntervalTime);
    record.Member(10, "ClaimedRewards", &SeasonPassEventModel::claimedRewards);
    record.Member(11, "PremiumChapters", &SeasonPassEventModel::premiumChapters);
    record.Member(13, "Notifications", &SeasonPassEventModel::notifications);
    record.Member(14, "TaskContainer", &SeasonPassEventModel::taskContainer);
    record.Member(15, "EndlessChestEarnedCount", &SeasonPassEventModel::endlessChestEarnedCount);
    record.Member(16, "EndlessChestProgress", &SeasonPassEventModel::endlessChestProgress);
    // after reading: OnDeserialized
}

} // namespace vettle
