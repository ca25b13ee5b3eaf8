#include "SharedCode/Towers/TowerData.h"

#include "Platform/Records/Record.h"

namespace vettle {

const TowerSaveData* TowerData::Find(const TowerId& towerId) const {
    const auto found = std::ranges::find_if(towers, [&](const auto& tower) { return tower->towerId == towerId; });
    return towerId.IsNull() || found == towers.end() ? nullptr : &**found;
}
TowerSaveData* TowerData::Find(const TowerId& towerId) {
    return const_cast<TowerSaveData*>(std::as_const(*this).Find(towerId));
}

bool TowerData::IsTowerUnlocked(const TowerId& towerId) const {
    const TowerSaveData* tower = Find(towerId);
    return tower && tower->isUnlocked;
}

void TowerData::SetTowerUnlocked(const TowerId& towerId, bool isUnlocked) {
    if (TowerSaveData* tower = Find(towerId))
        tower->isUnlocked = isUnlocked;
    else if (isUnlocked && !towerId.IsNull())
        towers.Add(TowerSaveData{towerId, TowerSaveData::NoRoom, true});
}

void TowerData::SetFeatureUnlockRewardGranted(const TowerId& towerId) {
    if (TowerSaveData* tower = Find(towerId)) tower->featureUnlockRewardGranted = true;
}

std::optional<int> TowerData::TryGetLastCompletedRoomIndex(const TowerId& towerId) const {
    const TowerSaveData* tower = Find(towerId);
    return tower && tower->lastCompletedRoomIndex >= 0 ? std::optional(tower->lastCompletedRoomIndex) : std::nullopt;
}

void TowerData::SetLastCompletedRoomIndex(const TowerId& towerId, int roomIndex) {
    if (TowerSaveData* tower = Find(towerId))
        tower->lastCompletedRoomIndex = std::max(tower->lastCompletedRoomIndex, roomIndex);
    else if (!towerId.IsNull())
        towers.Add(TowerSaveData{towerId, roomIndex, true});
}

bool TowerData::IsHowToPlayPopupShown(const TowerId& towerId) const {
    return !towerId.IsNull() && howToPlayPopupShownTowerIds.Contains(towerId);
}
void TowerData::MarkHowToPlayPopupShown(const TowerId& towerId) {
    if (!towerId.IsNull() && !IsHowToPlayPopupShown(towerId)) howToPlayPopupShownTowerIds.Add(towerId);
}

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
