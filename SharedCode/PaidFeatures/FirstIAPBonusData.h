#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class SharedGameConfig;
struct FirstIAPBonusConfig;
struct PlayerModel;
struct PlayerReward;

struct FirstIAPBonusProgressionMessage {
    bool isStart = false;
    bool isCompleted = false;
    int claimedStepIndex = -1;
    List<Poly<PlayerReward>> rewards = Empty;
};

VETTLE_ENUM(FirstIAPBonusStepState, InProgress = 0, ReadyToClaim, Claimed);

struct FirstIAPBonusNotificationsData {
    bool isShopSectionVisited = false;
    bool isPromoPopupVisited = false;

    static void Describe(Record<FirstIAPBonusNotificationsData>& record);
};

struct FirstIAPBonusData {
    ConfigPtr<FirstIAPBonusConfig> activeConfig;
    int currentStepIndex = 0;
    EpochTime lastClaimedStepTime;
    Owned<FirstIAPBonusNotificationsData> notificationsData = New;
    bool isActivated = false;
    bool isCompleted = false;

    void OnClaimedInAppProduct(PlayerModel& player);          // the first one begins the bonus
    void RefreshActiveConfig(const SharedGameConfig& config); // the bonus that has begun stays

    static void Describe(Record<FirstIAPBonusData>& record);
};

} // namespace vettle
