#include "Features/SeasonPass/SeasonPassPanels.h"

#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void ChestRewardPopup::Init(const List<Poly<PlayerReward>>& rewards) {
    SetActive(true);
    ReplaceRewardCells(GetResolvedRewardsToView(rewards, Services().backend.Player()), *_rewards);
}

} // namespace vettle
