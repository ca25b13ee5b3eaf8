#pragma once

#include "Platform/Model/PurchaseContent.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// A purchase that delivers only rewards of the game.
struct RewardsPurchaseContent : BackendPurchaseContent {
    List<Poly<PlayerReward>> rewards;

    List<Poly<PlayerRewardRoot>> PurchaseRewards() const final {
        List<Poly<PlayerRewardRoot>> all = Empty;
        for (const Poly<PlayerReward>& reward : rewards) all.Add(Poly<PlayerRewardRoot>(reward));
        return all;
    }
};

} // namespace vettle
