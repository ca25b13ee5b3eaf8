#include "SharedCode/Artifacts/ArtifactsData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

void ArtifactsData::Initialize(EpochTime now) { random = PcgRandom(static_cast<std::uint64_t>(now.milliseconds)); }

int ArtifactsData::CountOf(const ArtifactItem& artifact) const {
    const auto* group = _artifactsGroups.Find(artifact);
    return group ? (*group)->count : 0;
}

int ArtifactsData::CountAllUnequipped() const {
    int count = 0;
    for (const auto& [artifact, group] : _artifactsGroups) count += group->count;
    return count;
}

const ArtifactItem* ArtifactsData::TryGetArtifactOfSlotType(ArtifactSlotType slot) const {
    for (const auto& [artifact, group] : _artifactsGroups)
        if (artifact->SlotType() == slot) return &*artifact;
    return nullptr;
}

bool ArtifactsData::Add(const ArtifactItem& artifact, int count) {
    if (count <= 0) return false;
    auto& group = _artifactsGroups[artifact];
    if (!group) group.Renew();
    group->count = WrappingAdd(group->count, count);
    return true;
}

bool ArtifactsData::TryRemoveArtifact(const ArtifactItem& artifact, int count) {
    const Owned<ArtifactItem> key = artifact;
    auto* group = _artifactsGroups.Find(key);
    if (!group || (*group)->count < count) return false;
    (*group)->count -= count;
    if ((*group)->count == 0) _artifactsGroups.Remove(key);
    return true;
}

void ArtifactsData::AddArtifact(PlayerModel& player, const ArtifactItem& artifact, int count,
                                const RewardSource& source) {
    if (!Add(artifact, count)) return;
    ReportTransaction(player,
                      {.itemId = artifact.GetAnalyticsId(),
                       .category = ItemCategory::Artifact,
                       .amount = count,
                       .balance = CountOf(artifact),
                       .rarity = artifact.rarityConfig->rarity},
                      source);
    player.Publish(ArtifactInventoryChangedMessage());
}

bool ArtifactsData::TryEquip(RobotSaveData& robot, const ArtifactItem& artifact) {
    const Owned<ArtifactItem> equipped = artifact;
    if (CountOf(*equipped) < 1) return false;
    TryUnequip(robot, equipped->SlotType());
    TryRemoveArtifact(*equipped, 1);
    robot.SetEquippedArtifact(equipped->SlotType(), equipped);
    return true;
}

bool ArtifactsData::TryUnequip(RobotSaveData& robot, ArtifactSlotType slot) {
    const Owned<ArtifactItem> artifact = robot.TryRemoveEquippedArtifact(slot);
    return artifact && Add(*artifact, 1);
}

void ArtifactsData::ReturnAllEquipped(RobotSaveData& robot) {
    for (const ArtifactSlotType slot : RobotSaveData::AllArtifactSlotTypes) TryUnequip(robot, slot);
}

bool ArtifactsData::UnequipInvalidSlots(const SharedGameConfig& config, RobotSaveData& robot) {
    bool hasReturned = false;
    for (const ArtifactSlotType slot : RobotSaveData::AllArtifactSlotTypes) {
        const ArtifactItem* artifact = robot.TryGetEquippedArtifact(slot);
        if (artifact && !artifact->slotConfig->unlockRequirement->IsMet(config, robot))
            hasReturned |= TryUnequip(robot, slot);
    }
    return hasReturned;
}

void ArtifactItemGroup::Describe(Record<ArtifactItemGroup>& record) {
    record.Member(1, "Count", &ArtifactItemGroup::count);
}

void ArtifactsData::Describe(Record<ArtifactsData>& record) {
    record.Member(1, "IsUnlocked", &ArtifactsData::isUnlocked);
    record.Member(2, "_artifactsGroups", &ArtifactsData::_artifactsGroups);
    record.Member(3, "Random", &ArtifactsData::random);
}

} // namespace vettle
