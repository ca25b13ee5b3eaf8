#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct PlayerModel;
struct PlayerReward;

struct IdleIncomeUpdateRewardMessage {};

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
    int freeIdleIncomeCount = 0;

    void Initialize(EpochTime now);
    // Adds what is due to the unclaimed rewards; false if it was nothing.
    bool TryDropRewards(PlayerModel& player, int multiplier);
    EpochTime GetLimitEndTime(ModelDuration limit) const { return lastClaimedTime + limit; } // nothing is added later

    static void Describe(Record<IdleIncomeData>& record);
};

} // namespace vettle
