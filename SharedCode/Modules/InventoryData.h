#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct ModuleSaveData;
struct ModuleTemplateId;
struct PlayerModel;
struct RewardSource;

// Copies of a module, which the player spends to raise ranks. An empty stack is kept.
struct BlueprintSaveData {
    Text templateId;
    int count = 0;

    static void Describe(Record<BlueprintSaveData>& record);
};

// The player's modules and blueprints. Functions that change a stack also notify tasks, analytics and screens.
struct InventoryData {
    List<Owned<ModuleSaveData>> modules = Empty;
    List<Owned<BlueprintSaveData>> blueprints = Empty;

    ModuleSaveData* FindModule(const ModuleTemplateId& templateId); // the first match; null if there is none
    const ModuleSaveData* FindModule(const ModuleTemplateId& templateId) const;
    bool IsModuleUnlocked(const ModuleTemplateId& templateId) const { return FindModule(templateId); }
    int RemoveModules(const List<ModuleTemplateId>& templateIds);

    const BlueprintSaveData* FindBlueprint(const ModuleTemplateId& templateId) const;
    // True if there is a stack of at least that amount. Without a stack, the result is false even for 0.
    bool IsBlueprintAvailable(const ModuleTemplateId& templateId, int amount) const;
    bool IsBlueprintAvailable(const BlueprintSaveData& blueprint) const;

    // Adds the module even if the player already owns it.
    void AddModule(PlayerModel& player, const ModuleTemplateId& templateId, int level, const RewardSource& source);
    // If the player does not own the module, the first blueprint becomes the module. Returns how many blueprints were
    // stored.
    int AddBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int count, const RewardSource& source);
    void IncrementBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int count,
                            const RewardSource& source);
    // Spends all blueprints if there are fewer than `amount`.
    void SpendBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int amount,
                        const RewardSource& source);

    static void Describe(Record<InventoryData>& record);
};

struct DiscoveredModuleData {
    Text templateId;
    int rank = 0;

    static void Describe(Record<DiscoveredModuleData>& record);
};

} // namespace vettle
