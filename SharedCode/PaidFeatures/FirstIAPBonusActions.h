#pragma once

#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct FirstIAPBonusClaimCurrentStepRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FirstIAPBonusClaimCurrentStepRewardAction>& record);
};

// Records that the player has seen the bonus in the shop or in its pop-up. This removes the badge there.
struct FirstIAPBonusSetNotificationsDataAction final : PlayerAction {
    bool isShopSectionVisited = false;
    bool isPromoPopupVisited = false;

    static FirstIAPBonusSetNotificationsDataAction CreateShopSectionVisited();
    static FirstIAPBonusSetNotificationsDataAction CreatePromoPopupVisited();
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FirstIAPBonusSetNotificationsDataAction>& record);
};

struct FirstIAPBonusSkipDelayToClaimCheatAction final : CheatAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FirstIAPBonusSkipDelayToClaimCheatAction>& record);
};

} // namespace vettle
