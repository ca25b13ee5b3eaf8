#pragma once

#include "Services/Session/ExecuteAndCatch.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

// Executes an action that grants rewards, and shows them. `rewards` is the member of the message that contains them.
// Ends when the player has seen them. Returns false at once if the action was refused. The currency bar counts
// currencies when they arrive.
//     if (!co_await ClaimAsync(IdleIncomeClaimRewardAction(), &IdleIncomeClaimedRewardsMessage::rewards))
//         ShowErrorPopup();
template <class Message> Task<bool> ClaimAsync(Poly<PlayerActionRoot> action,
                                               List<Poly<PlayerReward>> Message::* rewards,
                                               RewardScreensSettings settings = {}) {
    std::optional<Message> granted = ExecuteAndCatch<Message>(action);
    if (!granted) co_return false;
    if (!((*granted).*rewards).IsEmpty()) co_await ShowRewardScreensAsync((*granted).*rewards, std::move(settings));
    co_return true;
}

} // namespace vettle
