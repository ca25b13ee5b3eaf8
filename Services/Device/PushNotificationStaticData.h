#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

struct IdleIncomeAccumulationPercentage {
    int percentage = 0; // how full the storage is when the notification is shown
    LocalizationKey title, description;

    static void Describe(Record<IdleIncomeAccumulationPercentage>& record);
};

// The texts of all notifications. If there are several, one is chosen at random.
struct PushNotificationStaticData {
    using Texts = List<LocalizationKey>;

    Texts inactiveOneDayTitles, inactiveOneDayDescription;
    Texts inactiveThreeDayTitles, inactiveThreeDayDescription;
    Texts inactiveSevenDayTitles, inactiveSevenDayDescription;
    Texts inactiveFourteenDayTitles, inactiveFourteenDayDescription;
    Texts inactiveTwentyOneDayTitles, inactiveTwentyOneDayDescription;
    Texts freeOpenChestCooldownIsOverTitle, freeOpenChestCooldownIsOverDescription;
    Texts freeOpenChestAvailableTitle, freeOpenChestAvailableDescription;
    Texts playerRewardTitle, playerRewardDescription;
    Texts newChapterUnlockedTitle, newChapterUnlockedDescription;
    LocalizationKey idleIncomeNotClaimedTitle, idleIncomeNotClaimedDescription;
    LocalizationKey monthlySubscriptionDailyRewardTitle, monthlySubscriptionDailyRewardDescription;
    LocalizationKey secretSectionNewBundlesTitle, secretSectionNewBundlesDescription;
    List<IdleIncomeAccumulationPercentage> idleIncomePercentCharges;

    static void Describe(Record<PushNotificationStaticData>& record);
};

struct IPushNotificationResourceProvider : IResourceProvider {
    virtual const PushNotificationStaticData& GetStaticData() const = 0;
};

} // namespace vettle
