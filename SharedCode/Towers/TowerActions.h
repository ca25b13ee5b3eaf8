#pragma once

#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

class SetTowerHowToPlayPopupShownAction : public PlayerAction {
public:
    SetTowerHowToPlayPopupShownAction() = default;
    explicit SetTowerHowToPlayPopupShownAction(TowerId towerId) : _towerId(std::move(towerId)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetTowerHowToPlayPopupShownAction>& record);

private:
    TowerId _towerId;
};

struct ClaimTowerUnlockRewardAction final : PlayerAction {
    TowerId towerId;

    ClaimTowerUnlockRewardAction() = default;
    explicit ClaimTowerUnlockRewardAction(TowerId towerId) : towerId(std::move(towerId)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimTowerUnlockRewardAction>& record);
};

class CompleteTowerRoomsCheatAction : public CheatAction {
public:
    CompleteTowerRoomsCheatAction() = default;
    CompleteTowerRoomsCheatAction(TowerId towerId, int roomIndex)
        : _towerId(std::move(towerId)), _roomIndex(roomIndex) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<CompleteTowerRoomsCheatAction>& record);

private:
    TowerId _towerId;
    int _roomIndex = 0; // of the last completed room, counted from 0
};

} // namespace vettle
