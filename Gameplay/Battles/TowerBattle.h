#pragma once

#include "Gameplay/Battles/Battle.h"

namespace vettle {

// The rooms of a tower, one fight after another on the same scene.
class TowerBattle : public Battle {
public:
    using Battle::Battle;

    GameMode GetGameMode() const override;
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override { return {.ambience = GameSound::TowerBattleAmbience}; }
    using Battle::CleanupSession; // when the choice of robots is given up

protected:
    void OnBattleRunStarted() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    void HandleBattleFinished(BattleEndResult result) override;
};

} // namespace vettle
