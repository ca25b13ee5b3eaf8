#pragma once

#include "Gameplay/Battles/Battle.h"

namespace vettle {

struct TournamentDivisionClientActiveBattleState;

// An attack on the squad that another player of the league has left to defend him.
class TournamentBattle : public Battle {
public:
    using Battle::Battle;

    GameMode GetGameMode() const override { return GameMode::Tournament; }
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override {
        return {GameSound::TournamentBattleMusics, GameSound::TournamentBattleAmbience};
    }

protected:
    std::unique_ptr<EnemyTeam> CreateEnemyTeam() override;
    void HandleBattleStarted() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    void HandleBattleFinished(BattleEndResult result) override;

private:
    const TournamentDivisionClientActiveBattleState* GetActiveBattle() const; // null if there is none
    bool IsBattleInModelInProgress() const;
    void OnSessionStarted();

    Subscription _session;
};

} // namespace vettle
