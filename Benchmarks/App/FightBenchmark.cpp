// Complete fights with all rules, where the AI controls both sides.
#include "App/GameConfiguration.h"
#include "Gameplay/Battles/FightSimulation.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Services/Map/LevelProvider.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Config/SharedGameConfig.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

// Three complete robots fight all waves of a level in the middle of the campaign.
void CampaignFight(benchmark::State& state) {
    const LoadedConfig loaded = LoadGameConfig();
    const auto& config = static_cast<const SharedGameConfig&>(*loaded.shared);
    Loop loop;
    Catalogue catalogue;
    const auto data = ReadGameData();
    AddGameData(catalogue, data);
    const LevelContainer level = ToLevelContainer(*data->Find<LevelStaticData>("GarageSales_6"), LevelDifficulty::Easy);
    RobotContainers squad;
    for (const auto& [skeleton, set] : {std::pair{"skeleton_tank_rare", "quarry"},
                                        {"skeleton_dd_rare", "volcano"},
                                        {"skeleton_support_rare", "tide"}}) {
        std::vector<ModuleTemplateId> modules{skeleton};
        for (const char* slot : {"head", "torso", "legs", "left_hand", "right_hand"})
            modules.push_back(Format("{0}_{1}", slot, set));
        squad.push_back(CreateRobot(modules, /*level*/ 8, /*rank*/ 1, config));
    }
    int seed = 0, moves = 0;
    for (auto _ : state) moves += SimulateFight(squad, level, config, {++seed, seed}).moves;
    state.counters["moves"] = benchmark::Counter(moves, benchmark::Counter::kAvgIterations);
}
BENCHMARK(CampaignFight)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace vettle
