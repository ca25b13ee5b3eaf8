#pragma once

#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

struct TournamentDivisionClientState;
struct TournamentDivisionClientStateInitParams;

// 2 free refreshes each hour, 1 free battle a day, then 10 Vuvo for each. 4 streak points earn 50 Print keys.
TournamentDivisionClientStateInitParams SmallSeason();

// In a small season, at 22:13. Opponents come and go by the server's actions.
struct LeaguePlayer : TestPlayer {
    LeaguePlayer();

    TournamentDivisionClientState& League() { return *TournamentState(); }
    int Has(CurrenciesType type);
    void Give(CurrenciesType type, int amount);
    // A win is worth 3 streak points, 30 cups and 5 Vettle; a defeat 1, -10 and 2. The opponent is participant 7.
    void Prepare();
};

} // namespace vettle
