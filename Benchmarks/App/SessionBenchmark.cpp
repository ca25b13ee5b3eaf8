// Work that the player waits for. The server runs in the same process: it repeats every action, and reads the player
// when the game starts.
#include "App/GameConfiguration.h"
#include "Platform/Device/Device.h"
#include "Services/Session/GameBackend.h"
#include "SharedCode/Currencies/CurrencyActions.h"

#include <benchmark/benchmark.h>

namespace vettle {
namespace {

struct Game {
    Game() { Open(); }
    void Open() {
        static const LoadedConfig config = LoadGameConfig();
        backend.reset();
        backend.emplace(device, [] { return config; });
        backend->Initialize();
        backend->Connection().Connect();
        loop.Frame({});
        loop.Frame({});
    }

    Loop loop;
    TestDevice device{UtcTime(std::chrono::sys_days(std::chrono::year(2026) / 3 / 2))};
    std::optional<GameBackend> backend;
};

// Includes saving the player.
void ActionOnBothCopies(benchmark::State& state) {
    Game game;
    const Poly<PlayerActionRoot> action(UpdateCurrencyAction(CurrenciesType::Vettle, 1, false, 0));
    for (auto _ : state) {
        if (game.backend->ExecuteAction(action) != ActionResult::Success) state.SkipWithError("refused");
        game.backend->Connection().Update();
    }
}
BENCHMARK(ActionOnBothCopies)->Unit(benchmark::kMicrosecond);

void StartSession(benchmark::State& state) {
    Game game;
    for (auto _ : state) game.Open();
}
BENCHMARK(StartSession)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace vettle
