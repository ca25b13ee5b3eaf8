#pragma once

#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct FirstIAPBonusClaimCurrentStepRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FirstIAPBonusClaimCurrentStepRewardAction>& record);
};

// The player has seen something of the bonus, so its badge goes.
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
