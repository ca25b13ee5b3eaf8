#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct PlayerReward;
struct TaskConfigBase;

struct DayByDayMilestoneConfig {
    int rewardAmountRequiredForClaim = 0;
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<DayByDayMilestoneConfig>& record);
};

struct DayByDayTaskSettings {
    int rewardPointsAmount = 0;
    int taskTarget = 0;
    Poly<TaskConfigBase> taskConfig;

    static void Describe(Record<DayByDayTaskSettings>& record);
};

struct DayByDayChapter {
    LocalizedText chapterNameLocalized;
    List<Owned<DayByDayTaskSettings>> tasks;
    OfferPlacementId bundleOffersPlacementId;

    static void Describe(Record<DayByDayChapter>& record);
};

struct DayByDayEventContent : LiveOpsEventContent {
    LocalizedText eventNameLocalized;
    int priority = 0;
    Text bundleAssetKey;
    bool isNewbieEvent = false;
    ModelDuration userRelativeEventDuration;
    Text rewardAssetKey;
    Text rewardId;
    ModelDuration chapterUnlockInterval{86400000};
    List<Owned<DayByDayChapter>> chapters = Empty;
    List<Owned<DayByDayMilestoneConfig>> milestones;
    int mainMenuRightSidePanelPriority = 0;

    void Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const override;
    static void Describe(Record<DayByDayEventContent>& record);
};

} // namespace vettle
