#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct BossFightPremiumUpdatedMessage {
    ModelGuid eventId;
    List<Poly<PlayerReward>> claimedRewards; // of the milestones that were already reached
};

struct BossFightRewardsClaimedMessage {
    ModelGuid eventId;
    List<Poly<PlayerReward>> freeRewards;
    List<Poly<PlayerReward>> premiumRewards;
    List<Poly<PlayerReward>> endlessChestRewards;
};

} // namespace vettle
