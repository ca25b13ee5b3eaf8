// What `vettle-balance` does: simulated players measure the game. The results are tables on the standard output.
#pragma once

namespace vettle {

struct SimulationSize {
    int players = 0;
    int days = 0;
    int firstSeed = 0; // the other players have the next ones
};

// What a designer has to look at; none if the game is balanced.
using BalanceProblems = std::vector<std::string>;

BalanceProblems ReportMonth(const SimulationSize& size);
BalanceProblems ReportPowers(const SimulationSize& size);
BalanceProblems ReportFeatures(const SimulationSize& size);
BalanceProblems ReportFirstWeek(const SimulationSize& size);
BalanceProblems ReportBosses(const SimulationSize& size);

struct FightTuning {
    std::string fights;         // only those whose name contains this text, such as "Downtown_3" or "Hard"
    bool changesLevels = false; // of the enemies; otherwise only the powers are measured
};
// Writes the results into Content.
void TuneFights(const SimulationSize& size, const FightTuning& tuning);

} // namespace vettle
