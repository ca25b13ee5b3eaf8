// The texts of the item info.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "UI/Rewards/ItemViewModel.h"

namespace vettle {

struct ItemInfoCandidate { // an item that a box may contain
    std::shared_ptr<ItemViewModel> item;
    float chance = 0; // from 0 to 1
};

struct ItemInfo {
    std::string title, description; // the kind of the item, and its amount
    std::string name = {}, info = {};
    Rarity rarity{};
    std::vector<ItemInfoCandidate> candidates = {}; // sorted by name; items without a picture come last
};

ItemInfo DescribeItem(const ItemViewModel& item);
bool HasItemInfo(const ItemViewModel& item); // false for unlocks

// Opens the item info. The player can switch to the other items of the group.
void ShowItemInfo(std::shared_ptr<const ItemInfoGroup> group, int index);

} // namespace vettle
