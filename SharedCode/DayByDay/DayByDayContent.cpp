#include "SharedCode/DayByDay/DayByDayContent.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

void DayByDayMilestoneConfig::Describe(Record<DayByDayMilestoneConfig>& record) {
    record.Member(1, "RewardAmountRequiredForClaim", &DayByDayMilestoneConfig::rewardAmountRequiredForClaim);
    record.Member(2, "Rewards", &DayByDayMilestoneConfig::rewards);
}

void DayByDayTaskSettings::Describe(Record<DayByDayTaskSettings>& record) {
    record.Member(1, "RewardPointsAmount", &DayByDayTaskSettings::rewardPointsAmount);
    record.Member(2, "TaskTarget", &DayByDayTaskSettings::taskTarget);
    record.Member(3, "TaskConfig", &DayByDayTaskSettings::taskConfig);
}

void DayByDayChapter::Describe(Record<DayByDayChapter>& record) {
    record.Member(1, "ChapterNameLocalized", &DayByDayChapter::chapterNameLocalized);
    record.Member(2, "Tasks", &DayByDayChapter::tasks);
    record.Member(3, "BundleOffersPlacementId", &DayByDayChapter::bundleOffersPlacementId);
}

void DayByDayEventContent::Describe(Record<DayByDayEventContent>& record) {
    record.Code(4);
    record.Member(1, "EventNameLocalized", &DayByDayEventContent::eventNameLocalized);
    record.Member(3, "Priority", &DayByDayEventContent::priority);
    record.Member(5, "BundleAssetKey", &DayByDayEventContent::bundleAssetKey);
    record.Member(6, "IsNewbieEvent", &DayByDayEventContent::isNewbieEvent);
    record.Member(7, "UserRelativeEventDuration", &DayByDayEventContent::userRelativeEventDuration);
    record.Member(8, "RewardAssetKey", &DayByDayEventContent::rewardAssetKey);
    record.Member(9, "RewardId", &DayByDayEventContent::rewardId);
    record.Member(10, "ChapterUnlockInterval", &DayByDayEventContent::chapterUnlockInterval);
    record.Member(11, "Chapters", &DayByDayEventContent::chapters);
    record.Member(12, "Milestones", &DayByDayEventContent::milestones);
    record.Member(14, "MainMenuRightSidePanelPriority", &DayByDayEventContent::mainMenuRightSidePanelPriority);
}

} // namespace vettle
