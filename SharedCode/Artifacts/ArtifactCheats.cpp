#include "SharedCode/Artifacts/ArtifactCheats.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactActions.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"

namespace vettle {
namespace {

bool IsKnown(const SharedGameConfig& config, Rarity rarity, ElementType element) {
    return config.artifactRaritiesConfig.ContainsKey(rarity) && NamesOf(element).Find(static_cast<int>(element));
}
bool IsKnown(const SharedGameConfig& config, const ArtifactSetId& set, const ArtifactSlotId& slot) {
    return config.artifactSetsConfig.ContainsKey(set) && config.artifactSlotsConfig.ContainsKey(slot);
}

template <class Change> void ForEachWornArtifact(PlayerModel& player, Change change) {
    for (auto& robot : player.Robots().robots)
        for (const ArtifactSlotType slot : RobotSaveData::AllArtifactSlotTypes)
            if (const ArtifactItem* artifact = robot->TryGetEquippedArtifact(slot)) change(*robot, slot, *artifact);
}

} // namespace

ActionOutcome GrantArtifactCheatAction::Execute(PlayerModel& player, bool commit) const {
    const SharedGameConfig& config = player.Config();
    if (!_reward || _reward->count < 1 || !IsKnown(config, _reward->rarityId, _reward->element) ||
        !IsKnown(config, _reward->setId, _reward->slotId))
        return ActionResult::InvalidArtifactConfig;
    if (commit) _reward->Consume(player, CheatRewardSource);
    return ActionResult::Success;
}

ActionOutcome GrantArtifactBoxCheatAction::Execute(PlayerModel& player, bool commit) const {
    const SharedGameConfig& config = player.Config();
    if (!_reward || _reward->count < 1 || !IsKnown(config, _reward->rarityId, _reward->element))
        return ActionResult::InvalidArtifactConfig;
    const ArtifactSetId set = _reward->SetId();
    const ArtifactSlotId slot = _reward->SlotId();
    const bool isSetKnown = set.IsNull() || config.artifactSetsConfig.ContainsKey(set);
    const bool isSlotKnown = slot.IsNull() || config.artifactSlotsConfig.ContainsKey(slot);
    if (!isSetKnown || !isSlotKnown) return ActionResult::InvalidArtifactConfig;
    if (commit) GrantAndPublish(player, *_reward);
    return ActionResult::Success;
}

ActionOutcome GrantSparePartBoxCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!_reward || !player.Config().sparePartBoxesConfig.ContainsKey(_reward->boxId))
        return ActionResult::InvalidArtifactConfig;
    if (commit) GrantAndPublish(player, *_reward);
    return ActionResult::Success;
}

ActionOutcome RemoveArtifactCheatAction::Execute(PlayerModel& player, bool commit) const {
    const SharedGameConfig& config = player.Config();
    if (_count < 1 || !IsKnown(config, _rarity, _element) || !IsKnown(config, _setId, _slotId))
        return ActionResult::InvalidArtifactConfig;
    const ArtifactItem artifact{.slotConfig = &config.artifactSlotsConfig[_slotId],
                                .setConfig = &config.artifactSetsConfig[_setId],
                                .rarityConfig = &config.artifactRaritiesConfig[_rarity],
                                .element = _element};
    if (player.Artifacts().CountOf(artifact) < _count) return ActionResult::ArtifactNotOwned;
    if (!commit) return ActionResult::Success;

    player.Artifacts().TryRemoveArtifact(artifact, _count);
    player.Publish(ArtifactInventoryChangedMessage());
    return ActionResult::Success;
}

ActionOutcome RemoveAllArtifactsCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    if (_mode != ArtifactRemovalMode::RemoveAllUnequipped)
        ForEachWornArtifact(player, [](RobotSaveData& robot, ArtifactSlotType slot, const ArtifactItem&) {
            robot.SetEquippedArtifact(slot, nullptr);
        });
    if (_mode != ArtifactRemovalMode::RemoveAllEquipped) player.Artifacts().RemoveAllUnequipped();
    if (!_isSilent) player.Publish(ArtifactInventoryChangedMessage());
    return ActionResult::Success;
}

ActionOutcome SetArtifactLevelCheatAction::Execute(PlayerModel& player, bool commit) const {
    RobotSaveData* robot = nullptr;
    const ActionOutcome found = FindWearer(player, _robotSkeletonId, _slotType, robot);
    if (found != ActionResult::Success) return found;
    const ArtifactItem& artifact = *robot->TryGetEquippedArtifact(_slotType);
    const int levelBefore = artifact.level;
    if (_level <= levelBefore || _level > artifact.rarityConfig->maxLevel) return ActionResult::InvalidArtifactLevel;
    if (!commit) return ActionResult::Success;

    const SharedGameConfig& config = player.Config();
    ArtifactItem upgraded = WithSparePartsAdded(artifact, artifact.GetSparePartsToLevel(_level, config), config,
                                                *player.Artifacts().random);
    const int levelsGained = upgraded.level - levelBefore;
    robot->SetEquippedArtifact(_slotType, std::move(upgraded));
    if (!_isSilent) player.Publish(ArtifactLevelProgressChangedMessage{levelsGained});
    return ActionResult::Success;
}

ArtifactItem SetAllArtifactsLevelCheatAction::AtTarget(const ArtifactItem& artifact) const {
    return WithLevel(artifact, _target == ArtifactLevelTarget::Max ? artifact.rarityConfig->maxLevel : 0);
}

ActionOutcome SetAllArtifactsLevelCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    ArtifactsData& artifacts = player.Artifacts();
    const ArtifactsData::Groups groups = artifacts.ArtifactsGroups();
    artifacts.RemoveAllUnequipped();
    for (const auto& [artifact, group] : groups) artifacts.Add(AtTarget(*artifact), group->count);
    ForEachWornArtifact(player, [this](RobotSaveData& robot, ArtifactSlotType slot, const ArtifactItem& artifact) {
        robot.SetEquippedArtifact(slot, AtTarget(artifact));
    });
    if (_isSilent) return ActionResult::Success;
    player.Publish(ArtifactLevelProgressChangedMessage{0});
    player.Publish(ArtifactInventoryChangedMessage());
    return ActionResult::Success;
}

ActionOutcome UpgradeArtifactSecondaryCharacteristicCheatAction::Execute(PlayerModel& player, bool commit) const {
    const SharedGameConfig& config = player.Config();
    RobotSaveData* robot = nullptr;
    const ActionOutcome found = FindWearer(player, _robotSkeletonId, _slotType, robot);
    if (found != ActionResult::Success) return found;
    const ArtifactItem& artifact = *robot->TryGetEquippedArtifact(_slotType);
    const ArtifactCharacteristicConfig* row = config.artifactCharacteristicsConfig.Find(_characteristicId);
    if (!row || artifact.slotConfig->mainCharacteristic.Key() == _characteristicId.AsText())
        return ActionResult::InvalidArtifactCharacteristic;
    if (const auto* secondary = artifact.TryGetSecondaryCharacteristic(_characteristicId)) {
        if (secondary->level >= config.artifactsConstants->secondaryCharacteristicMaxLevel)
            return ActionResult::ArtifactSecondaryCharacteristicMaxLevelReached;
    } else if (artifact.secondaryCharacteristicsList.Size() >=
               artifact.rarityConfig->maxSecondaryCharacteristicsCount) {
        return ActionResult::ArtifactSecondaryCharacteristicsLimitReached;
    }
    if (!commit) return ActionResult::Success;

    robot->SetEquippedArtifact(_slotType, WithSecondaryCharacteristicAddedOrUpgraded(artifact, *row));
    if (!_isSilent) player.Publish(ArtifactLevelProgressChangedMessage{0});
    return ActionResult::Success;
}

ActionOutcome ResetArtifactsUnlockCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Artifacts().isUnlocked = false;
    return ActionResult::Success;
}

void GrantArtifactCheatAction::Describe(Record<GrantArtifactCheatAction>& record) {
    record.Code(195);
    record.Member(1, "_reward", &GrantArtifactCheatAction::_reward);
}

void GrantArtifactBoxCheatAction::Describe(Record<GrantArtifactBoxCheatAction>& record) {
    record.Code(200);
    record.Member(1, "_reward", &GrantArtifactBoxCheatAction::_reward);
}

void GrantSparePartBoxCheatAction::Describe(Record<GrantSparePartBoxCheatAction>& record) {
    record.Code(252);
    record.Member(1, "_reward", &GrantSparePartBoxCheatAction::_reward);
}

void RemoveArtifactCheatAction::Describe(Record<RemoveArtifactCheatAction>& record) {
    record.Code(196);
    record.Member(1, "_setId", &RemoveArtifactCheatAction::_setId);
    record.Member(2, "_slotId", &RemoveArtifactCheatAction::_slotId);
    record.Member(3, "_rarity", &RemoveArtifactCheatAction::_rarity);
    record.Member(4, "_element", &RemoveArtifactCheatAction::_element);
    record.Member(5, "_count", &RemoveArtifactCheatAction::_count);
}

void RemoveAllArtifactsCheatAction::Describe(Record<RemoveAllArtifactsCheatAction>& record) {
    record.Code(248);
    record.Member(1, "_mode", &RemoveAllArtifactsCheatAction::_mode);
    record.Member(2, "_isSilent", &RemoveAllArtifactsCheatAction::_isSilent);
}

void SetArtifactLevelCheatAction::Describe(Record<SetArtifactLevelCheatAction>& record) {
    record.Code(249);
    record.Member(1, "_robotSkeletonId", &SetArtifactLevelCheatAction::_robotSkeletonId);
    record.Member(2, "_slotType", &SetArtifactLevelCheatAction::_slotType);
    record.Member(3, "_level", &SetArtifactLevelCheatAction::_level);
    record.Member(4, "_isSilent", &SetArtifactLevelCheatAction::_isSilent);
}

void SetAllArtifactsLevelCheatAction::Describe(Record<SetAllArtifactsLevelCheatAction>& record) {
    record.Code(250);
    record.Member(1, "_target", &SetAllArtifactsLevelCheatAction::_target);
    record.Member(2, "_isSilent", &SetAllArtifactsLevelCheatAction::_isSilent);
}

void UpgradeArtifactSecondaryCharacteristicCheatAction::Describe(
    Record<UpgradeArtifactSecondaryCharacteristicCheatAction>& record) {
    using Action = UpgradeArtifactSecondaryCharacteristicCheatAction;
    record.Code(251);
    record.Member(1, "_robotSkeletonId", &Action::_robotSkeletonId);
    record.Member(2, "_slotType", &Action::_slotType);
    record.Member(3, "_characteristicId", &Action::_characteristicId);
    record.Member(4, "_isSilent", &Action::_isSilent);
}

void ResetArtifactsUnlockCheatAction::Describe(Record<ResetArtifactsUnlockCheatAction>& record) { record.Code(260); }

} // namespace vettle
