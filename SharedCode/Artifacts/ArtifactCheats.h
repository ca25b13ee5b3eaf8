#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

struct ArtifactItem;

VETTLE_ENUM(ArtifactRemovalMode, RemoveAll = 0, RemoveAllEquipped, RemoveAllUnequipped);
VETTLE_ENUM(ArtifactLevelTarget, Min = 0, Max);

class GrantArtifactCheatAction : public CheatAction {
public:
    GrantArtifactCheatAction() = default;
    explicit GrantArtifactCheatAction(ArtifactReward reward) : _reward(std::move(reward)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GrantArtifactCheatAction>& record);

private:
    Owned<ArtifactReward> _reward;
};

class GrantArtifactBoxCheatAction : public CheatAction {
public:
    GrantArtifactBoxCheatAction() = default;
    explicit GrantArtifactBoxCheatAction(ArtifactBoxReward reward) : _reward(std::move(reward)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GrantArtifactBoxCheatAction>& record);

private:
    Owned<ArtifactBoxReward> _reward;
};

class GrantSparePartBoxCheatAction : public CheatAction {
public:
    GrantSparePartBoxCheatAction() = default;
    explicit GrantSparePartBoxCheatAction(SparePartBoxReward reward) : _reward(std::move(reward)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GrantSparePartBoxCheatAction>& record);

private:
    Owned<SparePartBoxReward> _reward;
};

// Removes artifacts that are still as they were granted: level 0, without progress.
class RemoveArtifactCheatAction : public CheatAction {
public:
    RemoveArtifactCheatAction() = default;
    RemoveArtifactCheatAction(ArtifactSetId setId, ArtifactSlotId slotId, Rarity rarity, ElementType element, int count)
        : _setId(std::move(setId)), _slotId(std::move(slotId)), _rarity(rarity), _element(element), _count(count) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RemoveArtifactCheatAction>& record);

private:
    ArtifactSetId _setId;
    ArtifactSlotId _slotId;
    Rarity _rarity{};
    ElementType _element{};
    int _count = 0;
};

class RemoveAllArtifactsCheatAction : public CheatAction {
public:
    RemoveAllArtifactsCheatAction() = default;
    explicit RemoveAllArtifactsCheatAction(ArtifactRemovalMode mode, bool isSilent = false)
        : _mode(mode), _isSilent(isSilent) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RemoveAllArtifactsCheatAction>& record);

private:
    ArtifactRemovalMode _mode{};
    bool _isSilent = false;
};

// Rolls secondary characteristics as a real upgrade does.
class SetArtifactLevelCheatAction : public CheatAction {
public:
    SetArtifactLevelCheatAction() = default;
    SetArtifactLevelCheatAction(ModuleTemplateId robotSkeletonId, ArtifactSlotType slotType, int level,
                                bool isSilent = false)
        : _robotSkeletonId(std::move(robotSkeletonId)), _slotType(slotType), _level(level), _isSilent(isSilent) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetArtifactLevelCheatAction>& record);

private:
    ModuleTemplateId _robotSkeletonId;
    ArtifactSlotType _slotType{};
    int _level = 0;
    bool _isSilent = false;
};

// Changes only the levels of all artifacts, in the inventory and on robots.
class SetAllArtifactsLevelCheatAction : public CheatAction {
public:
    SetAllArtifactsLevelCheatAction() = default;
    explicit SetAllArtifactsLevelCheatAction(ArtifactLevelTarget target, bool isSilent = false)
        : _target(target), _isSilent(isSilent) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetAllArtifactsLevelCheatAction>& record);

private:
    ArtifactItem AtTarget(const ArtifactItem& artifact) const;

    ArtifactLevelTarget _target{};
    bool _isSilent = false;
};

class UpgradeArtifactSecondaryCharacteristicCheatAction : public CheatAction {
public:
    UpgradeArtifactSecondaryCharacteristicCheatAction() = default;
    UpgradeArtifactSecondaryCharacteristicCheatAction(ModuleTemplateId robotSkeletonId, ArtifactSlotType slotType,
                                                      ArtifactCharacteristicId characteristicId, bool isSilent = false)
        : _robotSkeletonId(std::move(robotSkeletonId)), _slotType(slotType),
          _characteristicId(std::move(characteristicId)), _isSilent(isSilent) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<UpgradeArtifactSecondaryCharacteristicCheatAction>& record);

private:
    ModuleTemplateId _robotSkeletonId;
    ArtifactSlotType _slotType{};
    ArtifactCharacteristicId _characteristicId;
    bool _isSilent = false;
};

class ResetArtifactsUnlockCheatAction : public CheatAction {
public:
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ResetArtifactsUnlockCheatAction>& record);
};

} // namespace vettle
