#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct TowerSaveData {
    TowerId towerId;
    int lastCompletedRoomIndex = 0;
    bool isUnlocked = false;
    bool featureUnlockRewardGranted = false;

    static void Describe(Record<TowerSaveData>& record);
};

struct TowerData {
    List<Owned<TowerSaveData>> towers = Empty;
    List<TowerId> howToPlayPopupShownTowerIds = Empty;

    static void Describe(Record<TowerData>& record);
};

} // namespace vettle
