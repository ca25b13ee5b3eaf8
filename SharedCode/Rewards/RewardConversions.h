// Mails, purchases and divisions carry rewards as the platform knows them.
#pragma once

#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

Poly<PlayerReward> AsPlayerReward(const Poly<PlayerRewardRoot>& reward); // refuses null, and what is none of the game's
List<Poly<PlayerReward>> AsPlayerRewards(const List<Poly<PlayerRewardRoot>>& rewards); // passes over gaps of a table
// What a purchase would grant now. What chance decides, it has decided then.
List<Poly<PlayerReward>> GetResolvedRewardsForPurchase(const List<Poly<PlayerRewardRoot>>& rewards,
                                                       PlayerModel& player);

} // namespace vettle
