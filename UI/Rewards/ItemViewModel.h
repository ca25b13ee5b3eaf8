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
struct ModuleSetItem { // modules that form a robot
    std::vector<ModuleTemplateId> modules;
    Rarity rarity{};
    std::string animation = {};
};
struct CountedItem { // not a reward, but it looks like a currency
    const CurrencyStaticData* look = nullptr;
    int amount = 0;
};

// The content of a cell. A tap on the cell opens a pop-up, the item info, which explains it.
struct ItemViewModel {
    std::variant<Poly<PlayerReward>, ModuleItem, ModuleSetItem, CountedItem> item;
    RewardClaimState claimState = RewardClaimState::Idle;
    bool isNew = false; // the player does not own this module yet

    const PlayerReward* Reward() const { // null if the item is not a reward
        const auto* const reward = std::get_if<Poly<PlayerReward>>(&item);
        return reward && !reward->IsNull() ? &**reward : nullptr;
    }
};

// Items that are shown together. The item info lets the player switch between them.
using ItemInfoGroup = std::vector<std::shared_ptr<ItemViewModel>>;

} // namespace vettle
