#include "SharedCode/LiveOps/KeptProgress.h"

#include "Platform/Records/Bytes.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {

static bool GrantsAtLeast(const Poly<PlayerReward>& reward, const Poly<PlayerReward>& promised) {
    return ToBytes(reward) == ToBytes(promised) ||
           (reward->MergedWith(*promised) && AmountOf(*reward) > AmountOf(*promised));
}

bool ContainsRewards(const List<Poly<PlayerReward>>& planned, const List<Poly<PlayerReward>>& promised) {
    const List<Poly<PlayerReward>> all = AggregateAll(planned);
    return std::ranges::all_of(AggregateAll(promised), [&](const Poly<PlayerReward>& each) {
        return std::ranges::any_of(all, [&](const auto& reward) { return GrantsAtLeast(reward, each); });
    });
}

void PreservePromisedRewards(const List<Poly<PlayerReward>>& promised, List<Poly<PlayerReward>>& planned) {
    if (!ContainsRewards(planned, promised)) planned = promised;
}

} // namespace vettle
