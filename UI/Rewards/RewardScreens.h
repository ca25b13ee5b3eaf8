#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/Player/GrantedRewards.h"
#include "UI/Offers/ChestDrop.h"
#include "UI/Rewards/HeldCurrencies.h"

namespace vettle {

struct PlayerActionRoot;

struct RewardScreensSettings {
    bool isPurchase = false;               // or a conversion: its list fills the screen and praises the choice
    bool isSolidFullScreen = false;        // a plain claim fills the screen only after new modules, unless told
    bool isGrouped = true;                 // equal rewards are one
    bool isOneByOne = false;               // as from a chest: each has a window of its own first, not only a new module
    std::function<void()> onOpened = {};   // the first window has appeared
    std::function<void()> onFinished = {}; // the player goes on from the last one, which is still there
    CancelToken token = {};
    std::optional<ChestDrop> chest = {}; // the list offers the same once more
    const char* heading = nullptr;       // a text's key, where it needs saying what it is for
    HeldCurrencies held = {};            // when they have been held back for longer
};

// Shows what has just been granted: each new module in a window of its own, then all in a list, with the experience
// and the levels that it brings. Ends when the last window has closed. The rewards are the player's already.
//     co_await ShowRewardScreensAsync(granted);
Task<> ShowRewardScreensAsync(List<Poly<PlayerReward>> rewards, RewardScreensSettings settings = {});
// Of news: nothing is done twice, and what has gone since isn't shown.
//     co_await ShowRewardScreensAsync(payment.granted, {.isPurchase = true});
Task<> ShowRewardScreensAsync(GrantedRewards granted, RewardScreensSettings settings = {});

// The present for a feature that a lesson has just opened. Refused, it was claimed before. Without a session it waits
// for the next one.
//     co_await ClaimUnlockRewardAsync({}, ClaimIdleIncomeUnlockRewardAction());
Task<> ClaimUnlockRewardAsync(ByWaiter, Poly<PlayerActionRoot> claim);

} // namespace vettle
