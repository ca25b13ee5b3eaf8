#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct PlayerReward;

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

    static void Describe(Record<IdleIncomeData>& record);
};

} // namespace vettle
