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

// Copies of a module that are spent to raise ranks. A stack stays when nothing is left of it.
struct BlueprintSaveData {
    Text templateId;
    int count = 0;

    static void Describe(Record<BlueprintSaveData>& record);
};

// The player's modules and blueprints. Whatever changes a stack here also tells the tasks, the analytics and the
// screens.
struct InventoryData {
    List<Owned<ModuleSaveData>> modules = Empty;
    List<Owned<BlueprintSaveData>> blueprints = Empty;

    ModuleSaveData* FindModule(const ModuleTemplateId& templateId); // the first one, if there are two
    const ModuleSaveData* FindModule(const ModuleTemplateId& templateId) const;
    bool IsModuleUnlocked(const ModuleTemplateId& templateId) const { return FindModule(templateId); }
    int RemoveModules(const List<ModuleTemplateId>& templateIds);

    const BlueprintSaveData* FindBlueprint(const ModuleTemplateId& templateId) const;
    // Whether there is a stack of at least that amount: without a stack, not even 0 is available.
    bool IsBlueprintAvailable(const ModuleTemplateId& templateId, int amount) const;
    bool IsBlueprintAvailable(const BlueprintSaveData& blueprint) const;

    // Does not ask whether there is one already.
    void AddModule(PlayerModel& player, const ModuleTemplateId& templateId, int level, const RewardSource& source);
    // The first blueprint of an unknown module becomes the module. Returns how many were stored.
    int AddBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int count, const RewardSource& source);
    void IncrementBlueprint(PlayerModel& player, const ModuleTemplateId& templateId, int count,
                            const RewardSource& source);
    // Takes what is there, if it is less.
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
