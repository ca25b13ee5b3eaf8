#include "SharedCode/BossFight/BossFightRewards.h"

#include "Platform/Records/Record.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/MergeRewards.h"

namespace vettle {

bool TryUnlockPremium(PlayerModel& player, BossFightEventModel* event) {
    auto claimed = event ? event->UnlockPremium(player) : std::nullopt;
    if (claimed) player.Publish(BossFightPremiumUpdatedMessage{event->id, std::move(*claimed)});
    return claimed.has_value();
}

static bool CanUnlockPremium(const PlayerModel& player, const BossFightEventModel* event) {
    return event && event->IsInActivePhase() && !event->isPremiumUnlocked && event->FindRewardsConfig(player);
}
bool BossFightPremiumReward::IsUseful(const PlayerModel& player) const {
    return CanUnlockPremium(player, player.FindEvent<BossFightEventModel>(eventId));
}
bool BossFightPremiumRewardByKey::IsUseful(const PlayerModel& player) const {
    return CanUnlockPremium(player, FindBossFightEvent(player, eventMatchingKey));
}
bool BossFightTicketReward::IsUseful(const PlayerModel& player) const {
    const BossFightEventModel* event = FindBossFightEvent(player, eventMatchingKey);
    return amount > 0 && event && BossFightActiveBattle::CanStillEarn(player, event->id);
}

template <class Reward, class Key> static void ConsumePremium(const Reward& reward, PlayerModel& player,
                                                              BossFightEventModel* event, GrantRecorder& grants,
                                                              const char* name, const Key& key) {
    if (!event)
        player.Log().Error(std::string("[BossFight] Failed to resolve premium reward event by ") + name + " {0}", key);
    else if (!TryUnlockPremium(player, event))
        player.Log().Error(std::string("[BossFight] Failed to consume premium reward for ") +
                               (std::string_view(name) == "id" ? "event" : name) + " {0}",
                           key);
    else
        grants.Record(reward);
}

void BossFightPremiumReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    auto* event = player.FindEvent<BossFightEventModel>(eventId);
    if (event && !event->IsInActivePhase()) event = nullptr;
    ConsumePremium(*this, player, event, grants, "id", eventId);
}

void BossFightPremiumRewardByKey::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    ConsumePremium(*this, player, FindBossFightEvent(player, eventMatchingKey), grants, "key", eventMatchingKey);
}

BossFightPremiumPurchaseContent::BossFightPremiumPurchaseContent(ModelGuid eventId) : eventId(eventId) {
    rewards = {BossFightPremiumReward(eventId)};
}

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

std::optional<int> BossFightTicketReward::TryGetGrantedAmount(const PlayerModel&,
                                                              const MetaResourceBase& resource) const {
    return resource == BossFightTicketMetaResource(eventMatchingKey) ? std::optional(amount) : std::nullopt;
}

Poly<PlayerReward> BossFightTicketReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &BossFightTicketReward::amount, &BossFightTicketReward::eventMatchingKey);
}

Poly<PlayerReward> BossFightTicketRewardContainer::Resolve(const PlayerModel& player) const {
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
    record.CountsDepth(); // the alternative can be another container
    record.Member(1, "TicketReward", &BossFightTicketRewardContainer::ticketReward);
    record.Member(2, "AlternativeReward", &BossFightTicketRewardContainer::alternativeReward);
}

void BossFightPremiumPurchaseContent::Describe(Record<BossFightPremiumPurchaseContent>& record) {
    record.Code(1001);
    record.Member(1, "EventId", &BossFightPremiumPurchaseContent::eventId);
    record.Member(2, "Rewards", &BossFightPremiumPurchaseContent::rewards);
}

} // namespace vettle
