#include "SharedCode/Currencies/MetaResources.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

namespace {

template <class Resource, class Key>
bool IsSame(const Resource& resource, const MetaResourceBase& other, Key Resource::* key) {
    const auto* same = dynamic_cast<const Resource*>(&other);
    return same && same->*key == resource.*key;
}

} // namespace

int CurrencyMetaResource::GetOwned(const PlayerModel& player) const { return player.Currencies().GetAmount(type); }

bool CurrencyMetaResource::TrySpend(PlayerModel& player, int amount, const RewardSource& source) const {
    return player.Currencies().TrySpend(type, amount, player, source);
}

Poly<PlayerReward> CurrencyMetaResource::CreateGrantReward(int amount) const { return CurrencyReward(type, amount); }

bool CurrencyMetaResource::operator==(const MetaResourceBase& other) const {
    return IsSame(*this, other, &CurrencyMetaResource::type);
}

int TLEChestKeyMetaResource::GetOwned(const PlayerModel& player) const {
    const TLEChestEventModel* event = FindChestEvent(player, keyId);
    return event ? event->keysAmount : 0;
}

bool TLEChestKeyMetaResource::TrySpend(PlayerModel& player, int amount, const RewardSource& source) const {
    TLEChestEventModel* event = FindChestEvent(player, keyId);
    if (!event || event->keysAmount < amount) return false;
    event->AddKeys(player, source, -amount);
    return true;
}

Poly<PlayerReward> TLEChestKeyMetaResource::CreateGrantReward(int amount) const {
    return TLEChestKeyReward(amount, keyId);
}

bool TLEChestKeyMetaResource::operator==(const MetaResourceBase& other) const {
    return IsSame(*this, other, &TLEChestKeyMetaResource::keyId);
}

int BossFightTicketMetaResource::GetOwned(const PlayerModel& player) const {
    const BossFightEventModel* event = FindBossFightEvent(player, eventMatchingKey);
    return event ? event->ticketState->currentAmount : 0;
}

bool BossFightTicketMetaResource::TrySpend(PlayerModel& player, int amount, const RewardSource& source) const {
    BossFightEventModel* event = FindBossFightEvent(player, eventMatchingKey);
    return event && event->TryConsumeTickets(player, source, amount);
}

Poly<PlayerReward> BossFightTicketMetaResource::CreateGrantReward(int amount) const {
    return BossFightTicketReward(amount, eventMatchingKey);
}

bool BossFightTicketMetaResource::operator==(const MetaResourceBase& other) const {
    return IsSame(*this, other, &BossFightTicketMetaResource::eventMatchingKey);
}

bool MetaResourcePrice::IsFree() const {
    const auto* currency = resource.As<CurrencyMetaResource>();
    return currency && currency->type == CurrenciesType::Free;
}

void ReportResourceChange(PlayerModel& player, Poly<MetaResourceBase> resource, const Text& name, ItemCategory category,
                          int balance, int change, const RewardSource& source) {
    player.Publish(MetaResourceAmountUpdatedMessage{std::move(resource), name, balance, change});
    ReportTransaction(player, {.itemId = name, .category = category, .amount = change, .balance = balance}, source);
}

void MetaResourceBase::Describe(Record<MetaResourceBase>&) {}

void CurrencyMetaResource::Describe(Record<CurrencyMetaResource>& record) {
    record.Code(1);
    record.Member(1, "_type", &CurrencyMetaResource::type);
}

void TLEChestKeyMetaResource::Describe(Record<TLEChestKeyMetaResource>& record) {
    record.Code(2);
    record.Member(1, "_keyId", &TLEChestKeyMetaResource::keyId);
}

void BossFightTicketMetaResource::Describe(Record<BossFightTicketMetaResource>& record) {
    record.Code(3);
    record.Member(1, "_eventMatchingKey", &BossFightTicketMetaResource::eventMatchingKey);
}

void MetaResourcePrice::Describe(Record<MetaResourcePrice>& record) {
    record.Member(1, "Resource", &MetaResourcePrice::resource);
    record.Member(2, "Amount", &MetaResourcePrice::amount);
}

} // namespace vettle
