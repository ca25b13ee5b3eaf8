#pragma once

#include "Gameplay/Battles/Battle.h"

namespace vettle {

struct TournamentBattleResult;
struct TournamentDivisionClientActiveBattleState;

// An attack on the squad that another player of the league has left to defend him.
class TournamentBattle : public Battle {
public:
    using Battle::Battle;

    bool TryStartBattle() const; // pays the price. The log tells why it may not begin
    // Decides it without a fight. Null if that is not possible. `Skip` then ends the battle.
    Owned<TournamentBattleResult> TrySkipBattle();

    // Who gives up has lost.
    BattleEndResult GetLeaveBattleResult() const override { return BattleEndResult::Defeat; }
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
    int GetStreakPoints() const;
    Owned<TournamentBattleResult> GetResult() const;
    void OnSessionStarted();

    Subscription _session;
    int _streakPoints = 0; // of the day, before this battle has brought some
};

} // namespace vettle
