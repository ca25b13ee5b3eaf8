#pragma once

#include "Gameplay/Battles/Battle.h"

namespace vettle {

struct TournamentBattleResult;
struct TournamentDivisionClientActiveBattleState;

// A battle in the league against the squad with which another player defends.
class TournamentBattle : public Battle {
public:
    using Battle::Battle;

    bool TryStartBattle() const; // pays the price; if false, the log says why
    // Decides the battle without a fight. Null if that is not possible. Afterwards, `Skip` ends the battle.
    Owned<TournamentBattleResult> TrySkipBattle();

    // A player who leaves the battle loses it.
    BattleEndResult GetLeaveBattleResult() const override { return BattleEndResult::Defeat; }
    GameMode GetGameMode() const override { return GameMode::Tournament; }
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override {
        return {GameSound::TournamentBattleMusics, GameSound::TournamentBattleAmbience};
    }

protected:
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
    int _streakPoints = 0; // points of the day before this battle
};

} // namespace vettle
