#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"
#include "UI/Tooltips/HintTooltips.h"

namespace vettle {

class RewardItemViewBase;
struct PlayerReward;

// A stack of blueprints, or a module with levels.
struct PlantItem {
    ModuleTemplateId id;
    ModuleType type{};
    Rarity rarity{};
    int amount = 1; // number of blueprints in the stack
    int level = 0;
    bool isUsed = false; // by a robot

    bool operator==(const PlantItem&) const = default;
};
using PlantItems = std::vector<PlantItem>;
using PlantSelection = OrderedMap<ModuleTemplateId, int>; // how many of each

VETTLE_ENUM(PlantTradeKind, Blueprints, Modules);

// How the plant converts one kind of items.
struct PlantTrade {
    PlantTradeKind kind{};
    std::array<ItemsSortCriterion, 2> criteria; // for sorting; the default is the first, in descending order
    const char* sheet;                          // the icon on the sheets between the machine's teeth
    bool hasAmounts = false;                    // the player chooses an amount of each stack
    const char *screen, *confirmScreen;         // names for analytics
    const char *confirmTitle, *confirmButton;   // keys of the texts
    PlantItems (*list)(const PlayerModel& player);
    List<Poly<PlayerReward>> (*worth)(const PlayerModel& player, const PlantSelection& selection);
    Poly<PlayerActionRoot> (*action)(const PlantSelection& selection);
    RewardItemViewBase& (*createCell)(const PlantItem& item, Node& parent);
    void (*mark)(RewardItemViewBase& cell, int selected); // 0: not selected
};
const PlantTrade& TradeOf(PlantTradeKind kind);

// Modules that no robot uses come first. Equal items are sorted by their other values, in descending order.
void SortForPlant(PlantItems& items, ItemsSortMode mode);

// True if a rule is set that the configuration still allows.
bool HasAnyAutoConvertRule(const PlayerModel& player);

} // namespace vettle
