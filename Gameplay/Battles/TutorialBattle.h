#pragma once

#include "Gameplay/Battles/PVEBattle.h"

namespace vettle {

// The first fight of the game: with borrowed robots, in an order that is written down.
class TutorialBattle : public PVEBattle {
public:
    using PVEBattle::PVEBattle;

    // Puts the level's robots on the player's side. False if there are too few of them.
    bool SpawnRobots(const TutorialLevelStaticData& tutorial);
    BattleOccasion GetOccasion() const override;
    bool CanMiss(Team attacker) const override { return attacker == Team::Enemy; } // what is taught has to work
    void StartBattle(); // with the tutorial that leads through it

    // After a tutorial has changed who stands where
    void UpdateTurnSequenceAfterPositionChange() { roundSequence = GetDeterminedSequence(); }

protected:
    void UpdateTurnSequence() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    bool ShouldRefreshBestHistoricalSquad() const override { return false; }

private:
    Units GetDeterminedSequence() const;

    List<TutorialWaveTurnsSequence> _turnsWaves;
};

} // namespace vettle
