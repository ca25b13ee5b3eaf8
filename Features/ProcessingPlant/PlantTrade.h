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
    int amount = 1; // of blueprints that the player has
    int level = 0;

    bool operator==(const PlantItem&) const = default;
};
using PlantItems = std::vector<PlantItem>;
using PlantSelection = OrderedMap<ModuleTemplateId, int>; // how many of each

VETTLE_ENUM(PlantTradeKind, Blueprints, Modules);

// What the plant takes and what it gives for it.
struct PlantTrade {
    PlantTradeKind kind{};
    std::array<ItemsSortCriterion, 2> criteria; // the first one at first, from above
    const char* sheet;                          // what is on it, between the machine's teeth
    bool hasAmounts = false;                    // the player chooses how many of a stack
    const char *screen, *confirmScreen;         // as analytics know them
    const char *confirmTitle, *confirmButton;   // keys of their texts
    PlantItems (*list)(PlayerModel& player);
    List<Poly<PlayerReward>> (*worth)(PlayerModel& player, const PlantSelection& selection);
    Poly<PlayerActionRoot> (*action)(const PlantSelection& selection);
    RewardItemViewBase& (*createCell)(const PlantItem& item, Node& parent);
    void (*mark)(RewardItemViewBase& cell, int selected); // 0: it isn't
};
const PlantTrade& TradeOf(PlantTradeKind kind);

// Of equal ones the rarer, larger or higher first.
void SortForPlant(PlantItems& items, ItemsSortMode mode);

// The player's rules for new blueprints, as far as the configuration still allows them.
bool HasAnyAutoConvertRule(PlayerModel& player);

} // namespace vettle
