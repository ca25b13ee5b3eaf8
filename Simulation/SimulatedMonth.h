// Simulates the first weeks of several players and prints tables about them.
#pragma once

#include "Simulation/SimulatedPlayer.h"

namespace vettle {

struct SimulatedLife {
    const char* name;
    std::vector<int> visits; // the hours of the visits on each day
    Habits habits = {};
    std::vector<std::pair<int, const char*>> purchases = {}; // offers by day
};

extern const SimulatedLife kOneVisit, kThreeVisits, kTenVisits;

using SimulatedPlayers = std::vector<std::unique_ptr<SimulatedPlayer>>;

SimulatedPlayers MakeSimulatedPlayers(int count, int firstSeed = 1);

// Prints a line for each day with the means of all players. A visit is idle if it brings neither a new victory nor a
// better module. `beforeVisit` may change the game.
void SimulateDays(
    const SimulatedLife& life, SimulatedPlayers& players, int days,
    const std::function<void(double day)>& beforeVisit = [](double) {});
// Prints the attempts and defeats of each fight whose name starts with `name`, as means of the players who won it.
void PrintFights(SimulatedPlayers& players, const std::string& name);
void PrintIncome(const SimulatedPlayers& players, int days);
void PrintRefusals(const SimulatedPlayers& players);
double MeanOf(const SimulatedPlayers& players, const std::function<double(SimulatedPlayer&)>& of);

} // namespace vettle
