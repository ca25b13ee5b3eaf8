// Proposes levels for the enemies of the campaign: so strong that players who improve what they can win each level as
// often at the first try as its place in the sector says. Run it after the rewards or the formulas have changed, and
// write what it prints into Content/Data/LevelStaticData.json:
//     build/tests/AppTests --gtest_also_run_disabled_tests --gtest_filter='*TuneLevels'
#include "Tests/App/SimulatedPlayer.h"

#include "Platform/Engine/Core/Loop.h"
#include "Services/Map/LevelProvider.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using Players = std::vector<std::unique_ptr<SimulatedPlayer>>;

// Victories at the first try. The first three levels of all belong to the tutorial.
constexpr std::array kFirstTries{0.95, 0.9, 0.85, 0.9, 0.8, 0.65, 0.9, 0.8, 0.55, 0.85, 0.75, 0.45};
constexpr int kTutorialLevels = 3;
constexpr int kHighestLevel = 99; // of an enemy

LevelDifficultyStaticData& FightOf(LevelStaticData& level, LevelDifficulty difficulty) {
    return difficulty == LevelDifficulty::Hard     ? level.hardLevelData
           : difficulty == LevelDifficulty::Normal ? level.normalLevelData
                                                   : level.easyLevelData;
}

void Strengthen(LevelDifficultyStaticData& fight, const LevelDifficultyStaticData& original, double factor) {
    fight = original;
    for (LevelWaveStaticData& wave : fight.waves)
        for (UnitLevelData& enemy : wave.entities)
            enemy.level = std::clamp(static_cast<int>(std::lround(enemy.level * factor)), 1, kHighestLevel);
}

double ShareOfVictories(const Players& players, const LevelStaticData& level, LevelDifficulty difficulty) {
    int won = 0, fights = 0;
    for (const auto& player : players)
        for (int seed = 1; seed <= 4; ++seed, ++fights)
            won += SimulateFight(player->Squad(), ToLevelContainer(level, difficulty), player->Config(),
                                 {seed * 7 + fights, seed})
                       .IsWon();
    return static_cast<double>(won) / fights;
}

void Tune(const Players& players, MapSectorType sector, int number, LevelDifficulty difficulty) {
    const std::string name = Format("{0}_{1}", sector, number);
    auto& level = const_cast<LevelStaticData&>(*GameContent::Get().data->Find<LevelStaticData>(Text(name)));
    LevelDifficultyStaticData& fight = FightOf(level, difficulty);
    const LevelDifficultyStaticData original = fight;
    const double target = kFirstTries.at(static_cast<std::size_t>(number - 1));
    double weak = 0.1, strong = 12;
    for (int step = 0; step < 9; ++step) {
        const double factor = std::sqrt(weak * strong);
        Strengthen(fight, original, factor);
        (ShareOfVictories(players, level, difficulty) >= target ? weak : strong) = factor;
    }
    Strengthen(fight, original, weak);
    double power = 0;
    for (const auto& player : players) power += player->TotalPower();
    // Who has as much power as the level wins about every other time.
    fight.power = static_cast<int>(power / static_cast<double>(players.size()) * (0.75 + 0.3 * (1 - target)) / 5) * 5;
    std::printf("%s %s %d", name.c_str(), std::string(ToName(difficulty)).c_str(), fight.power);
    for (const LevelWaveStaticData& wave : fight.waves)
        for (const UnitLevelData& enemy : wave.entities) std::printf(" %d", enemy.level);
    std::printf("\n");
    std::fflush(stdout);
}

TEST(CampaignTuning, DISABLED_TuneLevels) {
    Loop loop;
    Players players;
    for (int seed = 1; seed <= 10; ++seed) players.push_back(std::make_unique<SimulatedPlayer>(seed));
    for (const LevelDifficulty difficulty : {LevelDifficulty::Easy, LevelDifficulty::Normal, LevelDifficulty::Hard})
        for (const MapSectorType sector :
             {MapSectorType::Junkyard, MapSectorType::GarageSales, MapSectorType::Downtown})
            for (int level = 1; level <= 12; ++level) {
                const bool isLesson = difficulty == LevelDifficulty::Easy && sector == MapSectorType::Junkyard &&
                                      level <= kTutorialLevels;
                if (!isLesson) Tune(players, sector, level, difficulty);
                for (const auto& player : players) player->PlaySector(sector, 60, level, difficulty);
            }
}

} // namespace
} // namespace vettle
