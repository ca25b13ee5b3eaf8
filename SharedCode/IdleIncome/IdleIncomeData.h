#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct IdleIncomeConfig;
struct IdleIncomeLevelsConfig;
struct IdleIncomeReward;
struct PlayerModel;
struct PlayerReward;

struct IdleIncomeUpdateRewardMessage {};

struct IdleIncomeLevelUpdatedMessage {
    int level = 0;
    bool isProgress = false; // false if only the feature was unlocked
};

// Vettle, experience and random items accumulate while the player is away, each in its own periods. They stop at a time
// limit after the last claim. The amounts depend on a level, and the level depends on the campaign's stars.
struct IdleIncomeData {
    bool isUnlocked = false;
    bool featureUnlockRewardGranted = false;
    int lastShownLevel = 1;
    List<Poly<PlayerReward>> unclaimedRewards = Empty;
    EpochTime lastDropVettleTime;
    EpochTime lastDropXpTime;
    EpochTime lastDropRandomTime;
    EpochTime lastClaimedTime;
    Owned<PcgRandom> random;
    int lastMaxPassiveIncomeResetDay = 0;
    int buyIdleIncomeCount = 0;
    int freeIdleIncomeCount = 0; // today's count, like `buyIdleIncomeCount`

    void Initialize(EpochTime now);
    // Adds all income that is due to the unclaimed rewards. Returns false if none was due.
    bool TryDropRewards(PlayerModel& player, int multiplier);
    // No income accumulates after this time.
    EpochTime GetLimitEndTime(ModelDuration limit) const { return lastClaimedTime + limit; }
    ModelDuration GetClaimElapsedTimeWithinLimit(EpochTime now, ModelDuration limit) const;
    void ClaimRewards(EpochTime now, ModelDuration limit); // removes the unclaimed rewards; the caller has granted them
    // Returns the income of a whole limit. The unclaimed rewards stay unchanged.
    List<Poly<PlayerReward>> DropMaxIncome(const IdleIncomeLevelsConfig& level, const IdleIncomeConfig& config,
                                           int multiplier);

    bool IsSameDayAsLastMaxPassiveReset(EpochTime now) const;
    void SetDefaultMaxPassiveParameters(EpochTime now); // resets the counts for a new day
    bool IsAvailableBuyMaximumPassiveIdleIncome(const IdleIncomeConfig& config, EpochTime now) const;
    bool IsAvailableFreeMaximumPassiveIdleIncome(const IdleIncomeConfig& config, EpochTime now) const;

    static void Describe(Record<IdleIncomeData>& record);

private:
    ModelDuration GetLimitedElapsedDuration(EpochTime now, EpochTime lastDrop, ModelDuration limit) const;
    bool IsAvailableDrop(EpochTime now, ModelDuration period, EpochTime lastDrop, ModelDuration limit) const;
    template <class MakeReward> EpochTime ExecuteDrop(EpochTime now, EpochTime lastDrop, ModelDuration limit,
                                                      ModelDuration period, MakeReward makeReward);
    const Poly<PlayerReward>& DrawItem(const List<Owned<IdleIncomeReward>>& items);
};

int GetIdleIncomeLevel(const PlayerModel& player); // depends on the campaign's stars

} // namespace vettle
