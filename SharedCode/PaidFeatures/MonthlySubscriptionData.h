#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class GrantRecorder;
struct MonthlySubscriptionConfig;
struct PlayerModel;
struct PlayerReward;
struct RewardSource;

struct MonthlySubscriptionActivatedMessage {
    MonthlySubscriptionId configId;
    List<Poly<PlayerReward>> instantRewards;
    bool isGift = false;
};

struct MonthlySubscriptionNotificationsData {
    bool isShopSectionVisited = false;

    static void Describe(Record<MonthlySubscriptionNotificationsData>& record);
};

constexpr int kIdleIncomeMultiplier = 2; // while a subscription runs

// A subscription brings daily rewards and double idle income for some days. The player can claim the rewards even after
// its end. The next subscription can start only when all of them are claimed.
struct MonthlySubscriptionData {
    ConfigPtr<MonthlySubscriptionConfig> activeConfig;
    EpochTime activationTime;
    OrderedSet<int> claimedDayIndices = Empty;
    Owned<MonthlySubscriptionNotificationsData> notificationsData = New;
    bool isIdleIncomeBoostPending = false;

    std::optional<EpochTime> GetExpirationTime() const; // none without a subscription
    bool IsExpired(EpochTime now) const { return GetExpirationTime() && now > *GetExpirationTime(); }
    bool IsFullyClaimed() const;
    int GetUnlockedDayIndex(EpochTime now) const; // requires an active subscription; negative before its start
    bool IsDayIndexUnlocked(int dayIndex, EpochTime now) const;
    bool IsDayClaimed(int dayIndex) const { return claimedDayIndices.Contains(dayIndex); }
    bool HasUnclaimedDailyReward(EpochTime now) const;
    std::vector<EpochTime> GetUpcomingDailyRewardUnlockTimes(EpochTime now) const;
    bool CanActivate(EpochTime now) const { return !activeConfig || (IsExpired(now) && IsFullyClaimed()); }
    // The subscription that the shop offers to the player. Null if there is none.
    static const MonthlySubscriptionConfig* GetApplicableConfig(const PlayerModel& player);
    // The running subscription, or else the one that the shop offers.
    const MonthlySubscriptionConfig* GetCurrentConfig(const PlayerModel& player) const;
    bool IsFeatureAvailable(const PlayerModel& player) const { return activeConfig || GetApplicableConfig(player); }

    void Reset();
    void MarkDayClaimed(int dayIndex, EpochTime now); // the last claim resets an expired subscription
    void ActivateAndGrantInstantReward(const MonthlySubscriptionConfig& config, PlayerModel& player,
                                       const RewardSource& source, GrantRecorder& grants, bool canReactivate);
    int GetIdleIncomeMultiplier(EpochTime now) const {
        return activeConfig && !IsExpired(now) ? kIdleIncomeMultiplier : 1;
    }
    // Call this once in each tick. The first tick after the end still gets the higher income.
    int ConsumeIdleIncomeTickMultiplier(EpochTime now);

    static void Describe(Record<MonthlySubscriptionData>& record);
};

} // namespace vettle
