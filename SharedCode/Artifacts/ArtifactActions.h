// These actions identify a robot by its skeleton: no two robots have the same one.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct RobotSaveData;

// Equips a robot with an artifact from the inventory or from another robot.
class AttachArtifactAction : public PlayerAction {
public:
    AttachArtifactAction() = default;
    // Without a source, the action searches the inventory first, then all other robots.
    AttachArtifactAction(ModuleTemplateId skeletonId, ArtifactItem artifact, ModuleTemplateId sourceSkeletonId = {})
        : _skeletonId(std::move(skeletonId)), _artifact(std::move(artifact)),
          _sourceSkeletonId(std::move(sourceSkeletonId)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AttachArtifactAction>& record);

private:
    RobotSaveData* TryGetOtherRobotWithArtifact(PlayerModel& player, const RobotSaveData& target) const;

    ModuleTemplateId _skeletonId;
    Owned<ArtifactItem> _artifact;
    ModuleTemplateId _sourceSkeletonId;
};

class DetachArtifactAction : public PlayerAction {
public:
    DetachArtifactAction() = default;
    DetachArtifactAction(ModuleTemplateId skeletonId, ArtifactSlotType slotType)
        : _skeletonId(std::move(skeletonId)), _slotType(slotType) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<DetachArtifactAction>& record);

private:
    ModuleTemplateId _skeletonId;
    ArtifactSlotType _slotType{};
};

// Upgrades an artifact that a robot wears. Spends other artifacts, boxes of spare parts, and Vettle.
class LevelUpArtifactAction : public PlayerAction {
public:
    LevelUpArtifactAction() = default;
    LevelUpArtifactAction(ModuleTemplateId skeletonId, ArtifactSlotType slotType,
                          OrderedMap<Owned<ArtifactItem>, int> spentArtifacts,
                          OrderedMap<SparePartBoxId, int> spentBoxes)
        : _skeletonId(std::move(skeletonId)), _slotType(slotType), _spentArtifacts(std::move(spentArtifacts)),
          _spentBoxes(std::move(spentBoxes)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<LevelUpArtifactAction>& record);

private:
    ActionOutcome ValidateSpentArtifacts(const PlayerModel& player) const;
    ActionOutcome ValidateSpentBoxes(const PlayerModel& player) const;
    int GetSpentSpareParts(const SharedGameConfig& config) const;

    ModuleTemplateId _skeletonId;
    ArtifactSlotType _slotType{};
    OrderedMap<Owned<ArtifactItem>, int> _spentArtifacts;
    OrderedMap<SparePartBoxId, int> _spentBoxes;
};

// Finds the robot with that skeleton. Fails if there is none, or if it wears no artifact in the slot.
ActionOutcome FindWearer(PlayerModel& player, const ModuleTemplateId& skeletonId, ArtifactSlotType slot,
                         RobotSaveData*& robot);

} // namespace vettle
