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

// The artifacts in the inventory, without those on robots. Equal artifacts form one group. Groups are never empty.
struct ArtifactsData {
    using Groups = OrderedMap<Owned<ArtifactItem>, Owned<ArtifactItemGroup>>;

    bool isUnlocked = false;
    Owned<PcgRandom> random; // rolls secondary characteristics and boxes; null before `Initialize`

    void Initialize(EpochTime now);

    const Groups& ArtifactsGroups() const { return _artifactsGroups; }
    int CountOf(const ArtifactItem& artifact) const;
    int CountAllUnequipped() const;
    const ArtifactItem* TryGetArtifactOfSlotType(ArtifactSlotType slot) const; // the first one; null if there is none

    bool Add(const ArtifactItem& artifact, int count); // returns false and adds nothing if `count` is below 1
    bool TryRemoveArtifact(const ArtifactItem& artifact, int count);
    void RemoveAllUnequipped() { _artifactsGroups.Clear(); }
    // Adds artifacts as a reward, and reports them to analytics and screens.
    void AddArtifact(PlayerModel& player, const ArtifactItem& artifact, int count, const RewardSource& source);

    // These functions move an artifact between the inventory and a robot. An artifact that was in the slot returns to
    // the inventory.
    bool TryEquip(RobotSaveData& robot, const ArtifactItem& artifact);
    bool TryUnequip(RobotSaveData& robot, ArtifactSlotType slot);
    void ReturnAllEquipped(RobotSaveData& robot);
    // Returns artifacts to the inventory if the robot's modules no longer allow them. False if there were none.
    bool UnequipInvalidSlots(const SharedGameConfig& config, RobotSaveData& robot);

    static void Describe(Record<ArtifactsData>& record);

private:
    Groups _artifactsGroups = Empty;
};

} // namespace vettle
