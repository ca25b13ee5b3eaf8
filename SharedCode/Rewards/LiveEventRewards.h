#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct TLEChestKeyReward : PlayerReward {
    int amount = 0;
    Text keyId;

    static void Describe(Record<TLEChestKeyReward>& record);
};

struct TLEChestKeyRewardContainer : PlayerReward {
    Owned<TLEChestKeyReward> chestKeyReward;
    Poly<PlayerReward> alternativeReward;

    static void Describe(Record<TLEChestKeyRewardContainer>& record);
};

struct TLEDayByDayXPReward : PlayerReward {
    int amount = 0;
    Text rewardId;

    static void Describe(Record<TLEDayByDayXPReward>& record);
};

struct TLEDayByDayXPRewardContainer : PlayerReward {
    Owned<TLEDayByDayXPReward> tleDayByDayXpReward;

    static void Describe(Record<TLEDayByDayXPRewardContainer>& record);
};

} // namespace vettle
