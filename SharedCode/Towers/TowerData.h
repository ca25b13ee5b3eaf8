#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct TowerSaveData {
    static constexpr int NoRoom = -1;

    TowerId towerId;
    int lastCompletedRoomIndex = 0; // the highest one, counted from 0, or `NoRoom`
    bool isUnlocked = false;
    bool featureUnlockRewardGranted = false;

    static void Describe(Record<TowerSaveData>& record);
};

// The player's progress in each tower. A null id matches no tower and changes nothing.
struct TowerData {
    List<Owned<TowerSaveData>> towers = Empty;
    List<TowerId> howToPlayPopupShownTowerIds = Empty;

    const TowerSaveData* Find(const TowerId& towerId) const;

    bool IsTowerUnlocked(const TowerId& towerId) const;
    void SetTowerUnlocked(const TowerId& towerId, bool isUnlocked);
    void SetFeatureUnlockRewardGranted(const TowerId& towerId); // does nothing if the player has no such tower

    std::optional<int> TryGetLastCompletedRoomIndex(const TowerId& towerId) const; // none before the first victory
    void SetLastCompletedRoomIndex(const TowerId& towerId, int roomIndex);         // never lowers it

    bool IsHowToPlayPopupShown(const TowerId& towerId) const;
    void MarkHowToPlayPopupShown(const TowerId& towerId);

    static void Describe(Record<TowerData>& record);

private:
    TowerSaveData* Find(const TowerId& towerId);
};

} // namespace vettle
