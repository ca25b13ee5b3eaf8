#include "SharedCode/Rewards/RewardConversions.h"

#include "Platform/Records/Table.h"

namespace vettle {

Poly<PlayerReward> AsPlayerReward(const Poly<PlayerRewardRoot>& reward) {
    if (reward.As<PlayerReward>()) return Poly<PlayerReward>(reward);
    std::string type = "null";
    if (reward) {
        const PlayerRewardRoot& other = *reward;
        type = NameOf(typeid(other));
    }
    throw std::invalid_argument(type + " is not a PlayerReward");
}

List<Poly<PlayerReward>> AsPlayerRewards(const List<Poly<PlayerRewardRoot>>& rewards) {
    List<Poly<PlayerReward>> converted = Empty;
    for (const Poly<PlayerRewardRoot>& reward : rewards)
        if (reward) converted.Add(AsPlayerReward(reward));
    return converted;
}

List<Poly<PlayerReward>> GetResolvedRewardsForPurchase(const List<Poly<PlayerRewardRoot>>& rewards,
                                                       PlayerModel& player) {
    List<Poly<PlayerReward>> resolved = Empty;
    for (const Poly<PlayerReward>& reward : AsPlayerRewards(rewards)) {
        if (const auto* resolvable = reward.As<IResolvableMetaReward>())
            resolved.AddRange(resolvable->ResolveRewardsForPurchase(player));
        else
            resolved.Add(reward);
    }
    return resolved;
}

} // namespace vettle
