#include "SharedCode/Towers/TowerData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void TowerSaveData::Describe(Record<TowerSaveData>& record) {
    record.Member(1, "towerId", &TowerSaveData::towerId);
    record.Member(2, "lastCompletedRoomIndex", &TowerSaveData::lastCompletedRoomIndex);
    record.Member(3, "isUnlocked", &TowerSaveData::isUnlocked);
    record.Member(4, "featureUnlockRewardGranted", &TowerSaveData::featureUnlockRewardGranted);
}

void TowerData::Describe(Record<TowerData>& record) {
    record.Member(1, "towers", &TowerData::towers);
    record.Member(2, "howToPlayPopupShownTowerIds", &TowerData::howToPlayPopupShownTowerIds);
}

} // namespace vettle
