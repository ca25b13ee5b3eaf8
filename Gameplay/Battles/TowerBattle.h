#pragma once

#include "Gameplay/Battles/Battle.h"
#include "SharedCode/Battles/BattleData.h"

namespace vettle {

// The rooms of a tower, one fight after another on the same scene.
class TowerBattle : public Battle {
public:
    using Battle::Battle;

    GameMode GetGameMode() const override;
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override { return {.ambience = GameSound::TowerBattleAmbience}; }
    using Battle::CleanupSession; // when the choice of robots is given up

    void EnterRoom(const LevelContainer& room); // its enemies stand there, in place of the last one's
    // For the room that the player has selected. The log tells why not.
    bool TryStartBattle() const;
    std::optional<BattleResult> TrySkipBattle() const; // decides it without a fight. `Skip` then ends the battle

    BattleEndResult GetLeaveBattleResult() const override { return BattleEndResult::Defeat; }

protected:
    void OnBattleRunStarted() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    void HandleBattleFinished(BattleEndResult result) override;

private:
    template <class Action> Action EntryOf() const;
};

} // namespace vettle
