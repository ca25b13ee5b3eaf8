#include "SharedCode/Rewards/LiveEventRewards.h"

#include "Platform/Records/Record.h"

namespace vettle {

void TLEChestKeyReward::Describe(Record<TLEChestKeyReward>& record) {
    record.Code(17);
    record.Member(1, "Amount", &TLEChestKeyReward::amount);
    record.Member(2, "KeyId", &TLEChestKeyReward::keyId);
}

void TLEChestKeyRewardContainer::Describe(Record<TLEChestKeyRewardContainer>& record) {
    record.Code(19);
    record.Member(1, "ChestKeyReward", &TLEChestKeyRewardContainer::chestKeyReward);
    record.Member(2, "AlternativeReward", &TLEChestKeyRewardContainer::alternativeReward);
}

void TLEDayByDayXPReward::Describe(Record<TLEDayByDayXPReward>& record) {
    record.Code(20);
    record.Member(1, "Amount", &TLEDayByDayXPReward::amount);
    record.Member(2, "RewardId", &TLEDayByDayXPReward::rewardId);
}

void TLEDayByDayXPRewardContainer::Describe(Record<TLEDayByDayXPRewardContainer>& record) {
    record.Code(21);
    record.Member(1, "TLEDayByDayXpReward", &TLEDayByDayXPRewardContainer::tleDayByDayXpReward);
}

} // namespace vettle
