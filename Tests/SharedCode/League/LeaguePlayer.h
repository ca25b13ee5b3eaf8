#pragma once

#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

struct TournamentDivisionClientState;
struct TournamentDivisionClientStateInitParams;

// A season with 2 free refreshes an hour and 1 free battle a day. More of them cost 10 Vuvo each. 4 streak points earn
// 50 Print keys.
TournamentDivisionClientStateInitParams SmallSeason();

// A player in the `SmallSeason`. The clock starts at 22:13 UTC.
struct LeaguePlayer : TestPlayer {
    LeaguePlayer();

    TournamentDivisionClientState& League() { return *TournamentState(); }
    int AmountOf(CurrenciesType type);
    void Give(CurrenciesType type, int amount);
    // Prepares a battle against participant 7. A victory brings 3 streak points, 30 cups and 5 Vettle; a defeat brings
    // 1 point, -10 cups and 2 Vettle.
    void Prepare();
};

} // namespace vettle
