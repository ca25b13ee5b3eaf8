#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct CurrencyStaticData;

VETTLE_ENUM(RewardClaimState, Idle = 0, ReadyToClaim, Claimed);

struct ModuleItem {
    ModuleTemplateId templateId;
};
struct ModuleSetItem { // modules that make a robot
    std::vector<ModuleTemplateId> modules;
    Rarity rarity{};
    std::string animation = {};
};
struct CountedItem { // no reward, but it looks like a currency
    const CurrencyStaticData* look = nullptr;
    int amount = 0;
};

// What a cell shows, and what a tap on it explains.
struct ItemViewModel {
    std::variant<Poly<PlayerReward>, ModuleItem, ModuleSetItem, CountedItem> item;
    RewardClaimState claimState = RewardClaimState::Idle;
    bool isNew = false; // the player has no such module yet

    const PlayerReward* Reward() const { // null if it is none
        const auto* const reward = std::get_if<Poly<PlayerReward>>(&item);
        return reward && !reward->IsNull() ? &**reward : nullptr;
    }
};

// Items that were shown together: who looks at one can go on to the next.
using ItemInfoGroup = std::vector<std::shared_ptr<ItemViewModel>>;

} // namespace vettle
