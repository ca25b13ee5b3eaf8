#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Analytics/AnalyticsEnums.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct PlayerModel;
struct PlayerReward;
struct RewardSource;

// A resource that can pay a price: a currency, or the keys or tickets of an active event. Without the event, the player
// owns 0 of them.
struct MetaResourceBase : Polymorphic {
    virtual int GetOwned(const PlayerModel& player) const = 0;
    virtual bool TrySpend(PlayerModel& player, int amount, const RewardSource& source) const = 0;
    virtual Poly<PlayerReward> CreateGrantReward(int amount) const = 0;
    virtual std::string GetAnalyticsId() const = 0;
    virtual bool operator==(const MetaResourceBase& other) const = 0; // the same kind and key

    static void Describe(Record<MetaResourceBase>& record);
};

struct CurrencyMetaResource final : MetaResourceBase {
    CurrenciesType type{};

    CurrencyMetaResource() = default;
    explicit CurrencyMetaResource(CurrenciesType type) : type(type) {}

    int GetOwned(const PlayerModel& player) const override;
    bool TrySpend(PlayerModel& player, int amount, const RewardSource& source) const override;
    Poly<PlayerReward> CreateGrantReward(int amount) const override;
    std::string GetAnalyticsId() const override { return ToName(type); }
    bool operator==(const MetaResourceBase& other) const override;

    static void Describe(Record<CurrencyMetaResource>& record);
};

struct TLEChestKeyMetaResource final : MetaResourceBase {
    Text keyId;

    TLEChestKeyMetaResource() = default;
    explicit TLEChestKeyMetaResource(Text keyId) : keyId(std::move(keyId)) {}

    int GetOwned(const PlayerModel& player) const override;
    bool TrySpend(PlayerModel& player, int amount, const RewardSource& source) const override;
    Poly<PlayerReward> CreateGrantReward(int amount) const override;
    std::string GetAnalyticsId() const override { return keyId.String(); }
    bool operator==(const MetaResourceBase& other) const override;

    static void Describe(Record<TLEChestKeyMetaResource>& record);
};

struct BossFightTicketMetaResource final : MetaResourceBase {
    BossFightEventMatchingKeyId eventMatchingKey;

    BossFightTicketMetaResource() = default;
    explicit BossFightTicketMetaResource(BossFightEventMatchingKeyId key) : eventMatchingKey(std::move(key)) {}

    int GetOwned(const PlayerModel& player) const override;
    bool TrySpend(PlayerModel& player, int amount, const RewardSource& source) const override;
    Poly<PlayerReward> CreateGrantReward(int amount) const override;
    std::string GetAnalyticsId() const override { return "boss_ticket"; }
    bool operator==(const MetaResourceBase& other) const override;

    static void Describe(Record<BossFightTicketMetaResource>& record);
};

struct MetaResourcePrice {
    Poly<MetaResourceBase> resource;
    int amount = 0;

    bool IsFree() const; // true for the currency `Free`, with any amount
    bool IsEnough(const PlayerModel& player) const { return resource->GetOwned(player) >= amount; }
    bool TrySpend(PlayerModel& player, const RewardSource& source) const {
        return resource->TrySpend(player, amount, source);
    }

    static void Describe(Record<MetaResourcePrice>& record);
};

// Reports to the client and to analytics that the player's keys or tickets have changed.
void ReportResourceChange(PlayerModel& player, Poly<MetaResourceBase> resource, const Text& name, ItemCategory category,
                          int balance, int change, const RewardSource& source);

} // namespace vettle
