#include "SharedCode/Rewards/LiveEventRewards.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/MergeRewards.h"

namespace vettle {

bool EventRewardContainer::IsUseful(const PlayerModel& player) const { return Resolve(player)->CanBeGranted(player); }

bool TLEChestKeyReward::IsUseful(const PlayerModel& player) const {
    const TLEChestEventModel* event = FindChestEvent(player, keyId);
    return event && event->IsKeyConsumePossible();
}

bool TLEDayByDayXPReward::IsUseful(const PlayerModel& player) const {
    const DayByDayEventModel* event = FindDayByDayEvent(player, rewardId);
    return event && event->IsRewardConsumePossible();
}

void TLEChestKeyReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    TLEChestEventModel* event = FindChestEvent(player, keyId);
    if (!event)
        return player.Log().Error("Failed to consume TLEChestKeyReward with amount {0}. Cant find event with key {1} ",
                                  amount, keyId);
    if (!event->IsKeyConsumePossible())
        return player.Log().Error("Failed to consume TLEChestKeyReward with amount {0}. Target event with key {1} "
                                  "isn't in consumable state",
                                  amount, keyId);
    event->AddKeys(player, source, amount);
    grants.Record(*this);
}

std::optional<int> TLEChestKeyReward::TryGetGrantedAmount(const PlayerModel&, const MetaResourceBase& resource) const {
    return resource == TLEChestKeyMetaResource(keyId) ? std::optional(amount) : std::nullopt;
}

Poly<PlayerReward> TLEChestKeyReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &TLEChestKeyReward::amount, &TLEChestKeyReward::keyId);
}

void TLEDayByDayXPReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    DayByDayEventModel* event = FindDayByDayEvent(player, rewardId);
    if (!event)
        return player.Log().Error("Failed to consume TLEDayByDayXPReward with amount {0}. Cant find event with key "
                                  "{1} ",
                                  amount, rewardId);
    if (!event->IsRewardConsumePossible())
        return player.Log().Error("Failed to consume TLEDayByDayXPReward with amount {0}. Target event with key {1} "
                                  "isn't in consumable state",
                                  amount, rewardId);
    event->AddXPReward(player, amount, source);
    grants.Record(*this);
}

Poly<PlayerReward> TLEDayByDayXPReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &TLEDayByDayXPReward::amount, &TLEDayByDayXPReward::rewardId);
}

// Returns the keys only if the client uses the event, because its screens have to show them.
Poly<PlayerReward> TLEChestKeyRewardContainer::Resolve(const PlayerModel& player) const {
    const TLEChestEventModel* event = FindChestEvent(player, chestKeyReward->keyId);
    if (event && event->IsAcceptedOnClient() && event->IsKeyConsumePossible()) return *chestKeyReward;
    if (alternativeReward) return alternativeReward;
    return CurrencyReward(CurrenciesType::PrintKey, chestKeyReward->amount);
}

Poly<PlayerReward> TLEChestKeyRewardContainer::MergedWith(const PlayerReward& other) const {
    return MergeContainers(*this, other, &TLEChestKeyRewardContainer::chestKeyReward,
                           &TLEChestKeyRewardContainer::alternativeReward);
}

Poly<PlayerReward> TLEDayByDayXPRewardContainer::Resolve(const PlayerModel& player) const {
    const DayByDayEventModel* event = FindDayByDayEvent(player, tleDayByDayXpReward->rewardId);
    if (event && event->IsAcceptedOnClient() && event->IsRewardConsumePossible()) return *tleDayByDayXpReward;
    return CurrencyReward(CurrenciesType::Vuvo, tleDayByDayXpReward->amount);
}

Poly<PlayerReward> TLEDayByDayXPRewardContainer::MergedWith(const PlayerReward& other) const {
    return MergeContainers(*this, other, &TLEDayByDayXPRewardContainer::tleDayByDayXpReward);
}

void TLEChestKeyReward::Describe(Record<TLEChestKeyReward>& record) {
    record.Code(17);
    record.Member(1, "Amount", &TLEChestKeyReward::amount);
    record.Member(2, "KeyId", &TLEChestKeyReward::keyId);
}

void TLEChestKeyRewardContainer::Describe(Record<TLEChestKeyRewardContainer>& record) {
    record.Code(19);
    record.CountsDepth(); // the alternative may be another container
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
