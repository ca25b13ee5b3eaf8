#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix32.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/LiveOps/EndlessChestConfig.h"

namespace vettle {

struct PlayerReward;
struct TaskConfigBase;

struct SeasonPassStage {
    int pointsToComplete = 0; // counted from the previous stage
    bool isKeyStage = false;
    List<Poly<PlayerReward>> freeRewards = Empty;
    List<Poly<PlayerReward>> premiumRewards = Empty;

    static void Describe(Record<SeasonPassStage>& record);
};
template <class T> std::string TypeName();
template <> inline std::string TypeName<SeasonPassStage>() { return "Stage"; } // its name in saved data

struct Chapter {
    OfferPlacementId premiumOffersPlacement;
    List<Owned<SeasonPassStage>> stages;
    LocalizedText chapterName;

    static void Describe(Record<Chapter>& record);
};

struct SeasonPassTaskSettings {
    int rewardPointsAmount = 0;
    int taskTarget = 0;
    Poly<TaskConfigBase> taskConfig;

    static void Describe(Record<SeasonPassTaskSettings>& record);
};

struct MissionPool {
    List<Owned<SeasonPassTaskSettings>> tasks;

    static void Describe(Record<MissionPool>& record);
};

struct SeasonPointsPrice {  // in Vuvo
    std::int64_t shown = 0; // rounded up
    std::int64_t paid = 0;  // rounded down
};

struct SeasonPassEventContent : LiveOpsEventContent, EndlessChestContent {
    List<Owned<MissionPool>> missionPools;
    int missionResetIntervalSeconds = 86400;
    Fix32 hardCurrencyCostForPoint;
    List<Owned<Chapter>> chapters;
    int priority = 0;
    LocalizedText eventName;
    int mainMenuRightSidePanelPriority = 0;
    Text bundleAssetKey;
    Text rewardAssetKey;

    void Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const override;
    const Chapter* FindChapter(int chapter) const; // null if there is no such chapter
    const SeasonPassStage* FindStage(int chapter, int stage) const;
    int StagesCount(int chapter) const; // 0 if there is no such chapter
    SeasonPointsPrice PriceOfPoints(int points) const;

    static void Describe(Record<SeasonPassEventContent>& record);
};

} // namespace vettle
