// Mails, purchases and divisions store rewards by the platform's base type. These functions return the game's type.
#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Throws for null and for rewards of another type.
Poly<PlayerReward> AsPlayerReward(const Poly<PlayerRewardRoot>& reward);
List<Poly<PlayerReward>> AsPlayerRewards(const List<Poly<PlayerRewardRoot>>& rewards); // skips null entries
// The rewards that a purchase grants. Random rewards are drawn by this call.
List<Poly<PlayerReward>> GetResolvedRewardsForPurchase(const List<Poly<PlayerRewardRoot>>& rewards,
                                                       PlayerModel& player);

} // namespace vettle
