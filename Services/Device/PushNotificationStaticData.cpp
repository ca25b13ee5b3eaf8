#include "Services/Device/PushNotificationStaticData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void IdleIncomeAccumulationPercentage::Describe(Record<IdleIncomeAccumulationPercentage>& record) {
    record.Member(1, "percentage", &IdleIncomeAccumulationPercentage::percentage);
    record.Member(2, "title", &IdleIncomeAccumulationPercentage::title);
    record.Member(3, "description", &IdleIncomeAccumulationPercentage::description);
}

void PushNotificationStaticData::Describe(Record<PushNotificationStaticData>& record) {
    using Data = PushNotificationStaticData;
    record.Member(1, "inactiveOneDayTitles", &Data::inactiveOneDayTitles);
    record.Member(2, "inactiveOneDayDescription", &Data::inactiveOneDayDescription);
    record.Member(3, "inactiveThreeDayTitles", &Data::inactiveThreeDayTitles);
    record.Member(4, "inactiveThreeDayDescription", &Data::inactiveThreeDayDescription);
    record.Member(5, "inactiveSevenDayTitles", &Data::inactiveSevenDayTitles);
    record.Member(6, "inactiveSevenDayDescription", &Data::inactiveSevenDayDescription);
    record.Member(7, "inactiveFourteenDayTitles", &Data::inactiveFourteenDayTitles);
    record.Member(8, "inactiveFourteenDayDescription", &Data::inactiveFourteenDayDescription);
    record.Member(9, "inactiveTwentyOneDayTitles", &Data::inactiveTwentyOneDayTitles);
    record.Member(10, "inactiveTwentyOneDayDescription", &Data::inactiveTwentyOneDayDescription);
    record.Member(11, "freeOpenChestCooldownIsOverTitle", &Data::freeOpenChestCooldownIsOverTitle);
    record.Member(12, "freeOpenChestCooldownIsOverDescription", &Data::freeOpenChestCooldownIsOverDescription);
    record.Member(13, "freeOpenChestAvailableTitle", &Data::freeOpenChestAvailableTitle);
    record.Member(14, "freeOpenChestAvailableDescription", &Data::freeOpenChestAvailableDescription);
    record.Member(15, "newChapterUnlockedTitle", &Data::newChapterUnlockedTitle);
    record.Member(16, "newChapterUnlockedDescription", &Data::newChapterUnlockedDescription);
    record.Member(17, "idleIncomeNotClaimedTitle", &Data::idleIncomeNotClaimedTitle);
    record.Member(18, "idleIncomeNotClaimedDescription", &Data::idleIncomeNotClaimedDescription);
    record.Member(19, "monthlySubscriptionDailyRewardTitle", &Data::monthlySubscriptionDailyRewardTitle);
    record.Member(20, "monthlySubscriptionDailyRewardDescription", &Data::monthlySubscriptionDailyRewardDescription);
    record.Member(21, "secretSectionNewBundlesTitle", &Data::secretSectionNewBundlesTitle);
    record.Member(22, "secretSectionNewBundlesDescription", &Data::secretSectionNewBundlesDescription);
    record.Member(23, "idleIncomePercentCharges", &Data::idleIncomePercentCharges);
    record.Member(24, "playerRewardTitle", &Data::playerRewardTitle);
    record.Member(25, "playerRewardDescription", &Data::playerRewardDescription);
}

} // namespace vettle
