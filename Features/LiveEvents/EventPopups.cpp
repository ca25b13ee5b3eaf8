#include "Features/LiveEvents/EventPopups.h"

#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void EventInfoPopup::DoInitialize() {
    _title->text = payload.title;
    _icon->sprite = payload.sprite;
    _text->text = payload.text;
    CloseOn(*_gotItButton);
}

void EventEndPopup::DoInitialize() {
    if (!payload.landmark.empty()) _landmark->Show(payload.landmark);
    _title->text = payload.title;
    _text->text = payload.text;
    const bool hasRewards = !payload.rewards.IsEmpty();
    _rewards->SetActive(hasRewards);
    _claimButton->SetActive(hasRewards);
    _gotItButton->SetActive(!hasRewards);
    CreateRewardCells(GetResolvedRewardsToView(AggregateAll(payload.rewards), Services().backend.Player()), *_rewards,
                      {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    ShrinkToFit(*_rewards);
    _claimButton->OnClick([this] { CloseWithResultAsync(true); });
    if (hasRewards)
        PressOnBackKey(*_claimButton);
    else
        CloseOn(*_gotItButton);
}

} // namespace vettle
