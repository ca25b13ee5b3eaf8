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
    bool isProgress = false; // not just the unlock
};

// Vettle, experience and random items come in while the player is away, each in its own periods, until a limit after
// the last claim. How much depends on a level, and that on the campaign's stars.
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
    int freeIdleIncomeCount = 0; // of the day, like the bought ones

    void Initialize(EpochTime now);
    // Adds what is due to the unclaimed rewards; false if it was nothing.
    bool TryDropRewards(PlayerModel& player, int multiplier);
    EpochTime GetLimitEndTime(ModelDuration limit) const { return lastClaimedTime + limit; } // nothing is added later
    ModelDuration GetClaimElapsedTimeWithinLimit(EpochTime now, ModelDuration limit) const;
    void ClaimRewards(EpochTime now, ModelDuration limit); // forgets them: the caller has granted them
    // What a whole limit brings, at once and besides.
    List<Poly<PlayerReward>> DropMaxIncome(const IdleIncomeLevelsConfig& level, const IdleIncomeConfig& config,
                                           int multiplier);

    bool IsSameDayAsLastMaxPassiveReset(EpochTime now) const;
    void SetDefaultMaxPassiveParameters(EpochTime now); // a new day has begun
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

int GetIdleIncomeLevel(const PlayerModel& player); // by the campaign's stars

} // namespace vettle
