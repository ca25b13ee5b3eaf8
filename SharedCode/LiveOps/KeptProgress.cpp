#include "SharedCode/LiveOps/KeptProgress.h"

#include "Platform/Records/Bytes.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardChecks.h"

namespace vettle {

static bool GrantsAtLeast(const Poly<PlayerReward>& reward, const Poly<PlayerReward>& promised) {
    return ToBytes(reward) == ToBytes(promised) ||
           (reward->MergedWith(*promised) && AmountOf(*reward) > AmountOf(*promised));
}

void PreservePromisedRewards(const List<Poly<PlayerReward>>& promised, List<Poly<PlayerReward>>& planned) {
    const List<Poly<PlayerReward>> all = AggregateAll(planned);
    const bool isKept = std::ranges::all_of(AggregateAll(promised), [&](const Poly<PlayerReward>& each) {
        return std::ranges::any_of(all, [&](const auto& reward) { return GrantsAtLeast(reward, each); });
    });
    if (!isKept) planned = promised;
}

} // namespace vettle
