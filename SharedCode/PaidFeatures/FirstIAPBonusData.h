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

// Rewards in several steps, which start with the player's first purchase. After each claim, the player has to wait for
// the next step.
struct FirstIAPBonusData {
    ConfigPtr<FirstIAPBonusConfig> activeConfig;
    int currentStepIndex = 0; // the next one to claim
    EpochTime lastClaimedStepTime;
    Owned<FirstIAPBonusNotificationsData> notificationsData = New;
    bool isActivated = false;
    bool isCompleted = false;

    bool IsAllStepsClaimed() const;
    bool IsActive() const { return isActivated && activeConfig && !IsAllStepsClaimed(); }
    std::optional<EpochTime> GetNextClaimAvailableTime() const; // none unless the bonus is active
    FirstIAPBonusStepState GetStepState(int stepIndex, EpochTime now) const;
    const List<Poly<PlayerReward>>& GetStepRewards(int stepIndex) const; // empty if there is no such step
    void OnStepClaimed(EpochTime time);

    void OnClaimedInAppProduct(PlayerModel& player);          // the first purchase starts the bonus
    void RefreshActiveConfig(const SharedGameConfig& config); // a bonus that has started stays

    static void Describe(Record<FirstIAPBonusData>& record);
};

} // namespace vettle
