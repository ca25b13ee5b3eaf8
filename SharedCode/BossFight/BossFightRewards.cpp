#include "SharedCode/BossFight/BossFightRewards.h"

#include "Platform/Records/Record.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/MergeRewards.h"

namespace vettle {

void BossFightTicketReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    if (amount < 1)
        return player.Log().Error("[BossFight] Failed to consume ticket reward for key {0}: amount {1} is not positive",
                                  eventMatchingKey, amount);
    BossFightEventModel* event = FindBossFightEvent(player, eventMatchingKey);
    if (!event)
        return player.Log().Error("[BossFight] Failed to consume ticket reward: no active event for key {0}",
                                  eventMatchingKey);
    event->AddTickets(player, source, amount);
    grants.Record(*this);
}

std::optional<int> BossFightTicketReward::TryGetGrantedAmount(PlayerModel&, const MetaResourceBase& resource) const {
    return resource == BossFightTicketMetaResource(eventMatchingKey) ? std::optional(amount) : std::nullopt;
}

Poly<PlayerReward> BossFightTicketReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &BossFightTicketReward::amount, &BossFightTicketReward::eventMatchingKey);
}

Poly<PlayerReward> BossFightTicketRewardContainer::Resolve(PlayerModel& player) const {
    if (FindBossFightEvent(player, ticketReward->eventMatchingKey)) return *ticketReward;
    if (alternativeReward) return alternativeReward;
    return CurrencyReward(CurrenciesType::TournamentTicket, ticketReward->amount);
}

Poly<PlayerReward> BossFightTicketRewardContainer::MergedWith(const PlayerReward& other) const {
    return MergeContainers(*this, other, &BossFightTicketRewardContainer::ticketReward,
                           &BossFightTicketRewardContainer::alternativeReward);
}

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
