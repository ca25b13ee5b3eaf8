#include "SharedCode/IdleIncome/IdleIncomeData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

void IdleIncomeData::Initialize(EpochTime now) {
    random = PcgRandom(now);
    lastDropVettleTime = lastDropXpTime = lastDropRandomTime = lastClaimedTime = now;
    buyIdleIncomeCount = freeIdleIncomeCount = 0;
    lastMaxPassiveIncomeResetDay = static_cast<int>(now.milliseconds / 86'400'000);
}

bool IdleIncomeData::TryDropRewards(PlayerModel&, int) {
    if (!isUnlocked) return false;
    throw std::logic_error("not built yet");
}

void IdleIncomeData::Describe(Record<IdleIncomeData>& record) {
    record.Member(1, "IsUnlocked", &IdleIncomeData::isUnlocked);
    record.Member(2, "FeatureUnlockRewardGranted", &IdleIncomeData::featureUnlockRewardGranted);
    record.Member(3, "LastShownLevel", &IdleIncomeData::lastShownLevel);
    record.Member(4, "UnclaimedRewards", &IdleIncomeData::unclaimedRewards);
    record.Member(5, "_lastDropVettleTime", &IdleIncomeData::lastDropVettleTime);
    record.Member(6, "_lastDropXpTime", &IdleIncomeData::lastDropXpTime);
    record.Member(7, "_lastDropRandomTime", &IdleIncomeData::lastDropRandomTime);
    record.Member(8, "_lastClaimedTime", &IdleIncomeData::lastClaimedTime);
    record.Member(9, "_random", &IdleIncomeData::random);
    record.Member(10, "LastMaxPassiveIncomeResetDay", &IdleIncomeData::lastMaxPassiveIncomeResetDay);
    record.Member(11, "_buyIdleIncomeCount", &IdleIncomeData::buyIdleIncomeCount);
    record.Member(12, "_freeIdleIncomeCount", &IdleIncomeData::freeIdleIncomeCount);
}

} // namespace vettle
