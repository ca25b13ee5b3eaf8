#pragma once

#include "Services/Robots/ModuleContainer.h"
#include "SharedCode/Modules/InventoryData.h"

namespace vettle {

struct RankRarityConfig;
struct RecipeCondition;

// The blueprints that the player gives for a module's next rank, with one slot for each condition. A slot for the
// module's own blueprints fills itself. The player selects the blueprints for the others.
class RankUpRecipe {
public:
    explicit RankUpRecipe(std::shared_ptr<const ModuleContainer> module);

    int SlotCount() const;
    const RecipeCondition& ConditionOf(int slot) const;
    bool IsOwn(int slot) const;
    const Text& GetAssignedBlueprintId(int slot) const; // template id of the assigned blueprints; null: empty

    std::vector<BlueprintSaveData> GetOffer(int slot) const; // blueprints that fit the slot, the largest number first
    void Fill(int slot, Text templateId);
    void Clear(int slot);
    void RemoveMissingBlueprints(); // call it when the player's blueprints have changed

    bool IsFilled(int slot) const;
    bool IsFilled() const; // true if all slots are filled
    // the price: the module's own blueprints first, then the others in the order of selection
    std::vector<BlueprintSaveData> GetBlueprints() const;

private:
    struct SlotAssignment {
        int slot;
        BlueprintSaveData blueprints;
    };

    int CountLeft(const Text& templateId) const; // negative if more are assigned than the player has

    const std::shared_ptr<const ModuleContainer> _module;
    const RankRarityConfig* const _config; // null if there is no further rank
    std::vector<SlotAssignment> _assignments;
};

} // namespace vettle
