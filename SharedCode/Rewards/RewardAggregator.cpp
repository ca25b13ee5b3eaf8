#include "SharedCode/Rewards/RewardAggregator.h"

namespace vettle {

void AddAggregated(List<Poly<PlayerReward>>& target, const Poly<PlayerReward>& reward) {
    for (Poly<PlayerReward>& present : target) {
        Poly<PlayerReward> merged = present->MergedWith(*reward);
        if (!merged) continue;
        present = std::move(merged);
        return;
    }
    target.Add(reward);
}

List<Poly<PlayerReward>> AggregateAll(const List<Poly<PlayerReward>>& rewards) {
    List<Poly<PlayerReward>> all = Empty;
    for (const Poly<PlayerReward>& reward : rewards) AddAggregated(all, reward);
    return all;
}

} // namespace vettle
