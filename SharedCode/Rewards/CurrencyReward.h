#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct CurrencyReward final : ICurrencyStaticDataLinkedReward {
    CurrenciesType type{};

    CurrencyReward() = default;
    CurrencyReward(CurrenciesType type, int amount) : ICurrencyStaticDataLinkedReward(amount), type(type) {}

    std::optional<int> TryGetGrantedAmount(const PlayerModel& player, const MetaResourceBase& resource) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<CurrencyReward>& record);
};

} // namespace vettle
