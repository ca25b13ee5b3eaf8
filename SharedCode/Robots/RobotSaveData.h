#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct ArtifactItem;
struct ModuleSharedData;

// A robot with its modules and artifacts. Modules stay in the inventory, and the robot has only their ids. Artifacts
// move from the inventory to the robot and back.
struct RobotSaveData {
    static constexpr std::array AllModuleSlotTypes{ModuleType::Skeleton, ModuleType::Torso,    ModuleType::Head,
                                                   ModuleType::Legs,     ModuleType::LeftHand, ModuleType::RightHand};
    static constexpr auto BodySlotTypes = std::span(AllModuleSlotTypes).subspan<1>(); // all but the skeleton's
    static constexpr std::array AllArtifactSlotTypes{ArtifactSlotType::Chip,    ArtifactSlotType::Pump,
                                                     ArtifactSlotType::Plate,   ArtifactSlotType::Battery,
                                                     ArtifactSlotType::Storage, ArtifactSlotType::Optic};

    RobotSaveData() = default;
    RobotSaveData(Text id, ModuleTemplateId skeletonId);

    Text id;
    List<Text> modules;                             // only in old saves, from before there were slots
    int level = 0;                                  // only for enemies; 0 for the player's robots
    ConfigPtr<ModuleSharedData> skeletonSharedData; // only in old saves
    Text name;
    ModuleTemplateId skeletonModuleId;
    ModuleTemplateId torsoModuleId;
    ModuleTemplateId headModuleId;
    ModuleTemplateId legsModuleId;
    ModuleTemplateId leftHandModuleId;
    ModuleTemplateId rightHandModuleId;
    Owned<ArtifactItem> chipArtifact;
    Owned<ArtifactItem> pumpArtifact;
    Owned<ArtifactItem> plateArtifact;
    Owned<ArtifactItem> batteryArtifact;
    Owned<ArtifactItem> storageArtifact;
    Owned<ArtifactItem> opticArtifact;

    // Null if the slot is empty or does not exist.
    const ModuleTemplateId* TryGetAttachedModuleId(ModuleType type) const;
    bool IsModuleAttached(const ModuleTemplateId& templateId) const;
    bool AttachModule(const ModuleSharedData& module);     // replaces the module in the slot; false if no slot fits
    void DetachModule(const ModuleTemplateId& templateId); // never detaches the skeleton

    const ArtifactItem* TryGetEquippedArtifact(ArtifactSlotType slot) const;
    void SetEquippedArtifact(ArtifactSlotType slot, Owned<ArtifactItem> artifact); // null empties the slot
    Owned<ArtifactItem> TryRemoveEquippedArtifact(ArtifactSlotType slot);          // null if the slot was empty
    std::vector<const ArtifactItem*> EquippedArtifacts() const;                    // in the order of the slots
    int CountEquippedFromSet(const ArtifactSetId& setId) const;

    // Returns another robot with the same artifacts, to preview it with other modules.
    RobotSaveData CreateCopyWithArtifacts(Text robotId, ModuleTemplateId skeletonId) const;

    static void Describe(Record<RobotSaveData>& record);

private:
    ModuleTemplateId* ModuleSlot(ModuleType type);
    Owned<ArtifactItem>* ArtifactSlot(ArtifactSlotType slot);
    const Owned<ArtifactItem>* ArtifactSlot(ArtifactSlotType slot) const;
};

} // namespace vettle
