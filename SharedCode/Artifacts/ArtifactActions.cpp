#include "SharedCode/Artifacts/ArtifactActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"

namespace vettle {

ActionOutcome FindWearer(PlayerModel& player, const ModuleTemplateId& skeletonId, ArtifactSlotType slot,
                         RobotSaveData*& robot) {
    robot = player.Robots().TryGetRobotBySkeleton(skeletonId);
    if (!robot) return ActionResult::RobotDoesntExist;
    return robot->TryGetEquippedArtifact(slot) ? ActionResult::Success : ActionResult::ArtifactSlotEmpty;
}

RobotSaveData* AttachArtifactAction::TryGetOtherRobotWithArtifact(PlayerModel& player,
                                                                  const RobotSaveData& target) const {
    for (auto& robot : player.Robots().robots) {
        if (&*robot == &target) continue;
        if (!_sourceSkeletonId.IsNull() && robot->skeletonModuleId != _sourceSkeletonId) continue;
        const ArtifactItem* equipped = robot->TryGetEquippedArtifact(_artifact->SlotType());
        if (equipped && *equipped == *_artifact) return &*robot;
    }
    return nullptr;
}

ActionOutcome AttachArtifactAction::Execute(PlayerModel& player, bool commit) const {
    RobotSaveData* target = player.Robots().TryGetRobotBySkeleton(_skeletonId);
    if (!target) return ActionResult::RobotDoesntExist;
    if (!_artifact || !_artifact->slotConfig || !_artifact->setConfig || !_artifact->rarityConfig ||
        !player.Config().artifactSlotsConfig.ContainsKey(_artifact->SlotId()))
        return ActionResult::InvalidArtifactConfig;
    const bool isInInventory = _sourceSkeletonId.IsNull() && player.Artifacts().CountOf(*_artifact) > 0;
    RobotSaveData* owner = isInInventory ? nullptr : TryGetOtherRobotWithArtifact(player, *target);
    if (!isInInventory && !owner) return ActionResult::ArtifactNotOwned;
    if (!_artifact->slotConfig->unlockRequirement->IsMet(player.Config(), *target))
        return ActionResult::ArtifactSlotLocked;
    if (!commit) return ActionResult::Success;

    if (owner) player.Artifacts().TryUnequip(*owner, _artifact->SlotType());
    player.Artifacts().TryEquip(*target, *_artifact);
    player.Publish(ArtifactInventoryChangedMessage());
    return ActionResult::Success;
}

ActionOutcome DetachArtifactAction::Execute(PlayerModel& player, bool commit) const {
    RobotSaveData* robot = nullptr;
    const ActionOutcome found = FindWearer(player, _skeletonId, _slotType, robot);
    if (found != ActionResult::Success || !commit) return found;

    player.Artifacts().TryUnequip(*robot, _slotType);
    player.Publish(ArtifactInventoryChangedMessage());
    return ActionResult::Success;
}

ActionOutcome LevelUpArtifactAction::Execute(PlayerModel& player, bool commit) const {
    const SharedGameConfig& config = player.Config();
    RobotSaveData* robot = nullptr;
    const ActionOutcome found = FindWearer(player, _skeletonId, _slotType, robot);
    if (found != ActionResult::Success) return found;
    const ArtifactItem& artifact = *robot->TryGetEquippedArtifact(_slotType);
    if (artifact.IsMaxLevel()) return ActionResult::ArtifactMaxLevelReached;
    for (const ActionOutcome spent : {ValidateSpentArtifacts(player), ValidateSpentBoxes(player)})
        if (spent != ActionResult::Success) return spent;
    const int spareParts = GetSpentSpareParts(config);
    if (spareParts < 1) return ActionResult::InvalidSpendValue;
    const ArtifactUpgradePreview preview = PreviewSparePartsAdded(artifact, spareParts, config);
    if (!player.Currencies().IsEnough(CurrenciesType::Vettle, preview.vettleCost))
        return ActionResult::NotEnoughResources;
    if (!commit) return ActionResult::Success;

    const int levelBefore = artifact.level;
    ApplyArtifactUpgrade(player, *robot, _slotType, _spentArtifacts, _spentBoxes, preview.vettleCost, spareParts);
    player.Publish(ArtifactLevelProgressChangedMessage{preview.level - levelBefore});
    player.Publish(ArtifactInventoryChangedMessage());
    return ActionResult::Success;
}

ActionOutcome LevelUpArtifactAction::ValidateSpentArtifacts(const PlayerModel& player) const {
    if (_spentArtifacts.IsNull()) return ActionResult::InvalidSpendValue;
    for (const auto& [artifact, count] : _spentArtifacts) {
        if (count < 1) return ActionResult::InvalidSpendValue;
        if (player.Artifacts().CountOf(*artifact) < count) return ActionResult::NotEnoughResources;
    }
    return ActionResult::Success;
}

ActionOutcome LevelUpArtifactAction::ValidateSpentBoxes(const PlayerModel& player) const {
    if (_spentBoxes.IsNull()) return ActionResult::InvalidSpendValue;
    for (const auto& [box, count] : _spentBoxes) {
        if (count < 1) return ActionResult::InvalidSpendValue;
        if (!player.Config().sparePartBoxesConfig.ContainsKey(box)) return ActionResult::InvalidArtifactConfig;
        if (player.SparePartBoxes().GetSparePartBoxCount(box) < count) return ActionResult::NotEnoughResources;
    }
    return ActionResult::Success;
}

int LevelUpArtifactAction::GetSpentSpareParts(const SharedGameConfig& config) const {
    std::int64_t spareParts = 0;
    for (const auto& [artifact, count] : _spentArtifacts)
        spareParts += std::int64_t{count} * artifact->GetFuseSparePartsValue(config);
    for (const auto& [box, count] : _spentBoxes)
        spareParts += std::int64_t{count} * config.sparePartBoxesConfig[box].sparePartsValue;
    return static_cast<int>(std::min<std::int64_t>(spareParts, std::numeric_limits<int>::max()));
}

void AttachArtifactAction::Describe(Record<AttachArtifactAction>& record) {
    record.Code(245);
    record.Member(1, "_skeletonId", &AttachArtifactAction::_skeletonId);
    record.Member(2, "_artifact", &AttachArtifactAction::_artifact);
    record.Member(3, "_sourceSkeletonId", &AttachArtifactAction::_sourceSkeletonId);
}

void DetachArtifactAction::Describe(Record<DetachArtifactAction>& record) {
    record.Code(246);
    record.Member(1, "_skeletonId", &DetachArtifactAction::_skeletonId);
    record.Member(2, "_slotType", &DetachArtifactAction::_slotType);
}

void LevelUpArtifactAction::Describe(Record<LevelUpArtifactAction>& record) {
    record.Code(253);
    record.Member(1, "_skeletonId", &LevelUpArtifactAction::_skeletonId);
    record.Member(2, "_slotType", &LevelUpArtifactAction::_slotType);
    record.Member(3, "_spentArtifacts", &LevelUpArtifactAction::_spentArtifacts);
    record.Member(4, "_spentBoxes", &LevelUpArtifactAction::_spentBoxes);
}

} // namespace vettle
