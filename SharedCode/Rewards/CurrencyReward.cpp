#include "SharedCode/Rewards/CurrencyReward.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/MergeRewards.h"

namespace vettle {

void CurrencyReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    player.Currencies().AddCurrency(type, amount, player, source);
    grants.Record(*this);
}

std::optional<int> CurrencyReward::TryGetGrantedAmount(const PlayerModel&, const MetaResourceBase& resource) const {
    return resource == CurrencyMetaResource(type) ? std::optional(amount) : std::nullopt;
}

Poly<PlayerReward> CurrencyReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &CurrencyReward::amount, &CurrencyReward::type);
}

void CurrencyReward::Describe(Record<CurrencyReward>& record) {
    record.Code(5);
    record.Member(1, "_type", &CurrencyReward::type);
    record.Member(2, "_amount", &CurrencyReward::amount);
}

} // namespace vettle
