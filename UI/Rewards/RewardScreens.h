#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/Player/GrantedRewards.h"
#include "UI/Offers/ChestDrop.h"
#include "UI/Rewards/HeldCurrencies.h"

namespace vettle {

struct PlayerActionRoot;

struct RewardScreensSettings {
    bool isPurchase = false;      // also for conversions; the list fills the screen and praises the choice
    bool keepsBlueprints = false; // the player has bought them, so no rule converts them into scrap dust
    // the list fills the screen; by default, it does so only for purchases and after windows of single rewards
    bool isSolidFullScreen = false;
    bool isGrouped = true;                 // adds up equal rewards
    bool isOneByOne = false;               // shows each reward in its own window first, as from a chest
    std::function<void()> onOpened = {};   // called when the first window has appeared
    std::function<void()> onFinished = {}; // called when the player leaves the last window, which still exists
    CancelToken token = {};
    std::optional<ChestDrop> chest = {}; // the list offers the same draw again
    const char* heading = nullptr;       // key of a text that replaces the usual heading
    HeldCurrencies held = {};            // set if the caller has already held back the currencies
};

// Shows rewards that have just been granted: each new module in its own window, then all rewards in a list, with the
// experience and the new levels. Ends when the last window has closed. The player already owns the rewards.
//     co_await ShowRewardScreensAsync(granted);
Task<> ShowRewardScreensAsync(List<Poly<PlayerReward>> rewards, RewardScreensSettings settings = {});
// For the rewards of news. Leaves out rewards that are no longer available, and converts no blueprints twice.
//     co_await ShowRewardScreensAsync(payment.granted, {.isPurchase = true});
Task<> ShowRewardScreensAsync(GrantedRewards granted, RewardScreensSettings settings = {});

// Claims and shows the gift for a feature that a lesson has just opened. Does nothing if the gift was claimed before.
// Without a connection, it waits for the next session.
//     co_await ClaimUnlockRewardAsync({}, ClaimIdleIncomeUnlockRewardAction());
Task<> ClaimUnlockRewardAsync(ByWaiter, Poly<PlayerActionRoot> claim);

} // namespace vettle
