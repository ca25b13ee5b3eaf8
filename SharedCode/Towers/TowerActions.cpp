#include "SharedCode/Towers/TowerActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/UnlockTutorialReward.h"
#include "SharedCode/Towers/TowerData.h"

namespace vettle {

ActionOutcome SetTowerHowToPlayPopupShownAction::Execute(PlayerModel& player, bool commit) const {
    if (_towerId.IsNull()) return ActionResult::InvalidTowerState;
    if (commit) player.Towers().MarkHowToPlayPopupShown(_towerId);
    return ActionResult::Success;
}

ActionOutcome CompleteTowerRoomsCheatAction::Execute(PlayerModel& player, bool commit) const {
    if (_towerId.IsNull() || _roomIndex < 0) return ActionResult::InvalidTowerState;
    if (commit) player.Towers().SetLastCompletedRoomIndex(_towerId, _roomIndex);
    return ActionResult::Success;
}

ActionOutcome ClaimTowerUnlockRewardAction::Execute(PlayerModel& player, bool commit) const {
    if (towerId.IsNull()) return PlatformResult::UnknownError;
    for (Owned<TowerSaveData>& tower : player.Towers().towers)
        if (tower->towerId == towerId)
            return ClaimUnlockTutorialReward(player, commit, tower->featureUnlockRewardGranted, "tower");
    return PlatformResult::UnknownError;
}

void SetTowerHowToPlayPopupShownAction::Describe(Record<SetTowerHowToPlayPopupShownAction>& record) {
    record.Code(174);
    record.Member(1, "_towerId", &SetTowerHowToPlayPopupShownAction::_towerId);
}

void ClaimTowerUnlockRewardAction::Describe(Record<ClaimTowerUnlockRewardAction>& record) {
    record.Code(532);
    record.Member(1, "_towerId", &ClaimTowerUnlockRewardAction::towerId);
}

void CompleteTowerRoomsCheatAction::Describe(Record<CompleteTowerRoomsCheatAction>& record) {
    record.Code(171);
    record.Member(1, "_towerId", &CompleteTowerRoomsCheatAction::_towerId);
    record.Member(2, "_roomIndex", &CompleteTowerRoomsCheatAction::_roomIndex);
}

} // namespace vettle
