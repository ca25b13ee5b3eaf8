// Lets simulated players live their first weeks, and tells it in tables.
#pragma once

#include "Simulation/SimulatedPlayer.h"

namespace vettle {

struct SimulatedLife {
    const char* name;
    std::vector<int> visits; // the hours at which he comes each day
    Habits habits = {};
    std::vector<std::pair<int, const char*>> purchases = {}; // by day
};

extern const SimulatedLife kOneVisit, kThreeVisits, kTenVisits;

using SimulatedPlayers = std::vector<std::unique_ptr<SimulatedPlayer>>;

SimulatedPlayers MakeSimulatedPlayers(int count, int firstSeed = 1);

// Prints a line for each day: the means of all players. Visits are idle that bring neither a new victory nor a better
// module. Before each visit somebody may change the game.
void Live(
    const SimulatedLife& life, SimulatedPlayers& players, int days,
    const std::function<void(double day)>& beforeVisit = [](double) {});
// How each fight went whose name begins so, on average of those who have won it.
void PrintFights(SimulatedPlayers& players, const std::string& name);
void PrintIncome(const SimulatedPlayers& players, int days);
void PrintRefusals(const SimulatedPlayers& players);
double MeanOf(const SimulatedPlayers& players, const std::function<double(SimulatedPlayer&)>& of);

} // namespace vettle
