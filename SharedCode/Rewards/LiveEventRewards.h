// Keys and points of live events. Configurations use the containers, which grant another reward while no event accepts
// the keys or points.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct TLEChestKeyReward final : ICurrencyStaticDataLinkedReward {
    Text keyId;

    TLEChestKeyReward() = default;
    TLEChestKeyReward(int amount, Text keyId) : ICurrencyStaticDataLinkedReward(amount), keyId(std::move(keyId)) {}

    bool IsUseful(const PlayerModel& player) const override;
    std::optional<int> TryGetGrantedAmount(const PlayerModel& player, const MetaResourceBase& resource) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<TLEChestKeyReward>& record);
};

struct TLEDayByDayXPReward final : ICurrencyStaticDataLinkedReward {
    Text rewardId;

    TLEDayByDayXPReward() = default;
    TLEDayByDayXPReward(int amount, Text id) : ICurrencyStaticDataLinkedReward(amount), rewardId(std::move(id)) {}

    bool IsUseful(const PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<TLEDayByDayXPReward>& record);
};

// Is replaced by another reward when it is granted or shown.
struct EventRewardContainer : IResolvableMetaReward {
    virtual Poly<PlayerReward> Resolve(const PlayerModel& player) const = 0;

    bool IsUseful(const PlayerModel& player) const final;
    List<Poly<PlayerReward>> ResolveRewardsToView(const PlayerModel& player) const final { return {Resolve(player)}; }
    List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const final { return {Resolve(player)}; }
    std::optional<int> TryGetGrantedAmount(const PlayerModel& player, const MetaResourceBase& resource) const override {
        return Resolve(player)->TryGetGrantedAmount(player, resource);
    }
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const final {
        Resolve(player)->Consume(player, source, grants);
    }
};

struct TLEChestKeyRewardContainer final : EventRewardContainer {
    Owned<TLEChestKeyReward> chestKeyReward;
    Poly<PlayerReward> alternativeReward; // null: print keys

    TLEChestKeyRewardContainer() = default;
    explicit TLEChestKeyRewardContainer(TLEChestKeyReward keys, Poly<PlayerReward> alternative = nullptr)
        : chestKeyReward(std::move(keys)), alternativeReward(std::move(alternative)) {}

    Poly<PlayerReward> Resolve(const PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<TLEChestKeyRewardContainer>& record);
};

struct TLEDayByDayXPRewardContainer final : EventRewardContainer {
    Owned<TLEDayByDayXPReward> tleDayByDayXpReward;

    TLEDayByDayXPRewardContainer() = default;
    explicit TLEDayByDayXPRewardContainer(TLEDayByDayXPReward points) : tleDayByDayXpReward(std::move(points)) {}

    Poly<PlayerReward> Resolve(const PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<TLEDayByDayXPRewardContainer>& record);
};

} // namespace vettle
