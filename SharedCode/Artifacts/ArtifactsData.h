#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

struct PlayerModel;
struct RewardSource;
struct RobotSaveData;

struct ArtifactItemGroup {
    int count = 0;

    static void Describe(Record<ArtifactItemGroup>& record);
};

// The artifacts that no robot wears, in groups of equal ones. No group is ever empty.
struct ArtifactsData {
    using Groups = OrderedMap<Owned<ArtifactItem>, Owned<ArtifactItemGroup>>;

    bool isUnlocked = false;
    Owned<PcgRandom> random; // rolls secondary characteristics and boxes; there is none before `Initialize`

    void Initialize(EpochTime now);

    const Groups& ArtifactsGroups() const { return _artifactsGroups; }
    int CountOf(const ArtifactItem& artifact) const;
    int CountAllUnequipped() const;
    const ArtifactItem* TryGetArtifactOfSlotType(ArtifactSlotType slot) const; // the first one

    bool Add(const ArtifactItem& artifact, int count); // false, and nothing happens, for less than 1
    bool TryRemoveArtifact(const ArtifactItem& artifact, int count);
    void RemoveAllUnequipped() { _artifactsGroups.Clear(); }
    // As a reward: analytics and screens hear of it.
    void AddArtifact(PlayerModel& player, const ArtifactItem& artifact, int count, const RewardSource& source);

    // Moves an artifact between here and a robot. What a slot held before comes back here.
    bool TryEquip(RobotSaveData& robot, const ArtifactItem& artifact);
    bool TryUnequip(RobotSaveData& robot, ArtifactSlotType slot);
    void ReturnAllEquipped(RobotSaveData& robot);
    // Takes back what the robot's modules don't allow it to wear any more. Tells whether there was any.
    bool UnequipInvalidSlots(const SharedGameConfig& config, RobotSaveData& robot);

    static void Describe(Record<ArtifactsData>& record);

private:
    Groups _artifactsGroups = Empty;
};

} // namespace vettle
