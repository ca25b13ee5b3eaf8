#include "SharedCode/BossFight/BossFightRewards.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BossFightPremiumReward::Describe(Record<BossFightPremiumReward>& record) {
    record.Code(32);
    record.Member(1, "EventId", &BossFightPremiumReward::eventId);
}

void BossFightPremiumRewardByKey::Describe(Record<BossFightPremiumRewardByKey>& record) {
    record.Code(33);
    record.Member(1, "EventMatchingKey", &BossFightPremiumRewardByKey::eventMatchingKey);
}

void BossFightTicketReward::Describe(Record<BossFightTicketReward>& record) {
    record.Code(34);
    record.Member(1, "Amount", &BossFightTicketReward::amount);
    record.Member(2, "EventMatchingKey", &BossFightTicketReward::eventMatchingKey);
}

void BossFightTicketRewardContainer::Describe(Record<BossFightTicketRewardContainer>& record) {
    record.Code(35);
    record.Member(1, "TicketReward", &BossFightTicketRewardContainer::ticketReward);
    record.Member(2, "AlternativeReward", &BossFightTicketRewardContainer::alternativeReward);
}

void BossFightPremiumPurchaseContent::Describe(Record<BossFightPremiumPurchaseContent>& record) {
    record.Code(1001);
    record.Member(1, "EventId", &BossFightPremiumPurchaseContent::eventId);
    record.Member(2, "Rewards", &BossFightPremiumPurchaseContent::rewards);
}

} // namespace vettle
