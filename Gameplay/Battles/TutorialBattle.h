#pragma once

#include "Gameplay/Battles/PVEBattle.h"

namespace vettle {

// The first battle of the game, with borrowed robots and a fixed order of turns.
class TutorialBattle : public PVEBattle {
public:
    using PVEBattle::PVEBattle;

    // Places the level's robots on the player's side. Returns false if there are too few of them.
    bool SpawnRobots(const TutorialLevelStaticData& tutorial);
    BattleOccasion GetOccasion() const override;
    // attacks that the tutorial demands must hit
    bool CanMiss(Team attacker) const override { return attacker == Team::Enemy; }
    void StartBattle(); // also starts the tutorial that explains it

    // Call it after a tutorial has changed the positions.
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
