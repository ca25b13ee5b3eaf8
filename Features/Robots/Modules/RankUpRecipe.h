#pragma once

#include "Services/Robots/ModuleContainer.h"
#include "SharedCode/Inventory/InventoryData.h"

namespace vettle {

struct RankRarityConfig;
struct RecipeCondition;

// What the player gives for a module's next rank: a slot for each condition. One that asks for the module's own
// blueprints takes them by itself, the others wait for his choice.
class RankUpRecipe {
public:
    explicit RankUpRecipe(std::shared_ptr<const ModuleContainer> module);

    int SlotCount() const;
    const RecipeCondition& ConditionOf(int slot) const;
    bool IsOwn(int slot) const;
    const Text& FillingOf(int slot) const; // whose blueprints it takes; null while it is empty

    std::vector<BlueprintSaveData> GetOffer(int slot) const; // what could fill it, the largest stack first
    void Fill(int slot, Text templateId);
    void Clear(int slot);
    void ForgetWhatIsGone(); // the player's blueprints are others now

    bool IsFilled(int slot) const;
    bool IsFilled() const;                                // all of it
    std::vector<BlueprintSaveData> GetBlueprints() const; // to be spent: its own, then the others as they were chosen

private:
    struct Occupation {
        int slot;
        BlueprintSaveData blueprints;
    };

    int CountLeft(const Text& templateId) const; // below 0 if more are promised than there are

    const std::shared_ptr<const ModuleContainer> _module;
    const RankRarityConfig* const _config; // null at the last rank
    std::vector<Occupation> _occupations;
};

} // namespace vettle
