// Lets simulated players live their first weeks, and tells it in tables.
#pragma once

#include "Tests/App/SimulatedPlayer.h"

namespace vettle {

struct SimulatedLife {
    const char* name;
    std::vector<int> hoursAway;                              // before each visit of a day; the rest of it he plays
    std::vector<std::pair<int, const char*>> purchases = {}; // by day
    bool isNarrow = false;                                   // he does little beside the fights
};

extern const SimulatedLife kThreeVisits, kOneVisit, kNarrowVisits, kPayingVisits;

using SimulatedPlayers = std::vector<std::unique_ptr<SimulatedPlayer>>;

SimulatedPlayers MakeSimulatedPlayers(int count);

// Prints a line for each day: the means of all players. Visits are idle that bring neither a new victory nor a better
// module. Before each visit somebody may change the game.
void Live(
    const SimulatedLife& life, SimulatedPlayers& players, int days,
    const std::function<void(double day)>& beforeVisit = [](double) {});
// How each fight went whose name begins so, on average of those who have won it.
void PrintFights(SimulatedPlayers& players, const std::string& name);
void PrintIncome(const SimulatedPlayers& players, int days);

int AskedFor(const char* variable, int usual); // of the environment

} // namespace vettle
