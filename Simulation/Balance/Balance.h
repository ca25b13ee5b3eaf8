// The commands of `vettle-balance`. They measure the game with simulated players and print tables to the standard
// output.
#pragma once

namespace vettle {

struct SimulationSize {
    int players = 0;
    int days = 0;
    int firstSeed = 0; // the other players have the seeds after it
};

// Messages for the designer. Empty if the game is balanced.
using BalanceProblems = std::vector<std::string>;

BalanceProblems ReportMonth(const SimulationSize& size);
BalanceProblems ReportWaits(const SimulationSize& size);
BalanceProblems ReportPowers(const SimulationSize& size);
BalanceProblems ReportFeatures(const SimulationSize& size);
BalanceProblems ReportFirstWeek(const SimulationSize& size);
BalanceProblems ReportBosses(const SimulationSize& size);

struct FightTuning {
    // a part of the fight's name, such as "Downtown_3" or "Hard"; only these fights are tuned
    std::string fights;
    bool changesLevels = false; // also adjusts the enemies' levels; otherwise only the displayed powers
};
// Writes the results into `Content`.
void TuneFights(const SimulationSize& size, const FightTuning& tuning);

} // namespace vettle
