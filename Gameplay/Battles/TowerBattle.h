#pragma once

#include "Gameplay/Battles/Battle.h"
#include "SharedCode/Battles/BattleData.h"

namespace vettle {

// The fights in the rooms of a tower, one after another in the same scene.
class TowerBattle : public Battle {
public:
    using Battle::Battle;

    GameMode GetGameMode() const override;
    BattleOccasion GetOccasion() const override;
    // The tower's menu is already open, and plays its own music and that of the fights.
    BattleMusic GetMusic() const override { return {}; }
    using Battle::CleanupSession; // for a player who cancels the selection of robots

    void EnterRoom(const LevelContainer& room); // replaces the enemies with those of this room
    // Starts the battle in the room that the player has selected. Returns false if that fails; the log has the reason.
    bool TryStartBattle() const;
    std::optional<BattleResult> TrySkipBattle() const; // decides the battle without a fight; then call `Skip` to end it

    BattleEndResult GetLeaveBattleResult() const override { return BattleEndResult::Defeat; }

protected:
    void OnBattleRunStarted() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    void HandleBattleFinished(BattleEndResult result) override;

private:
    bool IsBattleInModelInProgress() const;
    template <class Action> Action CreateRoomAction() const;
};

} // namespace vettle
