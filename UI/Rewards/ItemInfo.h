// What the item info says of an item.
#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "UI/Rewards/ItemViewModel.h"

namespace vettle {

struct ItemInfoCandidate { // what a box may hold
    std::shared_ptr<ItemViewModel> item;
    float chance = 0; // from 0 to 1
};

struct ItemInfo {
    std::string title, description; // of its kind, and how much of it is or was there
    std::string name = {}, info = {};
    Rarity rarity{};
    std::vector<ItemInfoCandidate> candidates = {}; // by their names; those that nobody has drawn come last
};

ItemInfo DescribeItem(const ItemViewModel& item);
bool HasItemInfo(const ItemViewModel& item); // an unlock has none

// Explains the item, and lets the player go on to the others.
void ShowItemInfo(std::shared_ptr<const ItemInfoGroup> group, int index);

} // namespace vettle
